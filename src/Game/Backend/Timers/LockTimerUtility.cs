namespace FiveChairs.Game;

/// <summary>Tells how much time is left.</summary>
public static class LockTimerUtility
{
    /// <summary>"2 h 5 min", or "5 min". As long as anything is left, it is a minute.</summary>
    public static string TimeRemainingSmartString(TimeSpan span) => span.Hours >= 1
        ? Texts.Current.Get("Timer_Full", Texts.DefaultSheet, span.Hours, span.Minutes)
        : Texts.Current.Get("Timer_MinutesOnly", Texts.DefaultSheet, Math.Max(span.Minutes, span > TimeSpan.Zero ? 1 : 0));
}
