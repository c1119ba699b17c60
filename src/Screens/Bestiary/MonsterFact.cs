/*
 * Builds one pressable cell in either of two layouts, fixed in the constructor by whether a
 * caption key is given: with one, a small caption sits above the value; without, the value stands
 * alone beside the icon. Show fills in icon and value and picks the colours for known or unknown.
 * Height then refits both to a lower cell, measuring the text, so Show has to come first. The
 * bestiary page uses captioned cells for its facts and plain ones for abilities, and marks the
 * explained one through IsSelected.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A cell of a monster's page that can be pressed: a sign, perhaps a caption, and what is known.</summary>
public sealed class MonsterFact : Component
{
    private const float IconSide = 15;
    private const float TextEdge = 22;
    private const float LeastForTwoLines = 20;

    private static readonly Colour Unknown = Colour.Hex("A5906F");

    private readonly Sprite _face;
    private readonly Sprite _icon;
    private readonly Line _value;
    private readonly bool _hasCaption;

    public MonsterFact(Vector2 size, string captionKey = "")
    {
        _hasCaption = captionKey.Length > 0;
        _face = Object.Attach(Skin.Frame(Skin.Row, size.X, size.Y));
        Object.Attach(new HitBox());
        Button = Object.Attach(new SimpleButton { KeepsColours = true, HoverAsClick = true });
        var left = -size.X / 2;
        _icon = Add(new Sprite("", new Vector2(_hasCaption ? 18 : IconSide))
        {
            Name = "Icon", Position = new(left + (_hasCaption ? 13 : 12), 0.5f), Depth = 1,
        });
        var textEdge = _hasCaption ? TextEdge + 2 : TextEdge;
        var letters = _hasCaption ? Skin.HeadingText - 1 : Skin.BodyText;
        if (_hasCaption)
        {
            Add(new Line(captionKey)
            {
                FontSize = Skin.SmallText, Colour = Skin.SoftInk,
                Pivot = new(0, 0.5f), Position = new(left + textEdge, 6), Size = new(size.X - textEdge, Skin.SmallText + 4), Depth = 1,
            });
        }

        _value = Add(new Line
        {
            Name = "Value", FontSize = letters,
            Pivot = new(0, 0.5f), Position = new(left + textEdge, _hasCaption ? -4.5f : 0.5f), Size = new(size.X - textEdge, letters + 4), Depth = 1,
        });
    }

    public SimpleButton Button { get; }

    /// <summary>What the page explains right now.</summary>
    public bool IsSelected
    {
        set => _face.Picture = value ? Skin.RowSelected : Skin.Row;
    }

    /// <summary>Where many have to share the room, sign and letters are smaller as well.</summary>
    public float Height
    {
        get => _face.Size.Y;
        set
        {
            // The letters shrink with the cell: a height of 12.25 leaves an icon of 11.25 and
            // letters of at most 8.75.
            _face.Size = _face.Size with { Y = value };
            _icon.Size = new(Math.Min(IconSide, value - 1));
            _value.FontSize = Math.Min(Skin.BodyText, value - 3.5f);
            (_value.MaxLines, _value.Size) = (1, _value.Size with { Y = _value.FontSize + 4 });
            // One line is tried first, and only a text that doesn't fit gets a second. At 21.5
            // there is room for two; at 16.67 the text has to stay on one.
            if (!_value.Fits && value >= LeastForTwoLines)
                (_value.MaxLines, _value.Size) = (2, _value.Size with { Y = value });
        }
    }

    public void Show(string sign, string value)
    {
        // Known means anything but the placeholder text. A captioned cell keeps its icon in full
        // colour even when unknown; a plain one turns it grey and half transparent.
        var isKnown = value != MonsterManualPage.Unrevealed;
        (_icon.Picture, _icon.IsGrey, _icon.Alpha) = (sign, !isKnown && !_hasCaption, isKnown || _hasCaption ? 1 : 0.5f);
        (_value.Text, _value.Colour) = (value, isKnown ? Skin.Ink : Unknown);
    }
}
