/*
 * Turns presses, moves and releases into hover, press, drag, drop and click events. Push refreshes
 * Hovered before Press or Release runs, and Move calls Drag while something is pressed. Press sets
 * the starting point, Drag starts a drag once the pointer has come far enough, and Release ends it
 * with a drop or raises a click, not both.
 */
using System.Numerics;

namespace FiveChairs.Stage;

// Here: what happens to what lies under it.
public sealed partial class Pointer
{
    /// <summary>Lets go of everything without a click or a drop.</summary>
    internal void Cancel()
    {
        Buttons.ReleaseAll();
        // Both are cleared before anyone is told, so a handler that asks the pointer finds it
        // already free.
        var (pressed, dragging) = (Pressed, Dragging);
        (Pressed, Dragging) = (null, null);
        if (dragging.IsAlive())
            HitBox.Guard(dragging, d => d.DragEnd(null));
        pressed?.RaisePress(false);
        Hover(null);
    }

    /// <summary>Ends the drag as if released over this surface, or over nothing.</summary>
    public void Drop(HitBox? surface)
    {
        if (Dragging is not { } dragging)
            return;
        Dragging = null;
        if (dragging.IsAlive())
            HitBox.Guard(dragging, d => d.DragEnd(surface));
    }

    /// <summary>How far it has come since it went down.</summary>
    public Vector2 Pull => Position - _pressedAt;

    /// <summary>Whoever pulls at something drags this, such as a thing that lies on it. To be said when that is <see cref="HitBox.Pulled"/>.</summary>
    public void Take(HitBox box)
    {
        Pressed?.RaisePress(false);
        Pressed = box;
    }

    private void LookUnder() => Hover(BoxAt(Position));

    private void Hover(HitBox? box)
    {
        if (box == Hovered)
            return;
        var left = Hovered;
        Hovered = box;
        left?.RaiseHover(false);
        box?.RaiseHover(true);
    }

    private void Press()
    {
        // Drag leaves _lastDrag alone until a drag starts, so the first Drag call covers the whole
        // way: down at 0, moves to 3 and then 6, and it gets 6, not 3.
        _pressedAt = _lastDrag = Position;
        _isPulled = false;
        Selected = Pressed = Hovered;
        var writing = Devices.Current.Writing;
        if (writing is not null && writing.Box != Pressed)
            writing.StopWriting();
        Pressed?.RaisePress(true);
    }

    private void Drag()
    {
        if (Dragging is null)
        {
            if (Pressed is not { } pressed || Vector2.Distance(Position, _pressedAt) < DragReach)
                return;
            if (!pressed.IsAlive())
            {
                Pressed = null;
                return;
            }
            Dragging = pressed.TakesDrags ? pressed
                : pressed.Object.FindAbove<ScrollView>() is { CanMove: true } view ? view
                : null;
            // Raised once for a press, and only if the box doesn't take drags itself. Its handler
            // may call Take, which shows below as a changed Pressed; the second run then skips
            // this, as _isPulled is set.
            if (Dragging != pressed && !_isPulled)
                pressed.RaisePulled();
            _isPulled = true;
            if (Pressed != pressed)
            {
                Dragging = null;
                Drag(); // what was taken instead
                return;
            }

            if (Dragging is null)
                return;
            HitBox.Guard(Dragging, d => d.DragStart());
        }

        var way = Position - _lastDrag;
        _lastDrag = Position;
        if (Dragging.IsAlive())
            HitBox.Guard(Dragging, d => d.Drag(way));
    }

    private void Release()
    {
        var pressed = Pressed;
        var dragged = Dragging is not null;
        Pressed = null;
        if (dragged)
        {
            LookUnder();
            Drop(Hovered);
        }
        pressed?.RaisePress(false);
        if (dragged || pressed is null || pressed != Hovered || !pressed.IsTouchable)
            return;

        // Clicks less than DragReach apart keep the first point, so IsBlindClick gets an equal
        // value: after 100, a click at 103 still counts as 100, one at 106 doesn't.
        if (Vector2.Distance(Position, _clickedAt) >= DragReach)
            _clickedAt = Position;
        if (Devices.Current.IsBlindClick(_clickedAt))
            return;
        var now = Scene.Current.Clock.Real;
        // A double click clears the record, so quick clicks at 10.0, 10.2 and 10.4 seconds are
        // single, double, single.
        var isDouble = _lastClicked == pressed && now - _lastClick <= DoubleClickSeconds;
        (_lastClicked, _lastClick) = isDouble ? (null, 0) : (pressed, now);
        pressed.RaiseClick(isDouble);
    }
}
