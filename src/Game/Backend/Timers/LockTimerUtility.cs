namespace FiveChairs.Game;

/// <summary>Tells how much time is left.</summary>
public static class LockTimerUtility
{
    private const string Unknown = "?";

    /// <summary>"2 h 5 min", or "5 min"; two days are 48 h. As long as anything is left, it is a minute.</summary>
    public static string TimeRemainingSmartString(TimeSpan? left) => left is { TotalHours: >= 1 } ? TimeRemainingFullString(left) : Minutes(left);

    /// <summary>"2 h 5 min", or "0 h 5 min".</summary>
    public static string TimeRemainingFullString(TimeSpan? left) =>
        left is { } span ? Texts.Current.Get("Timer_Full", Texts.DefaultSheet, (int)span.TotalHours, MinutesOf(span)) : Unknown;

    /// <summary>"2 h", or "5 min".</summary>
    public static string TimeRemainingShortString(TimeSpan? left) =>
        left is { TotalHours: >= 1 } span ? Texts.Current.Get("Timer_HoursOnly", Texts.DefaultSheet, (int)span.TotalHours) : Minutes(left);

    private static string Minutes(TimeSpan? left) => left is { } span ? Texts.Current.Get("Timer_MinutesOnly", Texts.DefaultSheet, MinutesOf(span)) : Unknown;

    private static int MinutesOf(TimeSpan span) => Math.Max(span.Minutes, span > TimeSpan.Zero && span.TotalHours < 1 ? 1 : 0);
}
