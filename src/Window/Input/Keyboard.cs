/*
 * Turns a key code of the window library into the game's key, by one of two routes that a single
 * bit of the code decides.
 */
using FiveChairs.Stage;

namespace FiveChairs.Window;

internal static class Keyboard
{
    /// <summary>
    /// Set in codes that carry a place on the keyboard instead of a character.
    /// </summary>
    private const int WithoutLetter = 1 << 30;

    /// <summary>The key for the window library's code: that of its letter, or else its place on the keyboard.</summary>
    public static Key KeyOf(int code)
    {
        // The cast works only while the values of Key equal the library's codes; a code without a
        // member becomes None.
        if ((code & WithoutLetter) == 0)
            return Enum.IsDefined((Key)code) ? (Key)code : Key.None;
        // With the bit removed, 1073741882 leaves 58, which is F1, and 69 is F12. The sums need F1
        // to F12 and Pad1 to Pad9 to be consecutive in Key; Pad0 comes after Pad9 here, so it has
        // its own line.
        var place = code & ~WithoutLetter;
        return place switch
        {
            57 => Key.CapsLock,
            >= 58 and <= 69 => Key.F1 + (place - 58),
            71 => Key.ScrollLock,
            72 => Key.Pause,
            73 => Key.Insert,
            74 => Key.Home,
            75 => Key.PageUp,
            77 => Key.End,
            78 => Key.PageDown,
            79 => Key.Right,
            80 => Key.Left,
            81 => Key.Down,
            82 => Key.Up,
            83 => Key.NumLock,
            84 => Key.PadDivide,
            85 => Key.PadMultiply,
            86 => Key.PadMinus,
            87 => Key.PadPlus,
            88 => Key.PadEnter,
            >= 89 and <= 97 => Key.Pad1 + (place - 89),
            98 => Key.Pad0,
            99 => Key.PadPeriod,
            103 => Key.PadEquals,
            224 => Key.LeftControl,
            225 => Key.LeftShift,
            226 => Key.LeftAlt,
            227 => Key.LeftCommand,
            228 => Key.RightControl,
            229 => Key.RightShift,
            230 => Key.RightAlt,
            231 => Key.RightCommand,
            _ => Key.None,
        };
    }
}
