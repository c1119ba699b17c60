using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// An item that can be dragged onto something. While dragged it lies above all else; let go, it returns to where it was.
/// What a drop means is up to the kind of item.
/// </summary>
public abstract class DraggableItem : Component
{
    private SceneObject? _home;
    private SceneObject? _dragPanel;
    private int _order;

    /// <summary>The depth of the layer it is dragged in.</summary>
    public int DragDepth { get; set; } = 200;

    /// <summary>When set, every drag ends here.</summary>
    public HitBox? ForcedSurface { get; set; }

    /// <summary>Clicks don't count meanwhile.</summary>
    public bool IsDragging { get; private set; }

    protected Vector2 InitialPos { get; private set; }

    protected HitBox Collider => Get<HitBox>();

    public override void Wake()
    {
        var box = Find<HitBox>() ?? Object.Attach(new HitBox());
        box.DragStarted += OnDragDropStart;
        box.Dragged += OnDragDropMove;
        box.DragEnded += surface => OnDragDropRelease(ForcedSurface ?? surface);
    }

    public override void Destroyed() => _dragPanel?.Destroy();

    /// <summary>A question that comes up takes it out of the hand.</summary>
    public override void EachFrame()
    {
        if (IsDragging && IScreens.Current is { IsAsking: true })
            OnDragDropRelease(null);
    }

    protected virtual void OnDragDropStart()
    {
        InitialPos = Position;
        MediaLibrary.PlayTapSound();
        Collider.IsEnabled = false; // the surface below must get the drop
        (_home, _order) = (Object.Parent, Object.Order);
        _dragPanel = Screen().Add(new SceneObject("Drag", new Panel { Depth = DragDepth }));
        Object.SetParent(_dragPanel, keepPlace: true);
        IsDragging = true;
        Scene.Current.Find<InputManager>()?.Held = this;
    }

    protected virtual void OnDragDropMove(Vector2 delta)
    {
        if (IsDragging)
            Object.ScenePosition = Devices.Current.Pointer.Position;
    }

    protected virtual void OnDragDropRelease(HitBox? surface)
    {
        if (!IsDragging)
            return;
        IsDragging = false;
        _dragPanel?.Destroy();
        _dragPanel = null;
        if (!_home.IsAlive())
        {
            Destroy(); // its list was built anew meanwhile
            return;
        }

        Object.SetParent(_home, keepPlace: true);
        Object.Order = _order;
        Position = InitialPos;
        Collider.IsEnabled = true;
        if (surface is null || !Object.IsActiveInScene)
            return; // over nothing, or after its screen has closed
        DroppedOn(surface.Object);
        MediaLibrary.PlayTapSound();
    }

    protected abstract void DroppedOn(SceneObject surface);

    // The outermost panel around it: it clips nothing, and hides the dragged item with the screen.
    private SceneObject Screen()
    {
        var screen = Object.Parent ?? Scene.Current.Root;
        for (var up = screen; up is not null && up != Scene.Current.Root; up = up.Parent)
        {
            if (up.Find<Panel>() is not null)
                screen = up;
        }
        return screen;
    }
}
