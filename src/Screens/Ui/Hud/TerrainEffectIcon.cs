/*
 * Shows one terrain effect as a picture and name on a dark plate that can be clicked. A click runs
 * ShowDescription, which hands the effect's name and description to the callback given at
 * construction; the icon opens nothing itself. Hovering gives the same two texts as a hint.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The sign of one terrain effect.</summary>
public sealed class TerrainEffectIcon : NamedIcon
{
    private const float IconSize = 24;
    private const float PlateHeight = 22;
    private const float Margin = 16;
    private const float Gap = 2;

    private readonly Action<string, string> _callback;

    /// <param name="callback">Opens the description; takes its title and text.</param>
    public TerrainEffectIcon(TerrainEffect effect, Action<string, string> callback)
        : base(
            new Sprite(effect.IconName, new Vector2(IconSize)) { Thing = effect.Name, Depth = 2 },
            new Line { Text = effect.EffectName, FontSize = Skin.HeadingText, Depth = 1 }.OnPicture(), Skin.DarkPanel, PlateHeight, Margin, Gap)
    {
        (Effect, _callback) = (effect, callback);
        Name = effect.Name;
        Object.Attach(new HitBox());
        Button = Object.Attach(new SimpleButton { DefaultLabelColor = Skin.Paper });
        Button.SetClickDelegate(nameof(ShowDescription), this);
        // A function rather than fixed texts, so each call checks whether the description is open
        // now. With no HUD the pattern doesn't match, and the effect's own texts are given.
        Object.Attach(new Hint(() => HUD.Instance is { TerrainEffectHud.IsDescriptionOpen: true } ? ("", "") : (effect.EffectName, effect.EffectDescription)));
    }

    public TerrainEffect Effect { get; }

    public SimpleButton Button { get; }

    public void ShowDescription() => _callback(Effect.EffectName, Effect.EffectDescription);
}
