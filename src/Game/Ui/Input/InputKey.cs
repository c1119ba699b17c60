namespace FiveChairs.Game;

public enum InputType
{
    Undefined = 0,
    Keyboard = 1,
    Gamepad = 2,
}

public enum InputCategory
{
    Undefined = 0,
    General = 1,
    Battle = 2,
    Controller = 3,
}

/// <summary>One binding: a key of the keyboard or a control of the pad, and the event that it gives.</summary>
public sealed class InputKey
{
    public InputKey(Key key, bool hold, InputCategory category, string evt)
    {
        (Type, Key, Hold, Category, Event) = (InputType.Keyboard, key, hold, category, evt);
    }

    public InputKey(PadControl control, bool hold, string evt)
    {
        (Type, ControllerInput, Hold, Category, Event) = (InputType.Gamepad, control, hold, InputCategory.Controller, evt);
    }

    public InputType Type { get; }

    /// <summary><see cref="Key.None"/> when nothing is bound.</summary>
    public Key Key { get; set; }

    public PadControl ControllerInput { get; set; }

    public string Event { get; }

    /// <summary>Kept with the binding for older saves.</summary>
    public bool Hold { get; }

    public InputCategory Category { get; }

    public bool IsHeld(Devices devices) => Type == InputType.Keyboard
        ? Key != Key.None && devices.Keys.IsHeld(Key)
        : ControllerInput != PadControl.None && devices.ActivePad is { } pad && pad.Controls.IsHeld(ControllerInput);

    public bool IsPressed(Devices devices) => Type == InputType.Keyboard
        ? Key != Key.None && devices.Keys.IsPressed(Key)
        : ControllerInput != PadControl.None && devices.ActivePad is { } pad && pad.Controls.IsPressed(ControllerInput);
}
