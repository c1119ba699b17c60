using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A bar with a number on it. It can show pale how far it would rise.</summary>
public sealed class WideBar(float width, string fill) : ProgressBar(new Vector2(width, 13), "ui-bar-wide", fill, trail: "ui-bar-plain")
{
    public const string Health = "ui-bar-wide-health";
    public const string LowHealth = "ui-bar-wide-low";
    public const string Energy = "ui-bar-wide-mana";

    /// <param name="share">0 shows only what there is.</param>
    public void Foresee(float share)
    {
        ForceUpdate();
        if (share > Value)
            Trail?.Shown = new(0, 0, Math.Min(1, share), 1);
    }
}
