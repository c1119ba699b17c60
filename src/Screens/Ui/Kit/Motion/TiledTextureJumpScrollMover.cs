using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// Drifts, and jumps back by two tiles once it is more than one away: two of them beside each other make an endless band.
/// Sizes and speeds count in parts of the window's width, of which it has 212.
/// </summary>
public sealed class TiledTextureJumpScrollMover(Vector2 tilingSize, Vector2 scrollSpeed) : Component
{
    public const float PartsPerWidth = 212;

    private Vector2 _start;

    private static float Part => Devices.Current.Window.CanvasSize.X / PartsPerWidth;

    public override void Start() => _start = Object.ScenePosition;

    public override void EachFrame()
    {
        Position += scrollSpeed * Part * Clock.Current.GameDelta;
        var (tile, way) = (tilingSize * Part, Object.ScenePosition - _start);
        Position += new Vector2(Jump(way.X, tile.X), Jump(way.Y, tile.Y));
    }

    private static float Jump(float way, float tile) => way > tile ? -2 * tile : way < -tile ? 2 * tile : 0;
}
