using System.Numerics;

namespace FiveChairs.Game;

public sealed partial class DrawBackground
{
    private const float SquareSize = 76;
    private const float Overlap = 2;
    private const float StepSeconds = 0.009f;

    private static readonly Colour SquareColour = Colour.Hex("1D1528");

    /// <summary>Covers the room, two squares at a time: one from the upper left, one from the lower right.</summary>
    private IEnumerator<Wait> SquareAnimationVisible(Stack<Sprite> squares)
    {
        var window = Devices.Current.Window.CanvasSize;
        // The two fronts meet in the middle row.
        var rows = (int)MathF.Ceiling(window.Y / SquareSize) | 1;
        var columns = (int)MathF.Ceiling(window.X / SquareSize);
        columns += columns % 2;
        var first = new Vector2(-(columns - 1), rows - 1) * SquareSize / 2;
        for (var k = 0; k < columns * rows / 2; k++)
        {
            var place = first + new Vector2(k % columns, -(k / columns)) * SquareSize;
            Cover(squares, place);
            Cover(squares, -place);
            yield return Wait.Seconds(StepSeconds);
        }
    }

    /// <summary>The last to come go first, so that the room opens from its middle.</summary>
    private static IEnumerator<Wait> SquareAnimationHide(Stack<Sprite> squares)
    {
        while (squares.TryPop(out var square))
        {
            square.Destroy();
            yield return Wait.Seconds(StepSeconds);
        }
    }

    private void Cover(Stack<Sprite> squares, Vector2 place) => squares.Push(
        Add(new Sprite(Sprite.Plain, new Vector2(SquareSize + Overlap)) { Colour = SquareColour, Position = place }));
}
