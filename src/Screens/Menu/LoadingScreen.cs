using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A turning die over the darkened game.</summary>
public sealed class LoadingScreen : Component
{
    public static ScreenRow Row => new("Panel-LoadingIndicator", ScreenList.LoadingDepth, static () => [new LoadingScreen()]) { ShowsItself = true };

    private const float DegreesASecond = -180;

    private Sprite? _die;

    public override void Wake()
    {
        Add(new Shade());
        _die = Add(new Sprite("die-d20", new Vector2(48, 48)));
    }

    // In real time: it shows while the game is paused, too.
    public override void EachFrame() => _die?.Object.Rotation += DegreesASecond * Scene.Current.Clock.RealDelta;
}
