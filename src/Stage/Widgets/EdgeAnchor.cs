using System.Numerics;

namespace FiveChairs.Stage;

/// <summary>
/// Keeps its object at an edge of the window: in a wider window it stands further out. The side is (-1 to 1, -1 to 1):
/// (1, 1) is the upper right corner, 0 leaves that axis alone.
/// </summary>
public sealed class EdgeAnchor(Vector2 side, Vector2 offset) : Component
{
    public override void Activated()
    {
        Devices.Current.Window.Resized += Place;
        Place();
    }

    public override void Deactivated() => Devices.Current.Window.Resized -= Place;

    private void Place()
    {
        var edge = Devices.Current.Window.CanvasSize / 2 * side;
        var place = (Object.Parent?.FromScene(edge) ?? edge) + offset;
        Object.Position = new(side.X == 0 ? Object.Position.X : place.X, side.Y == 0 ? Object.Position.Y : place.Y);
    }
}
