namespace FiveChairs.Game;

// Here: what can be had only once in a while.
public sealed partial class LocalBackend
{
    public Task<TimersStateResponse> GetTimers() =>
        Answer(new TimersStateResponse { Timers = StatesOf(TimerIds.FreeGachaChest, TimerIds.DailyDungeon, TimerIds.DailyChallenge, TimerIds.BattleDiamonds) });

    private static TimeSpan IntervalOf(string timer) => timer switch
    {
        TimerIds.FreeGachaChest => Config.GachaChests.FreeRollInterval,
        TimerIds.BattleDiamonds => Config.BattleDiamonds.ClaimInterval,
        TimerIds.DailyDungeon => Config.DailyDungeonInterval,
        _ => Config.DailyChallenge.AddChallengeInterval,
    };

    private Dictionary<string, TimerState> StatesOf(params string[] timers) => timers.ToDictionary(static id => id, StateOf);

    // Whoever sets the clock back doesn't wait longer than anybody else.
    private TimerState StateOf(string timer) => !state.Locks.TryGetValue(timer, out var end)
        ? new()
        : new(end - Now > IntervalOf(timer) ? Now + IntervalOf(timer) : end);

    private bool IsLocked(string timer) => !StateOf(timer).IsUnlocked;

    /// <summary>Until the interval is over.</summary>
    private void Lock(string timer) => state.Locks[timer] = Now + IntervalOf(timer);

    /// <summary>Until the next full interval, such as the next day: so it doesn't get later each time.</summary>
    private void LockUntilNext(string timer)
    {
        var interval = IntervalOf(timer).Ticks;
        state.Locks[timer] = new((Now.Ticks / interval * interval) + interval);
    }
}
