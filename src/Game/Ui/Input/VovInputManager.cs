using System.Numerics;

namespace FiveChairs.Game;

/// <summary>
/// Turns keys and pad into named events for the screen on top. Screens register while they are shown; of equal depth the
/// later one is on top. Who comes and goes within a frame counts from the next frame on.
/// </summary>
public sealed partial class VovInputManager : Component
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

    public static VovInputManager Instance => Scene.Current.Service<VovInputManager>();

    /// <summary>The player holds a gamepad: hints name its buttons.</summary>
    public static bool UsesPad => Devices.Current.Scheme == ControlScheme.Controller;

    /// <summary>A key or control is being captured for a new binding: no screen hears of it, Escape excepted.</summary>
    public bool Disabled { get; set; }

    /// <summary>The movement that is going on; zero once it is let go.</summary>
    public Vector2 LastAxisMovement => _currentMovementAxis?.LastMovement ?? default;

    public override void Wake() => Scene.Current.Provide(this);

    public override void Start() => LoadKeybinds();

    public override void Destroyed() => Scene.Current.Withdraw(this);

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

        // A text field has the keyboard for itself.
        if (devices.Writing is not null)
            return;
        if (devices.Keys.IsPressed(Key.Escape))
            Press(InputEvents.Close);
        else if (_anyKeyListeners is [.., var capturing])
            Capture(capturing, devices.Keys.WentDown);
        else if (!Disabled)
            Dispatch(devices);
    }

    /// <summary>The listener hears the player from the next frame on, while nothing lies above it.</summary>
    public static void RegisterListener(IInputListener listener)
    {
        if (Scene.Current.Find<VovInputManager>() is not { } manager)
            return;
        ControllerSelector.Instance.Close(false);
        Scene.Current.AtEndOfFrame(() => manager.Enter(listener));
    }

    public static void UnregisterListener(IInputListener listener)
    {
        if (Scene.Current.Find<VovInputManager>() is not { } manager)
            return;
        ControllerSelector.Instance.Close(false);
        Scene.Current.AtEndOfFrame(() => manager.Leave(listener));
    }

    public void SendOnControllerChange()
    {
        foreach (var listener in _keyListeners)
            listener.OnControllerChange();
    }

    /// <summary>Asks the screen on top to show its focus, at the end of this frame.</summary>
    public void SendEmptyAxisMovement() => Scene.Current.AtEndOfFrame(() =>
    {
        // Between two screens there is none: the next one shows its focus then.
        if (Top() is { } top)
            top.OnAxisMovement(InputEvents.LeftStick, default);
        else
            ControllerSelector.Instance.WaitingReset = true;
    });

    private static int DepthOf(IInputListener listener) =>
        (listener as Component)?.Object is { } thing ? (thing.Find<Panel>() ?? thing.Find<Widget>()?.Panel)?.Depth ?? 0 : 0;

    private static bool IsGone(IInputListener listener) => listener is IMortal { IsDestroyed: true };

    private void Dispatch(Devices devices)
    {
        foreach (var binding in _inputKeys)
        {
            if (!IsDirection(binding.Event) && binding.Key != Key.Escape && binding.IsPressed(devices))
                Press(binding.Event);
        }

        // Enter confirms as everywhere, unless the player gave it another meaning.
        if ((devices.Keys.IsPressed(Key.Enter) || devices.Keys.IsPressed(Key.PadEnter))
            && !_inputKeys.Exists(static b => b.Key is Key.Enter or Key.PadEnter))
            Press(InputEvents.Confirm);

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

    private static bool IsDirection(string evt) => evt is InputEvents.MoveUp or InputEvents.MoveDown or InputEvents.MoveLeft
        or InputEvents.MoveRight or InputEvents.ScrollUp or InputEvents.ScrollDown or InputEvents.ScrollLeft or InputEvents.ScrollRight;

    private static void Capture(IAnyKeyListener listener, IReadOnlyList<Key> pressed)
    {
        if (pressed.Count > 0 && listener is Component { IsActiveInScene: true })
            listener.OnAnyKeyPress(pressed[0]);
    }

    private void Press(string evt)
    {
        if (_keyListeners is [.., Component { IsActiveInScene: true } and IInputKeyListener top])
            top.OnKeyPress(evt, false);
    }

    /// <summary>The screen on top, if it takes movements.</summary>
    private IMovementAxisListener? Top() =>
        _keyListeners is [.., var top] && _axisListeners is [.., Component { IsActiveInScene: true } and IMovementAxisListener mover] && top == mover
            ? mover
            : null;

    private void Enter(IInputListener listener)
    {
        var before = Top();
        Put(_keyListeners, listener);
        Put(_axisListeners, listener);
        Put(_anyKeyListeners, listener);
        // A screen below may have shown its focus meanwhile.
        if (Top() != before)
            ControllerSelector.Instance.Close(false);
        if (listener is IMovementAxisListener)
            RestoreFocus();
    }

    private void Leave(IInputListener listener)
    {
        _keyListeners.RemoveAll(l => l == listener);
        _axisListeners.RemoveAll(l => l == listener);
        _anyKeyListeners.RemoveAll(l => l == listener);
        if (Top() is not null)
            RestoreFocus();
    }

    private void RestoreFocus()
    {
        if (!ControllerSelector.Instance.WaitingReset)
            return;
        ControllerSelector.Instance.WaitingReset = false;
        SendEmptyAxisMovement();
    }

    private static void Put<T>(List<T> listeners, IInputListener listener)
        where T : class, IInputListener
    {
        listeners.RemoveAll(l => l == listener || IsGone(l));
        if (listener is not T wanted || IsGone(listener))
            return;
        // Below the first that lies higher. Depths may have changed since the others came.
        listeners.Add(wanted);
        var sorted = listeners.OrderBy(DepthOf).ToList();
        listeners.Clear();
        listeners.AddRange(sorted);
    }
}
