using System.Numerics;

namespace FiveChairs.Game;

public static partial class Helper
{
    // Half of the cone that counts as one direction of a stick.
    private const float DirectionDegrees = 40;

    /// <summary>Whether both point the same way, roughly. No movement matches every direction.</summary>
    public static bool AxisCompareTo(Vector2 direction, Vector2 axis)
    {
        var lengths = direction.Length() * axis.Length();
        if (lengths < 1e-15f)
            return true;
        var angle = MathF.Acos(Math.Clamp(Vector2.Dot(direction, axis) / lengths, -1, 1));
        return angle * 180 / MathF.PI < DirectionDegrees;
    }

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
