using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The icon of one running timed buff.</summary>
public sealed class TimedBuffIcon : NamedIcon
{
    private const float IconSize = 20;
    private const float Gap = 4;
    private const float Margin = 12;

    private readonly TimedGlobalBuff _effect;
    private readonly Action<TimedGlobalBuff> _pressed;

    public TimedBuffIcon(TimedGlobalBuff effect, Action<TimedGlobalBuff> pressed)
        : base(
            new Sprite(effect.IconName, new Vector2(IconSize)) { Thing = effect.BuffId },
            Skin.Literal(NameOf(effect)).OnPicture(), Skin.Tooltip, IconSize, Margin, Gap)
    {
        (_effect, _pressed) = (effect, pressed);
        Name = effect.BuffId;
        Button = Object.Attach(new SimpleButton { HoverAsToolTip = true });
    }

    public SimpleButton Button { get; }

    public override void Wake()
    {
        Button.SetClickDelegate(nameof(ShowDescription), this);
        Button.SetMouseOverEnterDelegate(nameof(ShowToolTip), this);
        Button.SetMouseOverLeftDelegate(nameof(HideToolTip), this);
    }

    public void ShowDescription() => _pressed(_effect);

    public void ShowToolTip() => ToolTip.ShowToolTip(_effect.GetName, _effect.GetDescription);

    public void HideToolTip() => ToolTip.HideToolTip();

    private static string NameOf(TimedGlobalBuff effect) => effect.SenderName.Length == 0
        ? effect.GetName
        : Texts.Current.Get("Friend_party_Buff_Popup_Received", Texts.DefaultSheet, effect.GetName, effect.SenderName);
}
