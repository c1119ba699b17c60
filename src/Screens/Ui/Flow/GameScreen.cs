using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// What all screens do alike: they listen while they are shown, directions move the focus over their buttons, confirm
/// presses the focused one, and Escape goes one step back.
/// </summary>
public abstract class GameScreen : Component, IFullInputListener
{
    private const float HeldNotches = 0.22f; // in each frame
    private const float PageShare = 0.9f; // the last line stays in sight
    private const float ReactionSeconds = 0.25f;

    // What led to another screen: whoever comes back finds the focus there.
    private SimpleButton? _left;

    // The same for whoever looked up at the status bar: nothing has happened here meanwhile.
    private SimpleButton? _belowBar;

    /// <summary>When it came up, by the clock on the wall.</summary>
    protected double Opened { get; set; }

    /// <summary>It has come up just now, maybe by itself, while the player was busy below.</summary>
    protected bool IsUnread => Clock.Current.Real - Opened < ReactionSeconds;

    /// <summary>It is shown again after a screen that was opened from it.</summary>
    protected virtual bool IsReturnedTo => ScreenHelper.Current is { IsReturning: true };

    /// <summary>Whether the focus comes back to the button that led away, or to <see cref="FirstFocus"/>.</summary>
    protected virtual bool KeepsPlace(SimpleButton left) => true;

    public override void Activated()
    {
        Opened = Clock.Current.Real;
        if (!IsReturnedTo)
            _left = _belowBar = null;
        InputManager.RegisterListener(this);
        OnControllerChange();
    }

    public override void Deactivated() => InputManager.UnregisterListener(this);

    public virtual void Close() => GoBack();

    /// <summary>From this screen, also when something lies above it by now.</summary>
    protected void GoBack() => ScreenHelper.Instance.Leave(Object);

    public virtual void OnKeyPress(string evt, bool pressed)
    {
        var (selector, focused) = (ControllerSelector.Instance, ControllerSelector.Instance.CurrentSelection);
        if (PerformKey(evt))
            MediaLibrary.PlayTapSound();
        // Nobody is left on what has turned grey, or is empty now.
        if (focused is not null && focused == selector.CurrentSelection && focused != WayOut && !FocusButtons().Contains(focused))
            selector.Reset();
    }

    public virtual void OnControllerChange()
    {
    }

    public virtual void OnAxisMovement(string evt, Vector2 movement)
    {
        // A pad's second stick scrolls, and so do the arrows where a list is only to be read. Elsewhere they move the focus.
        if (evt == InputEvents.RightStick && (InputManager.UsesPad || IsOnlyRead) && Scroll(movement))
            return;
        var selector = ControllerSelector.Instance;
        if (!selector.Initialized)
        {
            var (buttons, first) = (FocusButtons(), FirstFocus);
            var seen = selector.SeenLast;
            if (_belowBar is { } below && buttons.ToList().IndexOf(below) is >= 0 and var place)
                first = place;
            else if (first < 0 && WayOut is { } cross)
                (buttons, first) = ([.. buttons, cross], buttons.Count);
            else if ((seen ?? _left) is { } button && KeepsPlace(button) && buttons.ToList().IndexOf(button) is >= 0 and var left)
                first = left;
            selector.Init(useSelector: false, hoverOnSelect: true, first, buttons);
            if (selector.Initialized)
                _left = _belowBar = null;
            if (seen is not null && selector.CurrentSelection == seen)
                selector.GoOn();
        }
        else
        {
            selector.Renew(FocusButtons()); // a long list brings its rows only as it is scrolled
        }

        selector.Move(movement);
        if (movement != default && selector.CurrentSelection is { Collider: { } focused } current)
            ListOf(current)?.Reveal(focused);
    }

    /// <summary>Does what a key means on this screen; tells whether it sounds like a tap.</summary>
    protected virtual bool PerformKey(string evt)
    {
        switch (evt)
        {
            case InputEvents.Confirm:
                PressFocused();
                return true;
            case InputEvents.Close:
                Close();
                return true;
            case InputEvents.Menu:
                var focused = ControllerSelector.Instance.CurrentSelection;
                StatusBar.Instance?.RegisterListener();
                _belowBar = StatusBar.Instance is { ListenerRegistered: true } ? focused : null;
                return true;
            case InputEvents.TabLeft or InputEvents.TabRight when IsOnlyRead && List is { CanMove: true, MovesY: true } list:
                list.SpringTo(-list.Goal + new Vector2(0, list.ViewSize.Y * (evt == InputEvents.TabLeft ? PageShare : -PageShare)));
                return true;
            default:
                return false;
        }
    }

    /// <summary>Which of <see cref="FocusButtons"/> has the focus at first: what leads on. Where nothing does, -1 means the way out.</summary>
    protected virtual int FirstFocus => 0;

    /// <summary>The cross at the corner.</summary>
    public virtual SimpleButton? WayOut => Object.AllBelow<CloseButton>(hiddenToo: false).FirstOrDefault();

    /// <summary>All but the cross at the corner, for which there is Escape. Nobody begins at the window's form.</summary>
    protected virtual IReadOnlyList<SimpleButton> FocusButtons() =>
    [
        .. Object.AllBelow<SimpleButton>(hiddenToo: false).Where(static b => b is { IsEnabled: true } and not CloseButton)
            .OrderBy(static b => b is FormButton),
    ];

    private bool Scroll(Vector2 movement)
    {
        // Across the list the arrows lead to the buttons beside it.
        if (List is not { CanMove: true } view || (movement.Y == 0 && !view.MovesX))
            return false;
        if (InputManager.UsesPad)
        {
            Helper.ControllerScroll(view, movement.X, movement.Y);
            return true;
        }

        // A tap is a notch of the wheel; who holds the key goes on evenly.
        var isTap = InputManager.Instance.LastAxisMovement == default;
        view.Turn((view.MovesY ? -movement.Y : movement.X) * (isTap ? 1 : HeldNotches));
        return true;
    }

    private ScrollView? List => Object.FindBelow<ScrollView>(hiddenToo: false);

    // Nothing in it can be pressed.
    private bool IsOnlyRead => !FocusButtons().Any(static button => ListOf(button) is not null);

    private static ScrollView? ListOf(SimpleButton button) => button.IsAlive() ? button.Object.FindAbove<ScrollView>() : null;

    // A lone target belongs to the table, not to a screen: it is shown before it is hit.
    private bool HasOneButton =>
        WayOut is null && ControllerSelector.Instance.Buttons is [var only] && only.Object.FindAbove<GameScreen>() == this;

    protected void PressFocused()
    {
        // Without a focus the key shows it first, so that nobody presses what he can't see. After a stray click he has just seen it,
        // and a window's only button leaves nothing to mistake.
        var selector = ControllerSelector.Instance;
        if (!selector.Initialized)
        {
            var seen = selector.SeenLast;
            OnAxisMovement(InputEvents.LeftStick, default);
            var isSure = (HasOneButton && !IsUnread) || (seen is not null && selector.CurrentSelection == seen);
            if (!isSure)
                return;
        }

        var (pressed, state) = (selector.CurrentSelection, ScreenHelper.Current?.CurrentPanelState);
        selector.Select();
        if (ScreenHelper.Current?.CurrentPanelState != state)
            _left = pressed;
    }
}
