/*
 * Lays out one menu entry: a framed row with its caption at the left and attribute dice at the
 * right. The constructor builds the parts once; UpdateButton refills them, so the same button can
 * show another entry later. The dice are placed before the caption, because their number decides
 * how much width is left for it.
 */
using System.Numerics;

namespace FiveChairs.Game;

/// <summary>An entry of a drop-down menu: a caption with up to three dice at the right.</summary>
public sealed class NewPlayerDropdownButton : Component
{
    private const float Width = 130;
    private const float Height = 18;
    private const float DieSide = 14;

    private readonly Sprite _face;
    private readonly Label _label;
    private readonly SceneObject _dice;
    private readonly Sprite _bodyDice;
    private readonly Sprite _sensesDice;
    private readonly Sprite _mindDice;

    public NewPlayerDropdownButton()
    {
        _face = Object.Attach(Skin.Frame(Skin.Row, Width, Height));
        Object.Attach(new HitBox());
        _label = Add(new Label { Name = "Label", FontSize = Skin.BodyText, Colour = Skin.Ink, Pivot = new(0, 0.5f), Fit = TextFit.Shrink, MaxLines = 1 });
        Button = Object.Attach(new SimpleButton { DefaultLabelColor = Skin.Ink });
        _dice = Object.Add(new SceneObject("Dice"));
        _bodyDice = Die("Body");
        _sensesDice = Die("Senses");
        _mindDice = Die("Mind");
    }

    public SimpleButton Button { get; }

    public void UpdateButton(Vector2 pivot, PlayerDropDownHelper entry)
    {
        _face.Pivot = pivot;
        Position = Position with { X = 0 };
        _label.Text = entry.Text;
        // The offset counts the dice shown so far, and they fill the row from the right. With mind
        // 0, senses 2 and body 1, senses stands at 0, body at -14, and the offset ends at 2.
        var offset = SetDice(0, "mind", entry.Mind, _mindDice);
        offset = SetDice(offset, "senses", entry.Senses, _sensesDice);
        offset = SetDice(offset, "body", entry.Body, _bodyDice);

        var bounds = _face.Bounds;
        _dice.Position = new(bounds.Right - (DieSide / 2) - 4, bounds.Centre.Y);
        _label.Position = new(bounds.Left + 6, bounds.Centre.Y);
        // Two dice leave 130 - 14 - 28 = 88 for the caption, which shrinks when its text is
        // longer.
        _label.Size = new(Width - 14 - (offset * DieSide), Height - 2);
    }

    /// <summary>Shows a die, or hides it; the next one stands further left only after a shown one.</summary>
    private static int SetDice(int offset, string attribute, int value, Sprite sprite)
    {
        sprite.Active = value > 0;
        if (value < 1)
            return offset;
        sprite.Position = new(-offset * DieSide, 0);
        sprite.Picture = $"createcharacter_{attribute}_{value}";
        return offset + 1;
    }

    private Sprite Die(string name) => _dice.Add(new Sprite("", new(DieSide, DieSide)) { Name = name });
}
