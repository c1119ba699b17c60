namespace FiveChairs.Game;

/// <summary>What the player is told while the game isn't looked at.</summary>
public sealed record NotificationConfig
{
    public bool ShowGetBackNotifications { get; init; }

    /// <summary>After the player last looked.</summary>
    public TimeSpan FirstGetBackNotification { get; init; } = TimeSpan.FromDays(3);

    public TimeSpan SecondGetBackNotification { get; init; } = TimeSpan.FromDays(7);

    /// <summary>Once there is a chest for nothing.</summary>
    public bool ShowFreeGachaNotifications { get; init; }

    public bool ShowDailyDungeonNotifications { get; init; }
}
