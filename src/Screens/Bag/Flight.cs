namespace FiveChairs.Screens;

/// <summary>Shows a thing on its way from one slot to another, which pops when it arrives.</summary>
public static class Flight
{
    private const float Seconds = 0.25f;
    private const int Depth = 70; // over every screen of things

    public static void Show(SceneObject screen, Item item, SceneObject from, SlotRefHelper to)
    {
        var layer = screen.Add(new SceneObject("Flight", new Panel { Depth = Depth }));
        var picture = layer.Add(new Sprite(item.SpriteName, to.Foreground.Size) { Thing = item.Name });
        picture.Object.ScenePosition = from.ScenePosition;
        picture.Object.MoveTo(layer.FromScene(to.Object.ScenePosition), Seconds, Ease.CubicInOut, realTime: true).Landed = () =>
        {
            layer.Destroy();
            to.Pop();
        };
    }
}
