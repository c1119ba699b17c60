namespace FiveChairs.Game;

public static partial class Helper
{
    public static string Translate(string key) => Texts.Current.Get(key);

    /// <summary>The fallback when the key has no text.</summary>
    public static string Translate(string key, string fallback) =>
        Texts.Current.Has(key) && Texts.Current.Get(key) is { Length: > 0 } text ? text : fallback;

    /// <summary>The age of a date in English words.</summary>
    public static string GetHowLongAgo(DateTime date)
    {
        var span = Clock.Current.Now - date;
        var days = (int)span.TotalDays;
        var seconds = (int)span.TotalSeconds;
        return days switch
        {
            > 30 or < 0 => "Unknown",
            1 => "yesterday",
            >= 14 => $"{(days + 6) / 7} weeks ago",
            >= 2 => $"{days} days ago",
            _ => seconds switch
            {
                < 60 => "just now",
                < 120 => "a minute ago",
                < 3600 => $"{seconds / 60} minutes ago",
                < 7200 => "an hour ago",
                _ => $"{seconds / 3600} hours ago",
            },
        };
    }
}
