/*
 * Shows a strip with a skill's picture, name, price and description, and two buttons to use it or
 * give it up. The card is built once and Show refills it for the skill at hand. It decides nothing
 * itself: both buttons call the battle menu by method name.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Asks whether a skill that needs no target is to be used, and says all about it.</summary>
public sealed class SkillCard : Component
{
    private const float Width = 438;
    private const float Height = 43; // below the bars of the front row
    private const float SignSize = 30;
    /// <summary>
    /// The text starts at -219 + 47 = -172 and is 288 wide, so it ends at 116, ahead of the Use
    /// button placed at 153.
    /// </summary>
    private const float TextLeft = (-Width / 2) + 47;
    private const float TextWidth = Width - 150;

    private readonly StripCard _card = new() { Size = new(Width, Height) };
    private readonly Sprite _sign = new("", new(SignSize)) { Position = new((-Width / 2) + 26, 0) };
    private readonly Line _name = new() { FontSize = Skin.ButtonText, Pivot = new(0, 0.5f), Position = new(TextLeft, 12), Size = new(TextWidth, 13) };
    private readonly Line _description = new()
    {
        FontSize = Skin.SmallText, MaxLines = 0, Colour = Skin.SoftInk,
        Pivot = new(0, 1), Position = new(TextLeft, 5.5f), Size = new(TextWidth, 24.5f),
    };

    public SkillCard(PlayerBattleScreen menu)
    {
        Add(_card);
        _card.Add(_sign);
        _card.Add(_name);
        _card.Add(_description);
        Use = _card.Add(new SimpleButton("System_Use", menu, nameof(PlayerBattleScreen.ConfirmUseSkill))
        {
            Name = "Activate", Size = new(58, 24), Position = new((Width / 2) - 66, 0),
        });
        _card.Add(new CloseButton(menu, nameof(PlayerBattleScreen.CancelUseSkill)) { Name = "Give up", Position = new((Width / 2) - 20, 0) });
    }

    public SimpleButton Use { get; }

    /// <summary>
    /// Sets everything that depends on the skill, so nothing of the one before remains. The user's
    /// health goes into the price text.
    /// </summary>
    public void Show(Skill skill, Vector2 user, int health)
    {
        (_sign.Picture, _sign.Thing) = (skill.Image, skill.Name);
        _name.Text = $"{skill.SkillName}  {PlayerBattleScreen.PriceOf(skill, health)}";
        _description.Text = Markup.Strip(FightWords.Describe(skill)); // its colours are made for dark ground
        Active = true;
        _card.PointAt(user);
        _card.Unfold();
    }
}
