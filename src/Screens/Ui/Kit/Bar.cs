using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A bar for health, energy, experience; what is lost lingers brightly before it goes.</summary>
public sealed class Bar : ProgressBar
{
    public const string Health = "tabletop_playerinfo_hpbar";
    public const string LowHealth = "tabletop_playerinfo_hpbar_low";
    /// <summary>Below this share of health the bar warns.</summary>
    private const float LowShare = 0.3f;

    public const string Immortal = "tabletop_playerinfo_hpbar_immortal";
    public const string Foe = "ui-bar-full";
    public const string Energy = "tabletop_playerinfo_energybar";
    public const string Experience = "ui-bar-xp";

    public Bar(float width, string fill = Health, float height = 5)
        : base(new Vector2(width, height), Skin.BarBack, fill, trail: fill) => Trail?.Brightness = 0.8f;

    public static string OfHealth(float share) => IsLow(share) ? LowHealth : Health;

    public static bool IsLow(float share) => share < LowShare;
}
