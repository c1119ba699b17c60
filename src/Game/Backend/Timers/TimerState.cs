namespace FiveChairs.Game;

/// <summary>A lock on something that can be had only once in a while.</summary>
/// <param name="UnlockedUtc">When it ends; without a time there is none.</param>
public sealed record TimerState(DateTime? UnlockedUtc = null)
{
    public bool IsUnlocked => TimeRemaining == TimeSpan.Zero;

    public TimeSpan TimeRemaining => UnlockedUtc is { } end && end > Clock.Current.UtcNow ? end - Clock.Current.UtcNow : TimeSpan.Zero;
}
