namespace FiveChairs.Game;

// Here: what can be had only once in a while.
public sealed partial class LocalBackend
{
    public Task<TimersStateResponse> GetTimers() =>
        Answer(new TimersStateResponse { Timers = StatesOf(TimerIds.FreeGachaChest, TimerIds.DailyDungeon, TimerIds.DailyChallenge, TimerIds.BattleDiamonds) });

    private static TimeSpan IntervalOf(string timer) => timer switch
    {
        TimerIds.FreeGachaChest => Config.GachaChests.FreeRollInterval,
        TimerIds.BattleDiamonds => Config.BattleDiamonds.DiamondClaimMinimumInterval,
        TimerIds.DailyDungeon => Config.DailyDungeon.ResetInterval,
        _ => Config.DailyChallenge.AddChallengeInterval,
    };

    private Dictionary<string, TimerState> StatesOf(params string[] timers) => timers.ToDictionary(static id => id, StateOf);

    /// <summary>A clock that was ahead when the lock began has made it too long. It is kept as short as a new one from now on.</summary>
    private TimerState StateOf(string timer)
    {
        if (!state.Locks.TryGetValue(timer, out var end))
            return new();
        if (end - Now > IntervalOf(timer))
            Lock(timer);
        return new(state.Locks[timer]);
    }

    private bool IsLocked(string timer) => !StateOf(timer).IsUnlocked;

    private void Lock(string timer)
    {
        var interval = IntervalOf(timer);
        // What comes once a day ends with the day: so it doesn't get later each time.
        state.Locks[timer] = timer is TimerIds.DailyDungeon or TimerIds.DailyChallenge
            ? new((Now.Ticks / interval.Ticks * interval.Ticks) + interval.Ticks)
            : Now + interval;
    }
}
