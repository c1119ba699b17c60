/*
 * Draws a clickable row from a frame, a mark picture and a caption line that the caller has made.
 * A click goes straight to the method that the caller names, and the row does not switch itself.
 * The owner has to set IsOn afterwards, which swaps the mark. Pointing at the row changes only its
 * frame.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A row with a mark that is on or off: round for one of several, square for yes or no.</summary>
public sealed class CheckRow : Component
{
    public const float Height = 21.5f;

    private const float Edge = 8;
    private const float MarkSize = 14;

    private readonly Sprite _face;
    private readonly Sprite _mark;
    private readonly bool _isRound;

    public CheckRow(Line caption, float width, bool isRound, Component target, string method, params object[] arguments)
    {
        (_isRound, Caption) = (isRound, caption);
        _face = Object.Attach(Skin.Frame(Skin.Row, width, Height));
        Object.Attach(new HitBox());
        // Positions count from the middle of the row. At a width of 236 the mark's centre is at
        // -118 + 8 + 7 = -103. The caption then starts at -89 and is 199 wide, so it ends 8 before
        // the right edge.
        _mark = Add(new Sprite(Sprite.Empty, new Vector2(MarkSize)) { Name = "Mark", Position = new((-width / 2) + Edge + (MarkSize / 2), 0.5f) });
        Add(caption);
        caption.Pivot = new(0, 0.5f);
        caption.Position = new((-width / 2) + Edge + MarkSize + 7, 0);
        caption.Size = new(width - (2 * Edge) - MarkSize - 7, Height - 4);
        Button = Object.Attach(new SimpleButton { KeepsColours = true });
        Button.SetClickDelegate(method, target, arguments);
        Button.SetMouseOverEnterDelegate(nameof(Light), this, true);
        Button.SetMouseOverLeftDelegate(nameof(Light), this, false);
        // Runs the setter once, since the mark starts with an empty picture.
        IsOn = false;
    }

    public Label Caption { get; }

    public SimpleButton Button { get; }

    public bool IsOn
    {
        get;
        set
        {
            field = value;
            _mark.Picture = (_isRound, value) switch
            {
                (true, true) => Skin.RadioOn,
                (true, false) => Skin.RadioOff,
                (false, true) => Skin.CheckOn,
                _ => Skin.CheckOff,
            };
        }
    }

    public void Light(bool isLit) => _face.Picture = isLit ? Skin.RowSelected : Skin.Row;
}
