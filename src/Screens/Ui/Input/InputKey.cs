namespace FiveChairs.Screens;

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
    public bool Hold { get; private set; }

    public InputCategory Category { get; }

    /// <summary>Read as movements rather than as presses.</summary>
    public bool IsDirection => Event is InputEvents.MoveUp or InputEvents.MoveDown or InputEvents.MoveLeft
        or InputEvents.MoveRight or InputEvents.ScrollUp or InputEvents.ScrollDown or InputEvents.ScrollLeft or InputEvents.ScrollRight;

    /// <summary>The number of its key or control, whichever it has; 0 for none.</summary>
    internal int Code
    {
        get => Type == InputType.Keyboard ? (int)Key : (int)ControllerInput;
        set
        {
            if (Type == InputType.Keyboard)
                Key = (Key)value;
            else
                ControllerInput = (PadControl)value;
        }
    }

    public bool IsHeld(Devices devices) => Type == InputType.Keyboard
        ? Key != Key.None && devices.Keys.IsHeld(Key)
        : ControllerInput != PadControl.None && devices.ActivePad is { } pad && pad.Controls.IsHeld(ControllerInput);

    public bool IsPressed(Devices devices) => Type == InputType.Keyboard
        ? Key != Key.None && devices.Keys.IsPressed(Key)
        : ControllerInput != PadControl.None && devices.ActivePad is { } pad && pad.Controls.IsPressed(ControllerInput);

    internal bool IsSameEvent(InputKey other) => other.Type == Type && other.Event == Event;

    /// <summary>Two events on one key, or one event twice.</summary>
    internal bool Clashes(InputKey other) => other.Type == Type && ((Code != 0 && other.Code == Code) || other.Event == Event);

    /// <summary>Takes its key from a save, unless there is no such key.</summary>
    internal bool TryTake(SaveData.General.InputKey saved)
    {
        var isKnown = Type == InputType.Keyboard ? Enum.IsDefined((Key)saved.Key) : Enum.IsDefined((PadControl)saved.ControllerInput);
        if (isKnown)
            (Code, Hold) = (Type == InputType.Keyboard ? saved.Key : saved.ControllerInput, saved.Hold);
        return isKnown;
    }
}
