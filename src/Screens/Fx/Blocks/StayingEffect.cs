namespace FiveChairs.Screens;

/// <summary>
/// An effect that is a state rather than a moment: it keeps to a figure for as long as its buff lasts, hides with it, and
/// takes its leave. One that nobody keeps says its piece and goes.
/// </summary>
public abstract class StayingEffect : ScriptedEffect
{
    private const float SecondsToBeKept = 1.3f;

    private float _time;
    private float _nextBeat;
    private float _leaving = -1;
    private bool _isKept;

    public sealed override bool IsLasting => true;

    public sealed override bool TakesLeave => true;

    protected Character Figure { get; private set; } = null!; // set before anything is shown

    protected Spot Spot { get; private set; } = null!;

    /// <summary>Seconds between two gestures.</summary>
    protected virtual float BeatSeconds => 1.6f;

    /// <summary>Something else than a buff keeps it.</summary>
    protected virtual bool IsKeptOtherwise => false;

    protected override IEnumerator<Wait> PlayAt(Spot spot, Character? caster)
    {
        (Figure, Spot) = (spot.Figure, spot);
        Spot.HidesWithFigure = true;
        _nextBeat = BeatSeconds;
        SetUp();
        yield break;
    }

    protected abstract void SetUp();

    /// <summary>A small gesture now and then.</summary>
    protected virtual void Beat()
    {
    }

    /// <summary>The last gesture; answers how long it takes.</summary>
    protected virtual float Leave() => 0;

    public override void EachFrame()
    {
        base.EachFrame();
        if (IsDestroyed || Figure is null)
            return;
        _time += Clock.Current.GameDelta;
        if (_leaving >= 0)
        {
            if (_time >= _leaving)
                End();
            return;
        }

        var isKept = IsKeptOtherwise || IsKeptByBuff();
        _isKept |= isKept;
        if (Effect.MarkedAsCanDestroy || (!isKept && (_isKept || _time > SecondsToBeKept)))
        {
            _leaving = _time + Leave();
            return;
        }

        if (_time < _nextBeat)
            return;
        _nextBeat = _time + BeatSeconds;
        Beat();
    }

    private bool IsKeptByBuff()
    {
        for (var i = 0; i < Figure.Buffs.Count; i++)
        {
            if (Figure.Buffs[i].Effect == Effect)
                return true;
        }

        return false;
    }
}
