/*
 * Polls the pads and passes on only differences from the state kept at the previous Read. Buttons
 * and triggers go through Push, which reports a change of up or down; the sticks go along whenever
 * anything on the pad has changed.
 */
using System.Numerics;
using FiveChairs.Stage;
using Microsoft.Xna.Framework.Input;

namespace FiveChairs.Window;

/// <summary>Tells the game's devices what changed on the gamepads.</summary>
internal sealed class Gamepads(Devices devices)
{
    private const int Most = 4;
    private const float TriggerPoint = 0.5f;

    private static readonly (Buttons Button, PadControl Control)[] Names =
    [
        (Buttons.A, PadControl.Action1), (Buttons.B, PadControl.Action2), (Buttons.X, PadControl.Action3), (Buttons.Y, PadControl.Action4),
        (Buttons.DPadUp, PadControl.Up), (Buttons.DPadDown, PadControl.Down), (Buttons.DPadLeft, PadControl.Left), (Buttons.DPadRight, PadControl.Right),
        (Buttons.LeftShoulder, PadControl.LeftBumper), (Buttons.RightShoulder, PadControl.RightBumper),
        (Buttons.LeftStick, PadControl.LeftStick), (Buttons.RightStick, PadControl.RightStick),
        (Buttons.Back, PadControl.Back), (Buttons.Start, PadControl.Start),
    ];

    private readonly GamePadState[] _last = new GamePadState[Most];

    /// <summary>
    /// Answers from the last Read, so it is false until Read has run once.
    /// </summary>
    public bool HasAny => Array.Exists(_last, static pad => pad.IsConnected);

    public void Read()
    {
        for (var pad = 0; pad < Most; pad++)
        {
            var (before, now) = (_last[pad], GamePad.GetState(pad));
            // Kept before any of the early exits, so that an unplugged pad is reported once and
            // not at each Read.
            _last[pad] = now;
            if (now == before)
                continue;
            if (!now.IsConnected)
            {
                devices.UnplugPad(pad);
                continue;
            }
            // A pad just plugged in is compared with an empty state, so a button already held
            // counts as pressed now.
            foreach (var (button, control) in Names)
                Push(pad, control, before.IsButtonDown(button), now.IsButtonDown(button));
            // Triggers give a range, not a button; exactly 0.5 still counts as released.
            Push(pad, PadControl.LeftTrigger, before.Triggers.Left > TriggerPoint, now.Triggers.Left > TriggerPoint);
            Push(pad, PadControl.RightTrigger, before.Triggers.Right > TriggerPoint, now.Triggers.Right > TriggerPoint);
            devices.MoveSticks(pad, ToStage(now.ThumbSticks.Left), ToStage(now.ThumbSticks.Right));
        }
    }

    private void Push(int pad, PadControl control, bool before, bool now)
    {
        if (before != now)
            devices.PushPad(pad, control, now);
    }

    private static Vector2 ToStage(Microsoft.Xna.Framework.Vector2 stick) => new(stick.X, stick.Y);
}
