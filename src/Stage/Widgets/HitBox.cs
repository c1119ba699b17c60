using System.Numerics;

namespace FiveChairs.Stage;

/// <summary>
/// Where its object can be touched: as large as the widget beside it, or of a size of its own. It can be off while the
/// object stays visible. Nothing below it gets the pointer.
/// </summary>
public sealed class HitBox : Component, IDragged
{
    private int? _depth;

    public HitBox(Vector2? size = null) => Size = size;

    /// <summary>Null follows the widget on the same object.</summary>
    public Vector2? Size { get; set; }

    /// <summary>Of an own size: where its middle lies.</summary>
    public Vector2 Centre { get; set; }

    public bool IsEnabled
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (IsShown)
                Scene.Current.RequestRedraw();
        }
    }

    = true;

    /// <summary>Its place within the panel: that of the widget beside it, unless set.</summary>
    public int Depth { get => _depth ?? Widget?.Depth ?? 0; set => _depth = value; }

    public Panel? Panel { get; private set; }

    /// <summary>In its own coordinates.</summary>
    public Rect Bounds => Size is { } own ? Rect.Around(Centre, own) : Widget?.Bounds ?? default;

    /// <summary>Around it, in the scene.</summary>
    public Rect SceneBounds
    {
        get
        {
            var bounds = Bounds;
            Vector2[] corners =
            [
                Object.ToScene(new(bounds.Left, bounds.Bottom)), Object.ToScene(new(bounds.Right, bounds.Bottom)),
                Object.ToScene(new(bounds.Left, bounds.Top)), Object.ToScene(new(bounds.Right, bounds.Top)),
            ];
            var low = corners.Aggregate(Vector2.Min);
            var high = corners.Aggregate(Vector2.Max);
            return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
        }
    }

    /// <summary>Visible, switched on and not transparent.</summary>
    public bool IsTouchable => IsShown && IsEnabled && Widget is not { Alpha: <= 0 };

    /// <summary>It went down (true) or let go (false), wherever it is by then.</summary>
    public event Action<bool>? Pressed;

    public event Action? Clicked;

    /// <summary>After the second <see cref="Clicked"/> in a quick row.</summary>
    public event Action? DoubleClicked;

    public event Action<bool>? Hovered;

    public event Action? DragStarted;

    public event Action<Vector2>? Dragged;

    /// <summary>With the surface it was let go over, or null.</summary>
    public event Action<HitBox?>? DragEnded;

    /// <summary>The pointer moved on while pressed, though a drag doesn't move it.</summary>
    public event Action? Pulled;

    /// <summary>Whether a drag moves it, rather than the list or the map it stands in. Who only listens for its start doesn't move.</summary>
    public bool TakesDrags => Dragged is not null;

    internal int TreeOrder { get; set; }

    private Widget? Widget => Find<Widget>();

    public override void Activated()
    {
        Panel = Panel.Around(Object);
        Panel.Enter(this);
    }

    public override void Deactivated()
    {
        Panel?.Leave(this);
        Panel = null;
    }

    public bool Contains(Vector2 scenePoint) => Bounds.Contains(Object.FromScene(scenePoint));

    void IDragged.DragStart() => DragStarted?.Invoke();

    void IDragged.Drag(Vector2 way) => Dragged?.Invoke(way);

    void IDragged.DragEnd(HitBox? surface) => DragEnded?.Invoke(surface);

    protected internal override void Reparented()
    {
        if (!IsShown)
            return;
        Deactivated();
        Activated();
    }

    internal void RaisePress(bool down) => Guard(this, b => b.Pressed?.Invoke(down));

    internal void RaiseHover(bool over) => Guard(this, b => b.Hovered?.Invoke(over));

    internal void RaisePulled() => Guard(this, b => b.Pulled?.Invoke());

    internal void RaiseClick(bool isDouble)
    {
        Guard(this, b => b.Clicked?.Invoke());
        if (isDouble)
            Guard(this, b => b.DoubleClicked?.Invoke());
    }

    // A handler's failure must not cost the player the rest of the input.
    internal static void Guard<T>(T target, Action<T> call)
        where T : IMortal
    {
        if (target.IsDestroyed)
            return;
        try
        {
            call(target);
        }
        catch (Exception error)
        {
            Log.Error($"Input to {target} failed", error);
        }
    }
}
