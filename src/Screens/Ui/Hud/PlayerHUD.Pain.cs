/*
 * Puts the health that a member's ailments will cost on the edge of the card, and lists them one
 * by one in the hint. The constructor calls BuildPain, which leaves the plate hidden; ShowPain is
 * handed the sum and shows or hides it.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// What all ailments together will take: whoever adds them up himself is too late.
public sealed partial class PlayerHUD
{
    private const float PainHeight = 13;
    private const float PainMargin = 8;
    private const float WidestPain = 28; // without its frame

    // On the card's upper edge, between the shield and the ailments.
    private static readonly Vector2 PainPlace = Plate + new Vector2(-15.5f, 20);

    private static readonly Colour Deadly = Colour.Hex("FF9A7A");

    private readonly Sprite _pain = Skin.Frame(Skin.DarkPanel, 0, PainHeight);
    private readonly Line _painText = new() { FontSize = Skin.SmallText, Size = new(WidestPain, PainHeight), Depth = 21 };

    protected override void ShowPain(int pain)
    {
        _pain.Active = pain > 0;
        if (pain == 0)
            return;
        _painText.Text = $"[icon_health]-{NumberText.Of(pain)}";
        // Measured against HpTarget, not the number shown: with 12 left, 12 is deadly and 11
        // isn't. Without a character the comparison is false.
        _painText.Colour = pain >= CharacterRef?.HpTarget ? Deadly : Skin.Paper;
        // Follows the text, whose printed width it needs.
        _pain.Size = new(_painText.PrintedSize.X + PainMargin, PainHeight);
    }

    private void BuildPain()
    {
        (_pain.Name, _pain.Position, _pain.Depth, _pain.Active) = ("Pain", PainPlace, 20, false);
        _pain.Object.Attach(new HitBox());
        _pain.Object.Attach(new Hint(DescribePain));
        Add(_pain).Add(_painText);
    }

    private (string Title, string Text) DescribePain()
    {
        if (CharacterRef is not { } bearer)
            return ("", "");
        // Ailments whose forecast takes no health are left out.
        var each = from ailment in bearer.Conditions
                   where Condition.IsDamagingType(ailment.Type)
                   let health = bearer.ForecastLoss(ailment).Health
                   where health > 0
                   select $"{Texts.Current.Get(ailment.ConditionNameKey)} [icon_health]-{NumberText.Of(health)}";
        return (Texts.Current.Get("Battle_Pain"), string.Join('\n', each));
    }
}
