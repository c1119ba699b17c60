using System.Numerics;

namespace FiveChairs.Stage;

/// <summary>A layer of widgets. Panels of a higher depth lie on top and get the pointer first.</summary>
public class Panel : Component
{
    private readonly List<Widget> _widgets = [];
    private readonly List<HitBox> _boxes = [];
    private bool _sorted = true;

    /// <summary>Of two panels of one depth, the one shown later lies on top.</summary>
    internal int Entry { get; set; }

    public int Depth
    {
        get;
        set
        {
            field = value;
            if (IsActiveInScene)
                Panels.Current.Resort();
        }
    }

    /// <summary>Fades the whole layer.</summary>
    public float Alpha
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            Scene.Current.RequestRedraw();
        }
    }

    = 1;

    /// <summary>What lies outside isn't drawn and can't be touched; in the panel's own coordinates.</summary>
    public Rect? Clip
    {
        get;
        set
        {
            field = value;
            Scene.Current.RequestRedraw();
        }
    }

    /// <summary>Its opacity with that of all panels above it in the tree; draw with this one.</summary>
    public float AlphaInScene
    {
        get
        {
            var alpha = Alpha;
            for (var outer = Outer; outer is not null; outer = outer.Outer)
                alpha *= outer.Alpha;
            return alpha;
        }
    }

    /// <summary>Its clip and those of all panels above it in the tree, in the scene's coordinates; draw with this one.</summary>
    public Rect? ClipInScene
    {
        get
        {
            var clip = Outer?.ClipInScene;
            if (Clip is not { } own)
                return clip;
            var (a, b) = (Object.ToScene(new(own.Left, own.Bottom)), Object.ToScene(new(own.Right, own.Top)));
            var low = Vector2.Min(a, b);
            var size = Vector2.Abs(b - a);
            var rect = new Rect(low.X, low.Y, size.X, size.Y);
            return clip is { } outer ? rect.Overlap(outer) : rect;
        }
    }

    /// <summary>The next panel above it in the tree.</summary>
    protected Panel? Outer => Object.Parent?.FindAbove<Panel>();

    /// <summary>Visible widgets, the lowest first.</summary>
    public IReadOnlyList<Widget> Widgets
    {
        get
        {
            if (!_sorted)
                Sort();
            return _widgets;
        }
    }

    /// <summary>The layer in which an object is drawn and touched.</summary>
    internal static Panel Around(SceneObject thing) => thing.FindAbove<Panel>() ?? Panels.Current.RootPanel;

    public override void Activated() => Panels.Current.Enter(this);

    public override void Deactivated() => Panels.Current.Leave(this);

    /// <summary>The highest hit box at a point of the scene.</summary>
    public HitBox? BoxAt(Vector2 scenePoint)
    {
        if (_boxes.Count == 0 || AlphaInScene <= 0 || ClipInScene is { } clip && !clip.Contains(scenePoint))
            return null;
        if (!_sorted)
            Sort();
        HitBox? best = null;
        foreach (var box in _boxes)
        {
            if (box.IsTouchable && (best is null || Above(box, best)) && box.Contains(scenePoint))
                best = box;
        }
        return best;

        static bool Above(HitBox a, HitBox b) => a.Depth != b.Depth ? a.Depth > b.Depth : a.TreeOrder > b.TreeOrder;
    }

    internal void Enter(HitBox box)
    {
        _boxes.Add(box);
        Resort();
    }

    internal void Leave(HitBox box)
    {
        _boxes.Remove(box);
        Scene.Current.RequestRedraw();
    }

    internal void Enter(Widget widget)
    {
        _widgets.Add(widget);
        Resort();
    }

    internal void Leave(Widget widget)
    {
        _widgets.Remove(widget);
        Scene.Current.RequestRedraw();
    }

    internal void Resort()
    {
        _sorted = false;
        Scene.Current.RequestRedraw();
    }

    // By depth, then as the tree lists them: a stable sort over one walk of the tree.
    private void Sort()
    {
        var order = 0;
        Number(Object, ref order);
        _widgets.Sort(static (a, b) => a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.TreeOrder.CompareTo(b.TreeOrder));
        _sorted = true;
    }

    private void Number(SceneObject thing, ref int order)
    {
        foreach (var component in thing.ComponentSpan)
        {
            if (component is Widget widget && widget.Panel == this)
                widget.TreeOrder = order++;
            else if (component is HitBox box && box.Panel == this)
                box.TreeOrder = order++;
        }

        foreach (var child in thing.ChildSpan)
        {
            if (child.IsActiveInScene)
                Number(child, ref order);
        }
    }
}
