namespace FiveChairs.Game;

/// <summary>The locks as last heard of. What isn't known yet counts as locked.</summary>
public sealed class TimerService
{
    private readonly Dictionary<string, TimerState> _states = [];

    public event Action? TimersUpdated;

    /// <summary>None before the backend has told.</summary>
    public TimerState? this[string id] => _states.GetValueOrDefault(id);

    public bool IsUnlocked(string id) => this[id] is { IsUnlocked: true };

    public async Task Update()
    {
        var response = await BackendManager.Call(static backend => backend.GetTimers());
        if (response.IsError)
            Log.Error($"Failed to get timers. Error: {response.GetErrorReport()}");
        else
            UpdateLocalTimers(response);
    }

    /// <summary>For every answer that brings some; the others keep their states.</summary>
    public void UpdateLocalTimers(IHasTimerStates states)
    {
        if (states.Timers.Count == 0)
            return;
        foreach (var (id, state) in states.Timers)
            _states[id] = state;
        TimersUpdated?.Invoke();
    }
}
