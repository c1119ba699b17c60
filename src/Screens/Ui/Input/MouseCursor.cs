using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The game's own mouse pointer, with another look while the button is held. Whoever plays with keys or a pad doesn't see it.</summary>
public sealed class MouseCursor : Component
{
    private const string Normal = "cursor_icon_normal";
    private const string Pressed = "cursor_icon_pressed";
    private const float RestSeconds = 0.25f;
    private const int KeysOfSomebodyWithoutMouse = 3;

    private static readonly Vector2 Size = new(15, 20); // its tip is the upper left corner

    private double _lastUse;
    private bool _isInTheWay;
    private int _keysSince;

    /// <summary>Something here is to be read now: a pointer that rests on it gives way until it is gone, or the mouse moves.</summary>
    public void KeepOff(Rect place)
    {
        var tip = Devices.Current.Pointer.Position;
        _isInTheWay |= place.Overlaps(new(tip.X, tip.Y - Size.Y, Size.X, Size.Y));
    }

    public override void Wake() => Scene.Current.Provide(this);

    public override void Destroyed() => Scene.Current.Withdraw(this);

    public override void Activated() => Devices.Current.CursorPicture = Normal;

    public override void EachFrame()
    {
        var devices = Devices.Current;
        var buttons = devices.Pointer.Buttons;
        if (devices.Pointer.HasMoved || buttons.IsPressed(PointerButton.Left))
            (_lastUse, _keysSince) = (Clock.Current.Real, 0);
        else
            _keysSince += devices.Keys.WentDown.Count + (devices.ActivePad?.Controls.WentDown.Count ?? 0);
        devices.IsCursorVisible = (!_isInTheWay && _keysSince < KeysOfSomebodyWithoutMouse) || Clock.Current.Real - _lastUse < RestSeconds;
        _isInTheWay = false;
        if (buttons.IsPressed(PointerButton.Left) || buttons.IsReleased(PointerButton.Left))
            devices.CursorPicture = buttons.IsHeld(PointerButton.Left) ? Pressed : Normal;
    }

    public override void Deactivated() => (Devices.Current.CursorPicture, Devices.Current.IsCursorVisible) = ("", true);
}
