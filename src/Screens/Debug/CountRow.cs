/*
 * Lays out a caption at the left and a number between two buttons at the right. The buttons do not
 * change the number: they call the named method on the target, and the owner then calls Show with
 * the new value. ShowFigure is optional and moves the caption aside for a monster's picture.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A row with a number, and a button at each side of it.</summary>
public sealed class CountRow : Component
{
    public const float Height = 22;

    private const float Edge = 8;
    private const float CountWidth = 34;

    private static readonly Vector2 ButtonSize = new(24, 19);

    private readonly Sprite _picture = new() { Name = "Picture", Depth = 1 };
    private readonly Line _caption = new() { Pivot = new(0, 0.5f), Depth = 1 };
    private readonly Line _count = new() { FontSize = Skin.ButtonText, Size = new(CountWidth - 4, Height - 5), Depth = 1 };
    private readonly SimpleButton _less;
    private readonly SimpleButton _more;

    private readonly float _left;
    /// <summary>
    /// Room for the caption: with a width of 366 it is 260, from -175 to 85, which ends 8 before
    /// the "&lt;" button.
    /// </summary>
    private readonly float _room;

    /// <param name="method">Of the target: takes the arguments, then whether it shall be more.</param>
    public CountRow(float width, Component target, string method, params object[] arguments)
    {
        Object.Attach(Skin.Frame(Skin.Row, width, Height));
        // With a width of 366 this is 175: ">" is centred at 163, the number at 134 and "<" at
        // 105, so the three touch without overlapping.
        var right = (width / 2) - Edge;
        _less = AddButton("<", false, right - CountWidth - (1.5f * ButtonSize.X));
        _more = AddButton(">", true, right - (ButtonSize.X / 2));
        Add(_picture);
        (_left, _room) = (Edge - (width / 2), width - (3 * Edge) - CountWidth - (2 * ButtonSize.X));
        (_caption.Position, _caption.Size) = (new(_left, 0), new(_room, Height - 5));
        Add(_caption);
        Add(_count).Position = new(right - ButtonSize.X - (CountWidth / 2), 0);

        SimpleButton AddButton(string sign, bool isMore, float x)
        {
            // The direction goes last, so a target method takes its own arguments first, as in
            // ChangeKills(index, isMore).
            var button = Add(new SimpleButton("", target, method, [.. arguments, isMore])
            {
                Name = isMore ? "More" : "Less", Look = ButtonLook.Brown, Size = ButtonSize, Position = new(x, 0),
            });
            WidgetTools.RaiseDepths(button.Object, 1);
            button.Text = sign;
            return button;
        }
    }

    public void Show(string caption, int count, int most = int.MaxValue)
    {
        (_caption.Text, _count.Text) = (caption, $"{count}");
        (_less.IsEnabled, _more.IsEnabled) = (count > 0, count < most);
    }

    /// <summary>A figure before the words.</summary>
    public void ShowFigure(MonsterCharacter figure)
    {
        const float Side = 19;
        // Thing remembers whose picture is shown, so filling the row again for the same monster
        // stops here.
        if (_picture.Thing == figure.Name)
            return;
        (_picture.Picture, _picture.Thing) = ($"{figure.BaseSpriteName}-idle-1", figure.Name);
        var size = _picture.NaturalSize;
        // The longer side becomes 19: a picture of 38 by 20 is halved. A height of 0 keeps the
        // scale at 1 and avoids dividing by zero.
        _picture.Scale = new(size.Y > 0 ? Side / Math.Max(size.X, size.Y) : 1);
        _picture.Position = new Vector2(_left + (Side / 2), 0) + figure.MonsterManualIndexOffset;
        _caption.Position = new(_left + Side + 6, 0);
        // Narrowed by the same 25 that it was moved, so its right end stays before the buttons.
        _caption.Size = _caption.Size with { X = _room - Side - 6 };
    }
}
