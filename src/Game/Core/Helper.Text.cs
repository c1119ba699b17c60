namespace FiveChairs.Game;

public static partial class Helper
{
    /// <summary>The fallback when the key has no text.</summary>
    public static string Translate(string key, string fallback) =>
        Texts.Current.Has(key) && Texts.Current.Get(key) is { Length: > 0 } text ? text : fallback;

    /// <summary>The age of a date in English words, for logs and reports, which nobody translates.</summary>
    /// <param name="date">Local time.</param>
    public static string GetHowLongAgo(DateTime date)
    {
        var span = Clock.Current.Now - date;
        return ((int)span.TotalDays, (int)span.TotalSeconds) switch
        {
            ( > 30 or < 0, _) => "Unknown",
            (1, _) => "yesterday",
            ( >= 14 and var days, _) => $"{(days + 6) / 7} weeks ago",
            ( >= 2 and var days, _) => $"{days} days ago",
            (_, < 60) => "just now",
            (_, < 120) => "a minute ago",
            (_, < 3600 and var seconds) => $"{seconds / 60} minutes ago",
            (_, < 7200) => "an hour ago",
            (_, var seconds) => $"{seconds / 3600} hours ago",
        };
    }
}
