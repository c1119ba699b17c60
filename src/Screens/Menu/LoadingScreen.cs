/*
 * Lays a shade and a spinning die over the scene, and works out their shared opacity afresh in
 * each frame from the real time since activation, so a wait that ends early shows nothing.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A turning die over the darkened game.</summary>
public sealed class LoadingScreen : Component
{
    public static ScreenRow Row => new("Panel-LoadingIndicator", ScreenList.LoadingDepth, static () => [new LoadingScreen()]) { ShowsItself = true };

    private const float DegreesASecond = -180;
    private const float HiddenSeconds = 0.25f; // most answers are quicker
    private const float FadeSeconds = 0.2f;

    private readonly Shade _shade = new();
    private Sprite? _die;
    private double _shownSince;

    public override void Wake()
    {
        _shade.Get<Sprite>().Alpha = 0;
        Add(_shade);
        _die = Add(new Sprite("die-d20", new Vector2(48, 48)));
        _die.Object.Attach(new Rotate(DegreesASecond));
    }

    public override void Activated()
    {
        _shownSince = Clock.Current.Real;
        Fade();
    }

    public override void EachFrame() => Fade();

    private void Fade()
    {
        // Up to 0.25 s the clamp holds this at 0; at 0.35 s it is 0.1 / 0.2 = 0.5, and from 0.45 s
        // on it stays 1.
        var share = Math.Clamp((float)(Clock.Current.Real - _shownSince - HiddenSeconds) / FadeSeconds, 0, 1);
        _die?.Alpha = share;
        _shade.Get<Sprite>().Alpha = share;
    }
}
