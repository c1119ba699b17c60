namespace FiveChairs.Game;

/// <summary>One lock by its name, in the state last heard of.</summary>
public sealed class LockAccessor(string id) : ILockTimer
{
    public string Id => id;

    public TimerState? TimerState { get; set; }

    public bool HasValue => TimerState is not null;

    public bool IsUnlocked => TimerState is { IsUnlocked: true };

    public TimeSpan? TimeRemaining => TimerState?.TimeRemaining;

    public override string ToString() => $"{{Id = {Id}, HasValue = {HasValue}, IsUnlocked = {IsUnlocked}, TimeRemaining = {TimeRemaining}}}";
}
