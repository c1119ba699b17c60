namespace FiveChairs.Game;

public sealed record TimersStateResponse : FunctionResponse, IHasTimerStates
{
    public Dictionary<string, TimerState> Timers { get; init; } = [];
}

/// <summary>Diamonds for a deed, and perhaps the time of the next one.</summary>
public sealed record DiamondsResponse : FunctionResponse, IHasTimerStates
{
    public VirtualCurrencyReport? CurrencyReport { get; init; }

    public Dictionary<string, TimerState> Timers { get; init; } = [];
}

public sealed record ClaimAchievementsResponse : FunctionResponse
{
    /// <summary>What each of them was worth.</summary>
    public Dictionary<AchievementID, int> ClaimedRewards { get; init; } = [];
}

public sealed record GetDailyChallengesResponse : FunctionResponse, IHasTimerStates
{
    /// <summary>How many new ones the player may take now.</summary>
    public int AddChallenges { get; init; }

    public Dictionary<string, TimerState> Timers { get; init; } = [];
}
