using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Shows a thing on its way from one slot to another, which pops when it arrives.</summary>
public static class Flight
{
    private const float Seconds = 0.25f;
    private const int Depth = 70; // over every screen of things

    public static void Show(SceneObject screen, Item item, SceneObject from, SlotRefHelper to) =>
        Show(screen, item, from, to.Object.ScenePosition, to.Foreground.Size, to.Pop);

    /// <param name="place">Of the scene.</param>
    /// <param name="landed">What happens there then.</param>
    public static void Show(SceneObject screen, Item item, SceneObject from, Vector2 place, Vector2 size, Action landed)
    {
        var layer = screen.Add(new SceneObject("Flight", new Panel { Depth = Depth }));
        var picture = layer.Add(new Sprite(item.SpriteName, size) { Thing = item.Name });
        picture.Object.ScenePosition = from.ScenePosition;
        picture.Object.MoveTo(layer.FromScene(place), Seconds, Ease.CubicInOut, realTime: true).Landed = () =>
        {
            layer.Destroy();
            landed();
        };
    }
}
