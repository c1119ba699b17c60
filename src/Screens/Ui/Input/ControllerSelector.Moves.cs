using System.Numerics;

namespace FiveChairs.Screens;

public sealed partial class ControllerSelector
{
    private const float Near = 1e-5f;

    /// <summary>Moves the focus in the pressed direction.</summary>
    /// <param name="movement">As screens get it: pointing away from the pressed direction.</param>
    public void Move(Vector2 movement)
    {
        if (!Initialized || _buttons.Count == 0 || IsTooSoon())
            return;
        if (_firstMove && HoverOnSelect)
            movement = default;
        _firstMove = false;
        if (CurrentSelection is not { } focused || !focused.IsAlive())
        {
            Close(exit: false);
            return;
        }

        if (movement != default && focused.Find<ITakesMovement>() is { } taker && taker.TryMove(-movement))
            return;
        _lastMovement = Scene.Current.Clock.Real;
        MoveSelector(Target(focused, movement), false);
    }

    /// <summary>The same where the screen knows best which button the direction means.</summary>
    public void MoveTo(SimpleButton goal)
    {
        if (IsTooSoon())
            return;
        _lastMovement = Scene.Current.Clock.Real;
        MoveSelector(_buttons.IndexOf(goal), initial: false);
    }

    /// <summary>The player knows where the focus is: the first movement doesn't only show it.</summary>
    /// <param name="atOnce">That movement has waited long enough, though the key may still be held.</param>
    public void GoOn(bool atOnce = false)
    {
        _firstMove = false;
        if (atOnce)
            _lastMovement = double.NegativeInfinity;
    }

    /// <summary>Whether a movement would take the focus elsewhere, and where.</summary>
    public bool SampleMove(Vector2 movement, out int newIndex)
    {
        newIndex = CurrentIndex;
        if (!Initialized || _buttons.Count == 0 || IsTooSoon() || CurrentSelection is not { } focused)
            return false;
        newIndex = Target(focused, _firstMove && HoverOnSelect ? default : movement);
        return newIndex != CurrentIndex;
    }

    /// <summary>Puts the focus on the button at this index.</summary>
    public void MoveSelector(int i, bool initial)
    {
        if (i < 0 || i >= _buttons.Count || i == CurrentIndex)
            return;
        if (UseHighlight && CurrentSelection is { } left && left.IsAlive())
            left.ControllerHighlight(false);
        CurrentIndex = i;
        var button = _buttons[i];
        _isHidden = UseHighlight && !Devices.Current.Pointer.IsAside;
        _shownSince = initial ? Scene.Current.Clock.Real : double.NegativeInfinity; // whoever moves it sees it
        if (!UseHighlight)
            Select();
        else if (!_isHidden)
            button.ControllerHighlight(true);
        if (!initial && PlaySound)
            MediaLibrary.PlayNavigateSound();
    }

    /// <summary>Clicks the focused button.</summary>
    public void Select()
    {
        if (!Initialized)
            return;
        var used = UseSelector;
        if (CurrentSelection is { } button)
        {
            var canBePressed = button.IsAlive() && button.IsActiveInScene && button.IsEnabled;
            if (canBePressed && (IgnoreColliderCheck || !UseHighlight || button.Collider is { IsEnabled: true }))
                button.ControllerClick();
            if (!used)
                return;
        }

        Close(exit: false);
    }

    /// <summary>Takes the focus down.</summary>
    /// <param name="exit">False when the screen on top is to set it up again.</param>
    public void Close(bool exit)
    {
        if (!exit)
            _seenLast = null;
        if (!Initialized)
            return;
        if (UseHighlight && CurrentSelection is { } focused && focused.IsAlive())
            focused.ControllerHighlight(false);
        _buttons = [];
        Initialized = false;
        CurrentIndex = -1;
        if (!exit)
            WaitingReset = true;
    }

