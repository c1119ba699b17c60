/*
 * Builds an effect's icon with a name plate to its right and lets the two fade apart from each
 * other. TerrainEffectHud places it by CenterOffset, fades all of it in, then fades only the plate
 * and moves the icon to the column. A press hands the effect's name and description to the
 * callback.
 */
using System.Numerics;

namespace FiveChairs.Game;

/// <summary>The sign of one terrain effect, with a plate that names it while it is announced. It starts invisible.</summary>
public sealed class TerrainEffectIcon : Component
{
    private const float IconSize = 24;
    private const float PlateHeight = 22;
    private const float Margin = 16;

    private readonly Action<string, string> _callback;
    private readonly Sprite _icon;
    private readonly Sprite _background;
    private readonly Label _nameLabel;

    /// <param name="callback">Opens the description; takes its title and text.</param>
    public TerrainEffectIcon(TerrainEffect effect, Action<string, string> callback)
    {
        (this.effect, _callback) = (effect, callback);
        Name = effect.Name;
        _icon = Object.Attach(new Sprite(effect.IconName, new Vector2(IconSize)) { Thing = effect.Name, Depth = 2 });
        // Made before the plate, whose width depends on the printed text.
        _nameLabel = Skin.Literal(effect.EffectName, Skin.HeadingText).OnPicture();
        var width = _nameLabel.PrintedSize.X + Margin;
        _background = Add(Skin.Frame(Skin.DarkPanel, width, PlateHeight));
        // A text 50 wide gives a plate of 66 with its centre at 47, which leaves a gap of 2 beside
        // the icon. CenterOffset is then -47.
        _background.Position = new(((IconSize + width) / 2) + 2, 0);
        _background.Add(_nameLabel);
        _nameLabel.Depth = 1;
        // All three start at 0, so nothing shows before FadeAll, even while the icon isn't in its
        // place yet.
        foreach (var widget in (Widget[])[_icon, _background, _nameLabel])
            widget.Alpha = 0;
        Object.Attach(new HitBox());
        Button = Object.Attach(new VovSimpleButton { defaultLabelColor = Skin.Paper });
        Button.SetClickDelegate(nameof(ShowDescription), this);
        Object.Attach(new Hint(() => (effect.EffectName, effect.EffectDescription)));
    }

    public TerrainEffect effect { get; }

    public VovSimpleButton Button { get; }

    /// <summary>Where it must stand for its plate to be in the middle.</summary>
    public float CenterOffset => -_background.Position.X;

    public void ShowDescription() => _callback(effect.EffectName, effect.EffectDescription);

    public void FadeIcon(float alpha, float time) => _icon.AlphaTo(alpha, time);

    public void FadeBackground(float alpha, float time)
    {
        _background.AlphaTo(alpha, time);
        // The label has an alpha of its own and has to be faded along with the plate it lies on.
        _nameLabel.AlphaTo(alpha, time);
    }

    public void FadeAll(float alpha, float time)
    {
        FadeIcon(alpha, time);
        FadeBackground(alpha, time);
    }
}
