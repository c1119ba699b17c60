namespace FiveChairs.Game;

/// <summary>What friends may send each other.</summary>
public sealed record FriendBuffConfig
{
    /// <summary>From one to the next.</summary>
    public TimeSpan Interval { get; init; } = TimeSpan.FromHours(12);

    /// <summary>Ids of timed buffs; without any, all that content marks for friends.</summary>
    public IReadOnlyList<string> Buffs { get; init; } = [];
}
