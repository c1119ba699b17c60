namespace FiveChairs.Stage;

/// <summary>All running routines of a scene, in the order in which they started.</summary>
public sealed class RoutineList(Scene scene)
{
    private readonly List<Routine> _routines = [];

    /// <summary>The nearest game second that a routine waits for: lets a test or a simulation skip the time between.</summary>
    public double? NextGameSecond()
    {
        double? next = null;
        foreach (var routine in _routines)
        {
            if (routine.GameSecond is { } second && (next is null || second < next))
                next = second;
        }

        return next;
    }

    internal void Start(Routine routine)
    {
        _routines.Add(routine);
        routine.Go(scene);
    }

    internal void StopAll(RoutineOwner owner)
    {
        for (var i = 0; i < _routines.Count; i++)
        {
            if (_routines[i].Owner == owner)
                _routines[i].Stop();
        }
    }

    internal void Frame()
    {
        // Routines that start in here have run already; they wait for a later frame.
        var count = _routines.Count;
        for (var i = 0; i < count; i++)
        {
            var routine = _routines[i];
            if (!routine.IsDone && routine.IsOver(scene))
                routine.Go(scene);
        }
    }

    internal void EndOfFrame()
    {
        for (var i = 0; i < _routines.Count; i++)
        {
            var routine = _routines[i];
            if (routine is { IsDone: false, WaitsForEndOfFrame: true })
                routine.Go(scene);
        }

        var kept = 0;
        for (var i = 0; i < _routines.Count; i++)
        {
            if (!_routines[i].IsDone)
                _routines[kept++] = _routines[i];
        }

        _routines.RemoveRange(kept, _routines.Count - kept);
    }
}
