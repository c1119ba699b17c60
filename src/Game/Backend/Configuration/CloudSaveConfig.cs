namespace FiveChairs.Game;

/// <summary>How often copies of the saves are made.</summary>
public sealed record CloudSaveConfig
{
    public int SyncIntervalMinutes { get; init => field = Math.Max(1, value); } = 10;

    /// <summary>After one that failed.</summary>
    public int RetryIntervalSeconds { get; init => field = Math.Max(1, value); } = 30;
}
