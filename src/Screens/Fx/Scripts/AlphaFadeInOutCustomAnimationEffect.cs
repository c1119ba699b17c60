namespace FiveChairs.Screens;

/// <summary>Lets an effect appear in the first third of its time and vanish in the last.</summary>
public sealed class AlphaFadeInOutCustomAnimationEffect : Component
{
    private const float FadeShare = 1 / 3f;

    private Panel? _layer;
    private float _time;

    // A layer of its own fades as a whole, whatever its parts do.
    public override void Wake() => _layer = Object.Attach(new Panel { Alpha = 0 });

    // By now it hangs where it stays.
    public override void Start() => _layer?.Depth = Object.Parent?.FindAbove<Panel>()?.Depth ?? 0;

    public override void EachFrame()
    {
        _time += Clock.Current.GameDelta;
        var life = Get<Effect>().Lifetime ?? float.PositiveInfinity;
        var share = float.IsInfinity(life) ? Math.Min(_time, 0.5f) : _time / life;
        _layer?.Alpha = Math.Min(share / FadeShare, (1 - share) / FadeShare);
    }
}
