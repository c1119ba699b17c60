namespace FiveChairs.Stage;

/// <summary>A running routine: stop it, or wait for it.</summary>
public sealed class Routine : IWaitable
{
    private readonly IEnumerator<Wait> _body;
    private Wait _wait;
    private double _until;
    private int _since;
    private Routine? _inner;
    private List<Routine>? _waiters;

    internal Routine(RoutineOwner owner, IEnumerator<Wait> body)
    {
        Owner = owner;
        _body = body;
    }

    public RoutineOwner Owner { get; }

    /// <summary>Ended in any way.</summary>
    public bool IsDone { get; private set; }

    /// <summary>Ended before its body did.</summary>
    public bool IsStopped { get; private set; }

    /// <summary>For log lines: the method that wrote the body.</summary>
    private string Name => $"{Owner.GetType().Name}: {_body.GetType().Name}";

    internal bool WaitsForEndOfFrame => _wait.What == Wait.Kind.EndOfFrame;

    /// <summary>The game second that it waits for, if it waits for one.</summary>
    internal double? GameSecond => !IsDone && _wait.What == Wait.Kind.Game ? _until : null;

    /// <summary>Ends it here. The rest of its body never runs; whoever waits for it goes on in the next frame.</summary>
    public void Stop()
    {
        if (IsDone)
            return;
        IsDone = IsStopped = true;
        Owner.Running--;
        _inner?.Stop();
    }

    /// <summary>Runs the body until it has to wait.</summary>
    internal void Go(Scene scene)
    {
        while (!IsDone)
        {
            bool more;
            try
            {
                more = _body.MoveNext();
            }
            catch (Exception error)
            {
                Log.Error($"Routine {Name} failed", error);
                Stop();
                return;
            }

            if (IsDone)
                return; // stopped by its own body
            if (!more)
            {
                Finish(scene);
                return;
            }

            Begin(_body.Current, scene);
            if (!IsOver(scene))
                return;
        }
    }

    /// <summary>Whether what it waits for has come.</summary>
    internal bool IsOver(Scene scene) => _wait.What switch
    {
        Wait.Kind.Game => scene.Clock.Game >= _until,
        Wait.Kind.Real => scene.Clock.Real >= _until,
        Wait.Kind.Until => Holds((Func<bool>)_wait.On!),
        Wait.Kind.Task => ((Task)_wait.On!).IsCompleted,
        Wait.Kind.Thing or Wait.Kind.Body => IsOver((IWaitable?)_inner ?? (IWaitable)_wait.On!, scene),
        Wait.Kind.EndOfFrame => false,
        _ => scene.Clock.Frame > _since,
    };

    // A stopped routine lets its waiters go on in a later frame, never inside the stop.
    private bool IsOver(IWaitable thing, Scene scene) =>
        thing.IsDone && (thing is not Routine { IsStopped: true } || scene.Clock.Frame > _since);

    private bool Holds(Func<bool> condition)
    {
        try
        {
            return condition();
        }
        catch (Exception error)
        {
            Log.Error($"A condition of routine {Name} failed", error);
            Stop();
            return false;
        }
    }

    private void Begin(Wait wait, Scene scene)
    {
        // Frames don't add up exactly; a wait of 0.8 s ends with the frame that brings 0.8 s.
        const double tolerance = 1e-4;
        _wait = wait;
        _since = scene.Clock.Frame;
        _inner = wait.What == Wait.Kind.Body ? Owner.Run((IEnumerator<Wait>)wait.On!) : null;
        var awaited = _inner ?? wait.On as Routine;
        if (awaited is { IsDone: false })
            (awaited._waiters ??= []).Add(this);
        _until = wait.Length - tolerance + (wait.What == Wait.Kind.Game ? scene.Clock.Game : scene.Clock.Real);
    }

    private void Finish(Scene scene)
    {
        IsDone = true;
        Owner.Running--;
        if (_waiters is null)
            return;
        foreach (var waiter in _waiters)
        {
            if (!waiter.IsDone && (waiter._inner ?? waiter._wait.On) == this)
                waiter.Go(scene);
        }
    }
}
