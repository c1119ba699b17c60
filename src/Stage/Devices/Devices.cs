using System.Numerics;

namespace FiveChairs.Stage;

public enum ControlScheme
{
    Mouse = 0,
    Touch = 1,
    Controller = 2,
}

/// <summary>
/// Keyboard, mouse, fingers, gamepads and the window. The program (or a test) tells what happened, in order;
/// the next frame begins with it.
/// </summary>
public sealed partial class Devices
{
    private const float ReactionSeconds = 0.3f;

    private readonly Queue<Action> _queuedEvents = [];
    private readonly List<Pad> _pads = [];
    private object? _tapped; // a key, or the place of a click
    private double _tappedSince; // without anything else in between

    private Devices(Scene scene)
    {
        Pointer = new Pointer();
        scene.ReadDevices += Read;
    }

    public static Devices Current => Scene.Current.Find<Devices>() ?? Scene.Current.Provide(new Devices(Scene.Current));

    public WindowState Window { get; } = new();

    public Pointer Pointer { get; }

    public Switches<Key> Keys { get; } = new();

    /// <summary>What was typed since the last frame, as text.</summary>
    public string Typed { get; private set; } = "";

    /// <summary>The one used last.</summary>
    public Pad? ActivePad { get; private set; }

    /// <summary>What the player used last.</summary>
    public ControlScheme Scheme { get; private set; }

    public IClipboard Clipboard { get; set; } = new OwnClipboard();

    /// <summary>The picture that the mouse pointer should have; empty for the system's arrow.</summary>
    public string CursorPicture { get; set; } = "";

    public bool IsCursorVisible { get; set; } = true;

    /// <summary>The one switch for mouse, touch, keys and pads. While off, nothing reaches the game; what was held counts as released.</summary>
    public bool IsEnabled
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (!value)
                ReleaseAll();
        }
    }

    = true;

    /// <summary>When what is in sight came up, in real time. A double click on what led there does nothing to it.</summary>
    public double SeenSince { get; set; } = double.NegativeInfinity;

    /// <summary>A key, a button or a finger went down in this frame.</summary>
    public bool AnythingPressed =>
        Keys.WentDown.Count > 0 || Pointer.Buttons.WentDown.Count > 0 || ActivePad is { Controls.WentDown.Count: > 0 };

    /// <summary>The field that takes the typed text.</summary>
    public TextInput? Writing { get; internal set; }

    /// <summary>This frame's keys belong to a text field, not to the game: also the Escape or Enter that leaves it.</summary>
    public bool IsWriting { get; private set; }

    public void PushKey(Key key, bool down) => QueueEvent(() =>
    {
        if (!Keys.Set(key, down) || !down)
            return;
        Pointer.PutAside();
        Tap(key);
    });

    public void Type(string text) => QueueEvent(() => Typed += text);

    public void PushPad(int pad, PadControl control, bool down) => QueueEvent(() =>
    {
        if (!PadOf(pad).Controls.Set(control, down) || !down)
            return;
        Use(PadOf(pad));
        Tap(control);
    });

    public void MoveSticks(int pad, Vector2 left, Vector2 right) => QueueEvent(() =>
    {
        var used = PadOf(pad);
        if (used.LeftStick == left && used.RightStick == right)
            return;
        var isNew = used.LeftStick == default && used.RightStick == default;
        (used.LeftStick, used.RightStick) = (left, right);
        if (left == default && right == default)
            return;
        Use(used);
        if (isNew)
            Tap(PadControl.LeftStick); // as the cross does
    });

    public void UnplugPad(int pad) => _queuedEvents.Enqueue(() =>
    {
        if (_pads.RemoveAll(p => p.Number == pad) > 0 && ActivePad?.Number == pad)
            ActivePad = _pads.FirstOrDefault();
    });

    /// <summary>To a point of the canvas; see <see cref="WindowState.ToCanvas"/>.</summary>
    public void MovePointer(Vector2 point, bool touch = false) => QueueEvent(() =>
    {
        if (Pointer.Move(point))
            Scheme = touch ? ControlScheme.Touch : ControlScheme.Mouse;
    });

    public void PushPointer(PointerButton button, bool down, bool touch = false) => QueueEvent(() =>
    {
        Scheme = touch ? ControlScheme.Touch : ControlScheme.Mouse;
        Pointer.Push(button, down);
    });

    /// <summary>In notches, away from the player being positive.</summary>
    public void TurnWheel(float notches) => QueueEvent(() => Pointer.Turn(notches));

    /// <summary>
    /// Whether the last press can't be meant for what it would do: the same key or click led there, or read on, and nobody has seen it
    /// yet. Whoever does something else in between knows what he does.
    /// </summary>
    /// <param name="shownSince">When that came up, in real time; as a rule with all that is in sight.</param>
    /// <param name="seconds">That it takes to see it.</param>
    public bool IsBlindTap(double shownSince = double.NegativeInfinity, float seconds = ReactionSeconds)
    {
        var (now, since) = (Scene.Current.Clock.Real, Math.Max(SeenSince, shownSince));
        return _tappedSince < now && _tappedSince <= since && now - since < seconds;
    }

    /// <summary>Everything counts as released, as when the window loses the focus.</summary>
    public void ReleaseAll()
    {
        Keys.ReleaseAll();
        Typed = "";
        foreach (var pad in _pads)
        {
            pad.Controls.ReleaseAll();
            (pad.LeftStick, pad.RightStick) = (default, default);
        }
        Pointer.Cancel();
    }

    // While the switch is off, events are dropped when they are read, so that a press and its release share one fate.
    private void QueueEvent(Action change) => _queuedEvents.Enqueue(() =>
    {
        if (IsEnabled)
            change();
    });

    // Of two clicks that came while a frame took long, the second is meant for what the first has just left.
    internal bool IsBlindClick(Vector2 place)
    {
        Tap(place);
        return SeenSince == Scene.Current.Clock.Real || IsBlindTap();
    }

    private void Tap(object what)
    {
        if (!what.Equals(_tapped))
            (_tapped, _tappedSince) = (what, Scene.Current.Clock.Real);
    }

    private void Read()
    {
        Keys.NextFrame();
        Typed = "";
        foreach (var pad in _pads)
            pad.Controls.NextFrame();
        Pointer.NextFrame();
        IsWriting = Writing is { IsActiveInScene: true };
        for (var left = _queuedEvents.Count; left > 0; left--)
            _queuedEvents.Dequeue()();
        if (IsEnabled)
            Pointer.Frame();
    }

    private Pad PadOf(int number)
    {
        var pad = _pads.Find(p => p.Number == number);
        if (pad is null)
            _pads.Add(pad = new Pad(number));
        return pad;
    }

    private void Use(Pad pad)
    {
        ActivePad = pad;
        Pointer.PutAside();
        Scheme = ControlScheme.Controller;
    }
}
