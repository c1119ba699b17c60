/*
 * Builds the icon of a buff and the plate to its right, and links both to the pointer. The
 * constructor measures the name before it sizes and places the plate, then makes everything
 * invisible, so the owner has to call the Fade methods to show it. Wake connects the button: a
 * click hands the buff to the callback from the constructor, and hovering shows the tooltip.
 */
using System.Numerics;

namespace FiveChairs.Game;

/// <summary>The icon of one running timed buff, with a plate beside it that names the buff when it arrives. It starts invisible.</summary>
public sealed class TimedBuffIcon : Component
{
    private const float IconSize = 20;
    private const float Gap = 4;
    private const float Margin = 12;

    private readonly TimedGlobalBuff _effect;
    private readonly Action<TimedGlobalBuff> _pressed;
    private readonly Sprite _icon;
    private readonly Sprite _background;
    private readonly Label _nameLabel;

    public TimedBuffIcon(TimedGlobalBuff effect, Action<TimedGlobalBuff> pressed)
    {
        (_effect, _pressed) = (effect, pressed);
        Name = effect.buffId;
        _icon = Object.Attach(new Sprite(effect.iconName, new Vector2(IconSize)) { Thing = effect.buffId });
        // A buff without a sender shows its bare name; otherwise the text names the sender too.
        _nameLabel = Skin.Literal(effect.senderName.Length == 0
            ? effect.GetName
            : Texts.Current.Get("Friend_party_Buff_Popup_Received", Texts.DefaultSheet, effect.GetName, effect.senderName)).OnPicture();
        var width = _nameLabel.PrintedSize.X + Margin;
        _background = Add(Skin.Frame(Skin.Tooltip, width, IconSize));
        // A printed name 68 wide gives a plate of 80 and x = (20 + 80) / 2 + 4 = 54. CenterOffset
        // is then -54.
        _background.Position = new((IconSize + width) / 2 + Gap, 0);
        _background.Add(_nameLabel);
        foreach (var widget in (Widget[])[_icon, _background, _nameLabel])
            widget.Alpha = 0;
        Button = Object.Attach(new VovSimpleButton { hoverAsToolTip = true });
    }

    public VovSimpleButton Button { get; }

    /// <summary>Where it must stand for its plate to be in the middle.</summary>
    public float CenterOffset => -_background.Position.X;

    public override void Wake()
    {
        // The button takes a method's name and its target, so nameof keeps these links intact when
        // a method is renamed.
        Button.SetClickDelegate(nameof(ShowDescription), this);
        Button.SetMouseOverEnterDelegate(nameof(ShowToolTip), this);
        Button.SetMouseOverLeftDelegate(nameof(HideToolTip), this);
    }

    public void ShowDescription() => _pressed(_effect);

    public void ShowToolTip() => ToolTip.ShowToolTip(_effect.GetName, _effect.GetDescription);

    public void HideToolTip() => ToolTip.HideToolTip();

    public void FadeIcon(float alpha, float seconds) => _icon.AlphaTo(alpha, seconds);

    public void FadeBackground(float alpha, float seconds)
    {
        _background.AlphaTo(alpha, seconds);
        // The label has an alpha of its own and must fade along with the plate.
        _nameLabel.AlphaTo(alpha, seconds);
    }

    public void FadeAll(float alpha, float seconds)
    {
        FadeIcon(alpha, seconds);
        FadeBackground(alpha, seconds);
    }
}
