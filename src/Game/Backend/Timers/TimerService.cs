namespace FiveChairs.Game;

/// <summary>Knows what can be had only once in a while, and when it opens again.</summary>
public sealed class TimerService : DataService<TimersStateResponse>
{
    private readonly List<LockAccessor> _locks = [];

    public TimerService()
    {
        FreeGachaChest = CreateAccessor(TimerIds.FreeGachaChest);
        DailyDungeon = CreateAccessor(TimerIds.DailyDungeon);
        DailyChallenge = CreateAccessor(TimerIds.DailyChallenge);
        BattleDiamonds = CreateAccessor(TimerIds.BattleDiamonds);
    }

    public event Action? TimersUpdated;

    public ILockTimer FreeGachaChest { get; }

    public ILockTimer DailyDungeon { get; }

    public ILockTimer DailyChallenge { get; }

    public ILockTimer BattleDiamonds { get; }

    /// <summary>For every answer that brings some. The others keep their states, and what nobody asks for is left out.</summary>
    public void UpdateLocalTimers(IHasTimerStates states)
    {
        var isNew = false;
        foreach (var (id, state) in states.Timers)
        {
            if (_locks.Find(accessor => accessor.Id == id) is not { } known)
                continue;
            isNew |= known.TimerState != state;
            known.TimerState = state;
        }

        if (isNew) // they are asked for each minute
            Log.Note($"Timers updated\n{DebugDumpTimers()}");
        if (states.Timers.Count > 0)
            TimersUpdated?.Invoke();
    }

    /// <summary>For whoever follows a lock of his own.</summary>
    public LockAccessor CreateAccessor(string lockId)
    {
        var accessor = new LockAccessor(lockId);
        _locks.Add(accessor);
        return accessor;
    }

    public string DebugDumpTimers() => string.Join('\n', _locks);

    protected override Task<TimersStateResponse> Ask(IBackend backend) => backend.GetTimers();

    protected override void Take(TimersStateResponse answer) => UpdateLocalTimers(answer);
}
