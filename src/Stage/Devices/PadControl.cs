namespace FiveChairs.Stage;

/// <summary>A button of a gamepad. Saves hold these numbers: they never change.</summary>
public enum PadControl
{
    None = 0,
    LeftStick = 5,
    RightStick = 10,
    Up = 11,
    Down = 12,
    Left = 13,
    Right = 14,
    LeftTrigger = 15,
    RightTrigger = 16,
    LeftBumper = 17,
    RightBumper = 18,

    /// <summary>The lower one of the four: A.</summary>
    Action1 = 19,

    /// <summary>The right one: B.</summary>
    Action2 = 20,

    /// <summary>The left one: X.</summary>
    Action3 = 21,

    /// <summary>The upper one: Y.</summary>
    Action4 = 22,
    Back = 100,
    Start = 101,
}
