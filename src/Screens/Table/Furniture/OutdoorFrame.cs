using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Outdoors no wall holds anything: what hangs gets a frame on either side of the game master, and wallpaper stays at home.</summary>
public sealed class OutdoorFrame(IReadOnlyList<GoodieSelector> furniture) : Component
{
    private static readonly Vector2 Place = new(149, 147);

    private readonly Sprite _left = new("furniture-frame")
    {
        Name = "Left", Pivot = new(0.5f, 1), Position = Place * new Vector2(-1, 1), Depth = Room.FurnitureDepth - 1,
    };
    private readonly Sprite _right = new("furniture-frame")
    {
        Name = "Right", Pivot = new(0.5f, 1), Position = Place, FlipX = true, Depth = Room.FurnitureDepth - 1,
    };

    private static RoomBackground? Background => ScreenHelper.Current?.GetScreen<RoomBackground>();

    public override void Wake()
    {
        Add(_left);
        Add(_right);
        DrawBackground.BackgroundChanged += Look;
    }

    public override void Destroyed() => DrawBackground.BackgroundChanged -= Look;

    // The furniture listens before the frame does: it is there already.
    public override void Activated()
    {
        GoodieManager.Instance?.RoomChanged += Look;
        Look();
    }

    public override void Deactivated() => GoodieManager.Instance?.RoomChanged -= Look;

    /// <summary>Stands where something hangs under the open sky.</summary>
    public void Look()
    {
        var isOutdoors = Background is { IsOutdoors: true };
        foreach (var piece in furniture)
            piece.IsOutdoors = isOutdoors;
        _left.Active = isOutdoors && furniture.Any(static piece => piece is { IsHanging: true, Position.X: < 0 });
        _right.Active = isOutdoors && furniture.Any(static piece => piece is { IsHanging: true, Position.X: > 0 });
    }

    private void Look(string background) => Look();
}
