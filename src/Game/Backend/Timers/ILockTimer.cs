namespace FiveChairs.Game;

/// <summary>What screens see of a lock.</summary>
public interface ILockTimer
{
    string Id { get; }

    /// <summary>The backend has told of it. Until then it counts as locked.</summary>
    bool HasValue { get; }

    bool IsUnlocked { get; }

    /// <summary>None while nobody knows.</summary>
    TimeSpan? TimeRemaining { get; }
}
