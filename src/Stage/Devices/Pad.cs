using System.Numerics;

namespace FiveChairs.Stage;

/// <summary>A gamepad: its buttons and two sticks, up and right being positive.</summary>
public sealed class Pad(int number)
{
    public int Number => number;

    public Switches<PadControl> Controls { get; } = new();

    public Vector2 LeftStick { get; internal set; }

    public Vector2 RightStick { get; internal set; }
}
