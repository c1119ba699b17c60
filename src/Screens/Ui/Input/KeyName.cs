/*
 * Turns a key, a pad control or a whole binding into the short text that labels show. A binding
 * passes to the overload for its type. Key names that differ by country go through the current
 * texts at each call, while signs, digits and pad icons are fixed here; nothing is cached.
 */
namespace FiveChairs.Screens;

/// <summary>What stands on keys and pad buttons.</summary>
public static class KeyName
{
    /// <summary>
    /// The ranges count from their first key, so they rely on the order of the enum: Digit7 -
    /// Digit0 gives "7", and two after PadPeriod picks "*" for "Num *". Keys without an arm use
    /// their enum name both for the lookup and as the fallback, so renaming a member changes its
    /// label.
    /// </summary>
    public static string Of(Key key) => key switch
    {
        Key.None => "",
        >= Key.Digit0 and <= Key.Digit9 => $"{key - Key.Digit0}",
        >= Key.Pad0 and <= Key.Pad9 => $"Num {key - Key.Pad0}",
        >= Key.PadPeriod and <= Key.PadEquals => $"Num {"./*-+\u21B5="[key - Key.PadPeriod]}",
        Key.Quote => "'",
        Key.Comma => ",",
        Key.Minus => "-",
        Key.Period => ".",
        Key.Slash => "/",
        Key.Semicolon => ";",
        Key.Equals => "=",
        Key.LeftBracket => "[",
        Key.Backslash => "\\",
        Key.RightBracket => "]",
        Key.BackQuote => "`",
        Key.LeftShift => Printed("Shift"),
        Key.LeftControl => Printed("Ctrl"),
        Key.LeftAlt => "Alt",
        Key.RightShift => OnTheRight(Printed("Shift")),
        Key.RightControl => OnTheRight(Printed("Ctrl")),
        Key.RightAlt => "Alt Gr",
        Key.LeftCommand => "Cmd",
        Key.RightCommand => OnTheRight("Cmd"),
        _ => Printed($"{key}"),
    };

    /// <summary>The button's picture, as labels show it; sticks have none.</summary>
    public static string Of(PadControl control) => control switch
    {
        PadControl.None => "",
        PadControl.Action1 => "[icon_gamepad_a]",
        PadControl.Action2 => "[icon_gamepad_b]",
        PadControl.Action3 => "[icon_gamepad_x]",
        PadControl.Action4 => "[icon_gamepad_y]",
        PadControl.Back => "[icon_gamepad_back]",
        PadControl.Start => "[icon_gamepad_start]",
        PadControl.LeftBumper => "[icon_gamepad_lb]",
        PadControl.RightBumper => "[icon_gamepad_rb]",
        PadControl.LeftTrigger => "[icon_gamepad_lt]",
        PadControl.RightTrigger => "[icon_gamepad_rt]",
        PadControl.Up => "[icon_gamepad_dpad_u]",
        PadControl.Down => "[icon_gamepad_dpad_d]",
        PadControl.Left => "[icon_gamepad_dpad_l]",
        PadControl.Right => "[icon_gamepad_dpad_r]",
        PadControl.LeftStick => "L3",
        PadControl.RightStick => "R3",
        _ => $"{control}",
    };

    // Many keyboards have names in the language of their country.
    private static string Printed(string name) => Texts.Current.Has($"Key_{name}") ? Texts.Current.Get($"Key_{name}") : name;

    /// <summary>
    /// The name comes in already translated and goes into the text as a parameter. Unlike Printed,
    /// this has no fallback of its own.
    /// </summary>
    private static string OnTheRight(string name) => Texts.Current.Get("Key_OnTheRight", parameters: name);

    /// <summary>
    /// The type decides, not which field is filled; an unbound binding gives "" through either
    /// overload's None arm.
    /// </summary>
    public static string Of(InputKey binding) => binding.Type == InputType.Gamepad ? Of(binding.ControllerInput) : Of(binding.Key);
}
