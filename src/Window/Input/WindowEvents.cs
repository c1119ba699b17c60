/*
 * Passes SDL's events on to Devices from inside SDL's own callback, registered by the constructor
 * and taken off again by Dispose. Watch reads each field at a fixed byte offset from the event's
 * address, so the offsets must match SDL's event structs. Pointer positions go through MoveTo,
 * which turns window pixels into canvas coordinates.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using FiveChairs.Stage;

namespace FiveChairs.Window;

/// <summary>
/// Tells the game's devices what keys, mouse and fingers do, in order. MonoGame only tells what is held at the moment,
/// which misses a quick tap between two frames.
/// </summary>
internal sealed class WindowEvents : IDisposable
{
    /// <summary>
    /// SDL puts this number in place of a mouse's id when it makes a mouse event out of a touch.
    /// </summary>
    private const uint TouchMouse = uint.MaxValue;

    private readonly Devices _devices;
    private readonly Sdl.Watcher _watcher;

    public WindowEvents(Devices devices)
    {
        _devices = devices;
        _watcher = Watch; // held here, or it would be collected
        Sdl.AddEventWatch(_watcher, IntPtr.Zero);
    }

    /// <summary>The window was covered and needs its picture anew.</summary>
    public event Action? Exposed;

    private enum Kind
    {
        Window = 0x200,
        KeyDown = 0x300,
        KeyUp = 0x301,
        TextInput = 0x303,
        MouseMotion = 0x400,
        MouseDown = 0x401,
        MouseUp = 0x402,
        MouseWheel = 0x403,
    }

    /// <summary>
    /// SDL finds the watch by callback and data together, so both must be the same as when it was
    /// added.
    /// </summary>
    public void Dispose() => Sdl.RemoveEventWatch(_watcher, IntPtr.Zero);

    private int Watch(IntPtr data, IntPtr happened)
    {
        const byte exposed = 3;
        int Read(int offset) => Marshal.ReadInt32(happened, offset);
        switch ((Kind)Read(0))
        {
            case Kind.Window when Marshal.ReadByte(happened, 12) == exposed:
                Exposed?.Invoke();
                break;
            case Kind.KeyDown or Kind.KeyUp:
                if (Keyboard.KeyOf(Read(20)) is var key and not Key.None)
                    _devices.PushKey(key, (Kind)Read(0) == Kind.KeyDown);
                break;
            case Kind.TextInput:
                // The text lies inside the event itself from byte 12 on, not behind a pointer.
                _devices.Type(Marshal.PtrToStringUTF8(happened + 12) ?? "");
                break;
            case Kind.MouseMotion:
                MoveTo(Read(20), Read(24), IsTouch());
                break;
            case Kind.MouseDown or Kind.MouseUp:
                // Moves first, so that the press or release counts where it happened, not where
                // the last motion ended. Other buttons than the three in ButtonOf still move the
                // pointer.
                MoveTo(Read(20), Read(24), IsTouch());
                if (ButtonOf(Marshal.ReadByte(happened, 16)) is { } button)
                    _devices.PushPointer(button, (Kind)Read(0) == Kind.MouseDown, IsTouch());
                break;
            case Kind.MouseWheel:
                // Byte 20 holds the vertical turn; the horizontal one, at 16, is left out.
                _devices.TurnWheel(Read(20));
                break;
        }
        // SDL ignores what a watch returns.
        return 0;

        bool IsTouch() => (uint)Read(12) == TouchMouse;
    }

    private void MoveTo(int x, int y, bool touch) => _devices.MovePointer(_devices.Window.ToCanvas(new Vector2(x, y)), touch);

    private static PointerButton? ButtonOf(byte number) => number switch
    {
        1 => PointerButton.Left,
        2 => PointerButton.Middle,
        3 => PointerButton.Right,
        _ => null,
    };
}
