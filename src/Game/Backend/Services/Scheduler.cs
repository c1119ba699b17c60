namespace FiveChairs.Game;

/// <summary>Does named jobs after some time on the wall's clock: once, or again and again.</summary>
public sealed class Scheduler : Component
{
    private readonly List<ScheduledTask> _tasks = [];

    /// <summary>In the order in which they were scheduled.</summary>
    public IReadOnlyList<ScheduledTask> Tasks => _tasks;

    /// <summary>Without a delay it is done within this call.</summary>
    public ScheduledTask ScheduleOnce(string id, double delaySeconds, Action callback) =>
        Schedule(new(this, id, delaySeconds, callback) { IsRepeating = false });

    public ScheduledTask ScheduleRepeating(string id, double delaySeconds, Action callback) =>
        Schedule(new(this, id, delaySeconds, callback) { IsRepeating = true });

    internal void Remove(ScheduledTask task) => _tasks.Remove(task);

    private ScheduledTask Schedule(ScheduledTask task)
    {
        _tasks.Add(task);
        task.Begin();
        return task;
    }
}

/// <summary>A job that waits for its time. Its name is for whoever looks at the list; two may have the same.</summary>
public sealed class ScheduledTask(Scheduler owner, string id, double delaySeconds, Action callback)
{
    private Routine? _routine;

    public string Id => id;

    public required bool IsRepeating { get; init; }

    /// <summary>Seconds, as they were asked for.</summary>
    public double OriginalDelay => delaySeconds;

    /// <summary>Seconds.</summary>
    public double RemainingDelay { get; private set; }

    public void Cancel()
    {
        _routine?.Stop();
        owner.Remove(this);
    }

    public void PostponeBy(double seconds) => RemainingDelay += seconds;

    /// <summary>With 0 it is done in the next frame.</summary>
    public void RescheduleNext(double seconds) => RemainingDelay = seconds;

    /// <summary>One that repeats itself only leaves out the next time.</summary>
    public void CancelNext()
    {
        if (IsRepeating)
            RemainingDelay = OriginalDelay;
        else
            Cancel();
    }

    internal void Begin() => _routine = owner.Run(Count());

    // One that goes wrong may go well the next time.
    private void Do()
    {
        try
        {
            callback();
        }
        catch (Exception error)
        {
            Log.Error($"The job {id} went wrong", error);
        }
    }

    private IEnumerator<Wait> Count()
    {
        do
        {
            RemainingDelay = OriginalDelay;
            while (RemainingDelay > 0)
            {
                yield return Wait.NextFrame;
                RemainingDelay -= Clock.Current.RealDelta;
            }

            Do();
            yield return Wait.NextFrame;
        }
        while (IsRepeating);

        owner.Remove(this);
    }
}
