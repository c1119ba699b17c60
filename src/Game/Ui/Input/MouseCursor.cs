/*
 * Sets the pointer's picture to the normal one on activation, swaps it as the left button goes
 * down or up, and sets an empty name on deactivation.
 */
namespace FiveChairs.Game;

/// <summary>The game's own mouse pointer, which gives way while the button is held.</summary>
public sealed class MouseCursor : Component
{
    private const string Normal = "cursor_icon_normal";
    private const string Pressed = "cursor_icon_pressed";

    public override void Activated() => Devices.Current.CursorPicture = Normal;

    public override void EachFrame()
    {
        var devices = Devices.Current;
        var buttons = devices.Pointer.Buttons;
        // Writes only on a frame where the button changes; IsHeld then picks the picture.
        if (buttons.IsPressed(PointerButton.Left) || buttons.IsReleased(PointerButton.Left))
            devices.CursorPicture = buttons.IsHeld(PointerButton.Left) ? Pressed : Normal;
    }

    public override void Deactivated() => Devices.Current.CursorPicture = "";
}
