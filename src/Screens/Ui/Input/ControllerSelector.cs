namespace FiveChairs.Screens;

/// <summary>
/// The focus of keyboard and pad over the buttons of the screen on top. A screen sets it up when a movement reaches it;
/// whoever comes or goes on top, and the mouse, take it down.
/// </summary>
public sealed partial class ControllerSelector : Component
{
    private const float RestSeconds = 0.3f;
    private const float ReactionSeconds = 0.25f;

    private List<SimpleButton> _buttons = [];
    private SimpleButton? _seenLast;
    private double _lastMovement = double.NegativeInfinity;
    private bool _firstMove;
    private bool _isHidden; // from whoever has a hand on the mouse
    private double _shownSince = double.NegativeInfinity;

    public static ControllerSelector Instance => Scene.Current.Service<ControllerSelector>();

    /// <summary>The focus stands on a button.</summary>
    public bool Initialized { get; private set; }

    /// <summary>Whoever has a hand on the mouse sees no focus.</summary>
    public bool IsSeen => Initialized && !_isHidden;

    /// <summary>It has only now come into sight, so no press can mean it yet.</summary>
    public bool HasJustAppeared => Initialized && Scene.Current.Clock.Real - _shownSince < ReactionSeconds;

    /// <summary>-1 for none.</summary>
    public int CurrentIndex { get; private set; } = -1;

    /// <summary>What it moves over.</summary>
    public IReadOnlyList<SimpleButton> Buttons => _buttons;

    public SimpleButton? CurrentSelection => CurrentIndex >= 0 && CurrentIndex < _buttons.Count ? _buttons[CurrentIndex] : null;

    /// <summary>What the pointer took the focus from, as long as the pointer itself means nothing else.</summary>
    public SimpleButton? SeenLast => ButtonAt(Devices.Current.Pointer.Hovered) is null ? _seenLast : null;

    /// <summary>It was taken down because screens changed; the screen on top is to set it up again.</summary>
    public bool WaitingReset { get; set; } = true;

    /// <summary>Least seconds between two moves while a direction is held.</summary>
    public float MoveInterval { get; set; } = 0.25f;

    /// <summary>How far beside the straight way a button may lie, in sizes of the focused one.</summary>
    public float AcquisitionStrength { get; set; } = 1;

    public bool PlaySound { get; set; } = true;

    /// <summary>Clicks a button though it can't be touched.</summary>
    public bool IgnoreColliderCheck { get; set; }

    /// <summary>Focus only shows itself, rather than clicking what it reaches.</summary>
    public bool UseHighlight => UseSelector || HoverOnSelect || CurrentSelection is { HoverAsClick: true };

    private bool UseSelector { get; set; }

    private bool HoverOnSelect { get; set; }

    public override void Wake() => Scene.Current.Provide(this);

    public override void Destroyed() => Scene.Current.Withdraw(this);

    public override void EachFrame()
    {
        var pointer = Devices.Current.Pointer;
        var isPressed = pointer.Buttons.IsPressed(PointerButton.Left);
        if (_isHidden && pointer.IsAside)
        {
            (_isHidden, _shownSince) = (false, Scene.Current.Clock.Real);
            if (CurrentSelection is { } found && found.IsAlive())
                found.ControllerHighlight(true);
        }

        if (Initialized && (pointer.HasMoved || isPressed))
        {
            var seen = _isHidden ? null : CurrentSelection;
            Close(exit: true);
            _seenLast = seen;
        }

        if (isPressed && ButtonAt(pointer.Pressed) is not null)
            _seenLast = null; // the player goes on from there
    }

    /// <summary>Sets the focus up over these buttons.</summary>
    /// <param name="useSelector">Goes away once a button was pressed.</param>
    /// <param name="hoverOnSelect">Highlights the focused button.</param>
    public void Init(bool useSelector, bool hoverOnSelect, int startIndex, IReadOnlyList<SimpleButton> buttons)
    {
        // A direction still held from the screen before must not run on here.
        if (!Initialized && InputManager.Instance.LastAxisMovement != default && Scene.Current.Clock.Real - _lastMovement < RestSeconds)
            return;
        Initialized = true;
        if (buttons.Count == 0)
            return;
        Devices.Current.Pointer.GiveWay();
        WaitingReset = false;
        _seenLast = null;
        _buttons = [.. buttons];
        (UseSelector, HoverOnSelect) = (useSelector, hoverOnSelect);
        _firstMove = true;
        MoveSelector(Math.Clamp(startIndex, 0, buttons.Count - 1), true);
        PlaySound = true;
        IgnoreColliderCheck = false;
        AcquisitionStrength = 1;
        MoveInterval = 0.25f;
    }

    private static SimpleButton? ButtonAt(HitBox? box) => box.IsAlive() ? box.Object.FindAbove<SimpleButton>() : null;
}
