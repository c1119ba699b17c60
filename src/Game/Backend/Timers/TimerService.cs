namespace FiveChairs.Game;

/// <summary>The locks as last heard of. What isn't known yet counts as locked.</summary>
public sealed class TimerService : DataService<TimersStateResponse>
{
    private readonly Dictionary<string, TimerState> _states = [];

    public event Action? TimersUpdated;

    /// <summary>None before the backend has told.</summary>
    public TimerState? this[string id] => _states.GetValueOrDefault(id);

    public bool IsUnlocked(string id) => this[id] is { IsUnlocked: true };

    /// <summary>For every answer that brings some; the others keep their states.</summary>
    public void UpdateLocalTimers(IHasTimerStates states)
    {
        if (states.Timers.Count == 0)
            return;
        foreach (var (id, state) in states.Timers)
            _states[id] = state;
        TimersUpdated?.Invoke();
    }

    protected override Task<TimersStateResponse> Ask(IBackend backend) => backend.GetTimers();

    protected override void Take(TimersStateResponse answer) => UpdateLocalTimers(answer);
}
