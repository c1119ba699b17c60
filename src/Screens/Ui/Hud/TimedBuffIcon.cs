/*
 * Builds the clickable sign that TimedBuffHud greets a buff with and then keeps in its column or
 * destroys. A click goes through ShowDescription to the hud, whose description box toggles: a
 * second click on the same icon closes it. The hint gives way while that box is open.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The icon of one running timed buff.</summary>
public sealed class TimedBuffIcon : NamedIcon
{
    private const float IconSize = 20;
    private const float Gap = 4;
    private const float Margin = 12;

    private readonly TimedGlobalBuff _effect;
    private readonly TimedBuffHud _hud;

    public TimedBuffIcon(TimedGlobalBuff effect, TimedBuffHud hud)
        : base(
            new Sprite(effect.IconName, new Vector2(IconSize)) { Thing = effect.BuffId },
            new Line { Text = NameOf(effect) }.OnPicture(), Skin.Tooltip, IconSize, Margin, Gap)
    {
        (_effect, _hud) = (effect, hud);
        Name = effect.BuffId;
        Object.Attach(new HitBox());
        Button = Object.Attach(new SimpleButton());
        Button.SetClickDelegate(nameof(ShowDescription), this);
        Object.Attach(new Hint(() => hud.IsDescriptionOpen ? ("", "") : (effect.GetName, effect.GetDescription)));
    }

    public SimpleButton Button { get; }

    public void ShowDescription() => _hud.ShowDescription(_effect);

    /// <summary>
    /// Static because the base call needs it before this object is set up. Only a buff with a
    /// sender gets the longer text.
    /// </summary>
    private static string NameOf(TimedGlobalBuff effect) => effect.SenderName.Length == 0
        ? effect.GetName
        : Texts.Current.Get("Friend_party_Buff_Popup_Received", Texts.DefaultSheet, effect.GetName, effect.SenderName);
}
