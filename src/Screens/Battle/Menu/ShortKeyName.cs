/*
 * Turns a key into a label of at most four characters for the corner of a button.
 */
namespace FiveChairs.Screens;

/// <summary>What stands on a key, short enough for the corner of a button.</summary>
public static class ShortKeyName
{
    private const int Longest = 4;

    /// <summary>
    /// Digits come from the distance to zero, so Digit7 gives "7". Shift, Control and Alt are named
    /// by hand, as cutting LeftShift and LeftAlt to four letters would give "Left" for both.
    /// </summary>
    public static string Of(Key key) => key switch
    {
        Key.None => "",
        >= Key.Digit0 and <= Key.Digit9 => $"{key - Key.Digit0}",
        >= Key.Pad0 and <= Key.Pad9 => $"{key - Key.Pad0}",
        Key.Escape => "Esc",
        Key.Minus => "-",
        Key.Equals => "=",
        Key.Comma => ",",
        Key.Period => ".",
        Key.LeftShift or Key.RightShift => "Shft",
        Key.LeftControl or Key.RightControl => "Ctrl",
        Key.LeftAlt or Key.RightAlt => "Alt",
        _ => $"{key}" is { Length: > Longest } name ? name[..Longest] : $"{key}",
    };
}
