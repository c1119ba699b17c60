/*
 * Draws one row of a drop-down list and refills it for whatever entry it is given. The constructor
 * builds the face, label, button and three dice once; UpdateButton sets their pictures and texts
 * and lays them out from the right edge, leaving the label the width that the dice don't take.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>An entry of a drop-down menu: a caption with up to three dice at the right. Pointing at it counts as focusing it.</summary>
public sealed class NewPlayerDropdownButton : Component
{
    public const float Width = 100;

    private const float DieSide = 14;

    private static readonly Colour ChosenText = Colour.Hex("8A5A14");

    private readonly float _height;
    private readonly Sprite _face;
    private readonly Line _label;
    private readonly SceneObject _dice;
    private readonly Sprite _bodyDice;
    private readonly Sprite _sensesDice;
    private readonly Sprite _mindDice;

    public NewPlayerDropdownButton(float height)
    {
        _height = height;
        _face = Object.Attach(Skin.Frame(Skin.Row, Width, height));
        Object.Attach(new HitBox()).Hovered += PointAt;
        _label = Add(new Line { Pivot = new(0, 0.5f) });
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
        _face.Picture = entry.IsChosen ? Skin.RowSelected : Skin.Row;
        // Puts the row back to the middle sideways; its height in the list is left as it was.
        Position = Position with { X = 0 };
        (Name, _label.Text) = (entry.Text, entry.Text);
        _label.Colour = entry.IsChosen ? ChosenText : Skin.Ink;
        // The offset counts the dice shown so far, from the right. Mind 2, senses 0 and body 1 put
        // mind at 0 and body at -14, with no gap for senses, and end with an offset of 2.
        var offset = SetDice(0, "mind", entry.Mind, _mindDice);
        offset = SetDice(offset, "senses", entry.Senses, _sensesDice);
        offset = SetDice(offset, "body", entry.Body, _bodyDice);

        // Read after the pivot is set, because dice and label are placed by the edges of the face.
        var bounds = _face.Bounds;
        _dice.Position = new(bounds.Right - (DieSide / 2) - 3, bounds.Centre.Y);
        _label.Position = new(bounds.Left + 5, bounds.Centre.Y);
        // Two dice leave the label 100 - 9 - 28 = 63.
        _label.Size = new(Width - 9 - (offset * DieSide), _height - 2);
    }

    private void PointAt(bool over)
    {
        // A hover that arrives once the button is gone or out of the scene is dropped.
        if (Button.IsAlive() && Button.IsActiveInScene)
            Button.ControllerHighlight(over);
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

    private Sprite Die(string name) => _dice.Add(new Sprite("", new(DieSide - 0.5f, DieSide - 0.5f)) { Name = name });
}
