/*
 * Lays out a card with a skill's name, cost and description, once in the constructor; Show then
 * only fills in the texts and picks one of two heights. The button calls ConfirmUseSkill on the
 * menu given to the constructor, and it appears only when the caller says that the skill can be
 * confirmed there.
 */
using System.Numerics;

namespace FiveChairs.Game;

/// <summary>Describes the chosen skill beside the monsters, so that it covers nobody who could be chosen.</summary>
public sealed class SkillCard : Component
{
    private const float Width = 150;
    private const float Height = 96;
    private const float HeightWithoutButton = 74;
    private const float Margin = 11;

    public static readonly Vector2 Place = new(218, 6);

    private readonly Label _name = Skin.Literal("", Skin.HeadingText);
    private readonly Label _description = Skin.Literal("", Skin.SmallText);
    private readonly Label _cost = Skin.Literal("", Skin.BodyText);
    private readonly Sprite _card = Skin.Frame(Skin.DarkPanel, Width, Height);
    private readonly SimpleButton _activate;

    public SkillCard(PlayerBattleScreen menu)
    {
        // The card hangs from its top edge, so Place is the middle of the full height: from 54
        // down to -42. The shorter card keeps its top and ends at -20.
        Position = Place + new Vector2(0, Height / 2);
        (_card.Depth, _card.Pivot) = (10, new(0.5f, 1));
        Object.Attach(_card);
        Object.Attach(new HitBox());
        (_name.Pivot, _name.Position, _name.Size) = (new(0, 1), new((-Width / 2) + Margin, -8), new(Width - 52, 15));
        (_name.Fit, _name.MaxLines) = (TextFit.Shrink, 1);
        (_cost.Pivot, _cost.Position) = (Vector2.One, new((Width / 2) - Margin, -9));
        (_description.Pivot, _description.Position) = (new(0, 1), new((-Width / 2) + Margin, -25));
        _description.Fit = TextFit.Shrink;
        foreach (var label in (Label[])[_name, _description, _cost])
            Add(label.OnPicture()).Depth = 11;
        // 15 - 96 puts the button at -81, below the short card's edge at -74, which is why that
        // height goes without it.
        _activate = Add(new SimpleButton("System_Use", menu, nameof(PlayerBattleScreen.ConfirmUseSkill)) { Name = "Activate", Size = new(78, 22), Position = new(0, 15 - Height) });
        // Panel 10, texts 11, button 12 and its label 13 keep each layer above the one it lies on.
        _activate.ButtonSprite?.Depth = 12;
        _activate.Label?.Depth = 13;
    }

    /// <param name="canConfirm">It needs no target, so it has a button.</param>
    public void Show(Skill skill, bool canConfirm)
    {
        _name.Text = skill.SkillName;
        _description.Text = skill.Description;
        // 128 wide and 42 high: from -25 it ends at -67, within the short card too.
        _description.Size = new(Width - (2 * Margin), 42);
        _cost.Text = skill.ManaCost > 0 ? $"[icon_energy]{skill.ManaCost}" : "";
        _card.Size = new(Width, canConfirm ? Height : HeightWithoutButton);
        _activate.Active = canConfirm;
        Active = true;
    }
}
