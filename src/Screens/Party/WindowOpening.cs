using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>How a window comes: a little up, and to its full size.</summary>
public static class WindowOpening
{
    private const float Seconds = 0.15f;

    private static readonly Vector2 Below = new(0, -8);
    private static readonly Vector2 Smaller = new(0.96f);

    // From about the size of the other form.
    private static readonly Vector2 Growing = new(0.85f);
    private static readonly Vector2 Shrinking = new(1.12f);

    /// <param name="window">With all that stands on it; its place is the middle of the screen.</param>
    public static void Open(SceneObject window)
    {
        window.StopTweens();
        var isReplacing = ScreenHelper.Current is { IsReplacing: true };
        window.Position = isReplacing ? default : Below;
        window.Scale = !isReplacing ? Smaller : GameManager.IsPC ? Growing : Shrinking;
        window.MoveTo(default, Seconds, realTime: true);
        window.ScaleTo(Vector2.One, Seconds, realTime: true);
    }
}
