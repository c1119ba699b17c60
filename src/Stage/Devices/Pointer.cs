using System.Numerics;

namespace FiveChairs.Stage;

public enum PointerButton
{
    Left,
    Right,
    Middle,
}

/// <summary>The mouse or the finger: finds the highest hit box under it and tells that one what happens.</summary>
public sealed partial class Pointer
{
    /// <summary>A press that moves less far is still a click.</summary>
    public const float DragReach = 5;

    public const float DoubleClickSeconds = 0.25f;

    private const float Unknown = -100000;

    private Vector2 _pressedAt;
    private Vector2 _lastDrag;
    private Vector2 _clickedAt;
    private HitBox? _lastClicked;
    private double _lastClick;
    private int _seenVersion = -1;
    private bool _moved;
    private bool _isPulled;

    /// <summary>In the canvas; far outside until it is known.</summary>
    public Vector2 Position { get; private set; } = new(Unknown, 0);

    public Switches<PointerButton> Buttons { get; } = new();

    /// <summary>Notches since the last frame, away from the player being positive.</summary>
    public float Wheel { get; private set; }

    /// <summary>Moved since the last frame.</summary>
    public bool HasMoved { get; private set; }

    /// <summary>Keys or a pad were used since it last moved.</summary>
    public bool IsAside { get; private set; }

    /// <summary>What lies under it.</summary>
    public HitBox? Hovered { get; private set; }

    /// <summary>What it went down on and still holds.</summary>
    public HitBox? Pressed { get; private set; }

    /// <summary>What was pressed last; it stays selected until something else is pressed.</summary>
    public HitBox? Selected { get; private set; }

    /// <summary>What it drags: the box it went down on, or the scroll view around that.</summary>
    public IDragged? Dragging { get; private set; }

    /// <summary>The highest hit box at a point of the canvas.</summary>
    public static HitBox? BoxAt(Vector2 point)
    {
        var panels = Panels.Current.All;
        for (var i = panels.Count - 1; i >= 0; i--)
        {
            if (panels[i].BoxAt(point) is { } box)
                return box;
        }
        return null;
    }

    public void Select(HitBox? box) => Selected = box;

    internal bool Move(Vector2 point)
    {
        if (point == Position)
            return false;
        // Where it rests at the start is no movement yet.
        HasMoved |= Position.X != Unknown;
        Position = point;
        (_moved, IsAside) = (true, false);
        if (Pressed is not null)
            Drag();
        return true;
    }

    internal void Push(PointerButton button, bool down)
    {
        if (!Buttons.Set(button, down) || button != PointerButton.Left)
            return;
        IsAside = false;
        LookUnder();
        if (down)
            Press();
        else
            Release();
    }

    internal void Turn(float notches)
    {
        Wheel += notches;
        LookUnder();
        Hovered?.Object.FindAbove<ScrollView>()?.Turn(notches);
    }

    internal void NextFrame()
    {
        Buttons.NextFrame();
        Wheel = 0;
        HasMoved = false;
    }

    /// <summary>The player has a hand on the keys: what comes up under the resting pointer isn't pointed at until it moves.</summary>
    internal void PutAside() => IsAside = true;

    /// <summary>Keys point at something now: what the pointer rests on isn't marked as well, until it moves.</summary>
    public void GiveWay()
    {
        if (IsAside && Pressed is null)
            Hover(null);
    }

    /// <summary>What lies under a resting pointer changes when the picture does.</summary>
    internal void Frame()
    {
        if (_moved || _seenVersion != Scene.Current.Version)
        {
            var under = BoxAt(Position);
            Hover(_moved || !IsAside || under == Hovered ? under : null);
        }

        _moved = false;
        _seenVersion = Scene.Current.Version;
    }
}
