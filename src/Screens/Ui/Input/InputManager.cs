using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// Turns keys and pad into named events for the screen on top. Screens register while they are shown; of equal depth the
/// later one is on top. Who comes and goes within a frame counts from the next frame on.
/// </summary>
public sealed partial class InputManager : Component
{
    private readonly List<IInputKeyListener> _keyListeners = [];
    private readonly List<IMovementAxisListener> _axisListeners = [];
    private readonly List<IAnyKeyListener> _anyKeyListeners = [];
    private readonly MovementAxis[] _movementAxises =
    [
        new(InputEvents.LeftStick, static p => p.LeftStick, InputEvents.MoveLeft, InputEvents.MoveUp, InputEvents.MoveRight, InputEvents.MoveDown),
        new(InputEvents.RightStick, static p => p.RightStick, InputEvents.ScrollLeft, InputEvents.ScrollUp, InputEvents.ScrollRight, InputEvents.ScrollDown),
    ];

    private MovementAxis? _currentMovementAxis;
    private ControlScheme _scheme;

    public static InputManager Instance => Scene.Current.Service<InputManager>();

    /// <summary>The player holds a gamepad: hints name its buttons.</summary>
    public static bool UsesPad => Devices.Current.Scheme == ControlScheme.Controller;

    /// <summary>A key or control is being captured for a new binding: no screen hears of it, Escape excepted.</summary>
    public bool Disabled { get; set; }

    /// <summary>The last thing that was dragged.</summary>
    public DraggableItem? Held { get; set; }

    /// <summary>The movement that is going on; zero once it is let go.</summary>
    public Vector2 LastAxisMovement => _currentMovementAxis?.LastMovement ?? default;

    public override void Wake()
    {
        Scene.Current.Provide(this);
        SaveManager.Current?.SavesReplaced += LoadKeybinds;
    }

    public override void Start() => LoadKeybinds();

    public override void Destroyed()
    {
        SaveManager.Current?.SavesReplaced -= LoadKeybinds;
        Scene.Current.Withdraw(this);
    }

    public override void EachFrame()
    {
        var devices = Devices.Current;
        if (devices.Scheme != _scheme)
        {
            var hadPad = _scheme == ControlScheme.Controller;
            _scheme = devices.Scheme;
            if (hadPad || _scheme == ControlScheme.Controller)
                SendOnControllerChange();
        }

        if (WantsOtherWindow(devices.Keys))
        {
            SystemScreen.ToggleFullScreen();
            return;
        }

        // A text field has the keyboard for itself, and whoever drags a thing has no hand for keys.
        if (devices.Writing is { } field)
        {
            if (IsPadUsed(devices))
                field.StopWriting(); // it can't write, and must get on
            return;
        }

        if (Held is { IsDragging: true, IsActiveInScene: true })
            return;
        if (devices.Keys.IsPressed(Key.Escape))
            Press(InputEvents.Close);
        else if (_anyKeyListeners is [.., var capturing])
            Capture(capturing, devices.Keys.WentDown);
        else if (!Disabled)
            Dispatch(devices);
    }

    private static bool IsPadUsed(Devices devices) =>
        devices.ActivePad is { } pad && (pad.Controls.WentDown.Count > 0 || pad.LeftStick.Length() > MovementAxis.DeadZone);

    // The two ways to a full screen that everybody tries first.
    private bool WantsOtherWindow(Switches<Key> keys) =>
        (keys.IsPressed(Key.F11) && _anyKeyListeners.Count == 0 && !IsBound(Key.F11)) || (keys.IsPressed(Key.Enter) && keys.IsHeld(Key.LeftAlt));

    private void Dispatch(Devices devices)
    {
        foreach (var binding in _inputKeys)
        {
            if (!binding.IsDirection && binding.Key != Key.Escape && binding.IsPressed(devices))
                Press(binding.Event);
        }

        // Enter confirms as everywhere, unless the player gave it another meaning.
        if ((devices.Keys.IsPressed(Key.Enter) || devices.Keys.IsPressed(Key.PadEnter))
            && !_inputKeys.Exists(static b => b.Key is Key.Enter or Key.PadEnter))
            Press(InputEvents.Confirm);
        PressUnlessBound(Key.PageUp, InputEvents.TabLeft);
        PressUnlessBound(Key.PageDown, InputEvents.TabRight);
        PressUnlessBound(Key.Home, InputEvents.ListStart);
        PressUnlessBound(Key.End, InputEvents.ListEnd);

        foreach (var axis in _movementAxises)
        {
            var movement = axis.Read(devices, _inputKeys);
            if (movement != default)
            {
                _currentMovementAxis = axis;
                Top()?.OnAxisMovement(axis.Event, movement);
            }

            axis.LastMovement = movement;
        }
    }

    // What these keys do everywhere, as long as the player gave them no other meaning.
    private void PressUnlessBound(Key key, string evt)
    {
        if (Devices.Current.Keys.IsPressed(key) && !IsBound(key))
            Press(evt);
    }

    // Apart, so that a frame without a key allocates nothing.
    private bool IsBound(Key key) => _inputKeys.Exists(binding => binding.Key == key);

    private static void Capture(IAnyKeyListener listener, IReadOnlyList<Key> pressed)
    {
        if (pressed.Count > 0 && listener is Component { IsActiveInScene: true })
            listener.OnAnyKeyPress(pressed[0]);
    }

    private void Press(string evt)
    {
        if (evt == InputEvents.Confirm && Devices.Current.IsBlindTap())
            return;
        if (ScreenHelper.Current is { HasJustChanged: true })
            return;
        if (evt == InputEvents.Setting)
            StatusBar.Instance?.PressSettings(); // whatever screen is on top
        else if (_keyListeners is [.., Component { IsActiveInScene: true } and IInputKeyListener top])
            top.OnKeyPress(evt, false);
    }
}