    /// <summary>Some buttons came or went; the focus stays where it is.</summary>
    public void Renew(IReadOnlyList<SimpleButton> buttons)
    {
        if (!Initialized || CurrentSelection is not { } focused || !buttons.Contains(focused))
            return;
        _buttons = [.. buttons];
        CurrentIndex = _buttons.IndexOf(focused);
    }

    /// <summary>After a screen rebuilt its buttons: has it set the focus up again.</summary>
    public void Reset()
    {
        if (Initialized)
            ShowAnew();
    }

    /// <summary>Has the screen on top show its focus, also if nobody has asked for one yet: what can be pressed has only now come.</summary>
    public void ShowAnew()
    {
        Close(exit: true);
        _lastMovement = double.NegativeInfinity;
        InputManager.Instance.SendEmptyAxisMovement();
    }

    // A direction that was let go and pressed again always counts.
    private bool IsTooSoon() =>
        InputManager.Instance.LastAxisMovement.LengthSquared() >= 1e-10f && Scene.Current.Clock.Real - _lastMovement < MoveInterval;

    private int Target(SimpleButton focused, Vector2 movement)
    {
        var target = focused.Find<FocusWay>()?.To(-movement);
        if (target is null)
            return FindNearest(focused, movement);
        var index = _buttons.IndexOf(target);
        // The button there may be hidden now: go on from it.
        return index >= 0 || target.Find<FocusWay>()?.To(-movement) is not { } second ? index : _buttons.IndexOf(second);
    }

    private int FindNearest(SimpleButton focused, Vector2 movement)
    {
        var start = BoundsOf(focused);
        var way = Compass(-movement);
        if (way == default)
            return CurrentIndex;
        var list = focused.Object.FindAbove<ScrollView>();
        var reach = start.Size * AcquisitionStrength;
        // A list is scrolled before it is left: what stands beside it may be nearer than its next row.
        var found = list is null ? -1 : Search(reach, 1, isInList: true);
        if (found < 0)
            found = Search(reach, 1);
        return found >= 0 ? found : Search(reach * 3, 0.1f) is var wide and >= 0 ? wide : CurrentIndex;

        // The nearest button that the straight way passes, or at least comes close to.
        int Search(Vector2 size, float distanceWeight, bool isInList = false)
        {
            var (index, best) = (-1, float.MaxValue);
            for (var i = 0; i < _buttons.Count; i++)
            {
                var button = _buttons[i];
                if (button == focused || !button.IsAlive() || !button.IsActiveInScene || !button.IsEnabled)
                    continue; // it may have gone since the focus was set up
                var (bounds, other) = (BoundsOf(button), button.Object.FindAbove<ScrollView>());
                if (isInList && other != list)
                    continue;
                // Whoever comes from elsewhere goes to what he sees of a list.
                if (other is not null && other != list && !Rect.Around(other.Object.ScenePosition, other.ViewSize).Contains(bounds.Centre))
                    continue;
                var along = Vector2.Dot(bounds.Centre - start.Centre, way);
                if (along <= Near)
                    continue;
                var closest = start.Centre + (way * along);
                var nearest = Vector2.Clamp(closest, new(bounds.Left, bounds.Bottom), new(bounds.Right, bounds.Top));
                if (!Rect.Around(closest, size).Contains(nearest))
                    continue;
                var aside = Vector2.Distance(nearest, closest) <= Near ? 0 : Vector2.Distance(closest, bounds.Centre);
                var score = (along * distanceWeight) + aside;
                if (score < best)
                    (index, best) = (i, score);
            }

            return index;
        }
    }

    private static Rect BoundsOf(SimpleButton button) => button.Collider?.SceneBounds ?? Rect.Around(button.Object.ScenePosition, default);

    /// <summary>One of the eight directions of a compass, or none.</summary>
    private static Vector2 Compass(Vector2 direction)
    {
        if (direction.Length() <= Near)
            return default;
        direction = Vector2.Normalize(direction);
        var rounded = new Vector2(MathF.Round(direction.X), MathF.Round(direction.Y));
        return rounded == default ? default : Vector2.Normalize(rounded);
    }
}
