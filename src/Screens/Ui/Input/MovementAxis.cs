using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A two-dimensional input: a stick of the pad, and the bindings of four directions.</summary>
internal sealed class MovementAxis(string evt, Func<Pad, Vector2> stick, string left, string up, string right, string down)
{
    // Sticks at rest don't stand still exactly.
    internal const float DeadZone = 0.3f;

    public string Event => evt;

    public Vector2 LastMovement { get; set; }

    /// <summary>Points away from the pressed direction.</summary>
    public Vector2 Read(Devices devices, List<InputKey> bindings)
    {
        if (devices.ActivePad is { } pad && stick(pad) is var tilt && tilt.Length() > DeadZone)
            return -tilt;
        return new(Held(left) - Held(right), Held(down) - Held(up));

        int Held(string direction)
        {
            foreach (var binding in bindings)
            {
                // A short tap may begin and end between two frames.
                if (binding.Event == direction && (binding.IsHeld(devices) || binding.IsPressed(devices)))
                    return 1;
            }

            return 0;
        }
    }
}
