using System.Numerics;

namespace FiveChairs.Stage;

/// <summary>Something with a size that a panel shows: a sprite, a label, a touchable area.</summary>
public abstract class Widget : Component
{
    /// <summary>The layer it is drawn in: the nearest panel above it.</summary>
    public Panel? Panel { get; private set; }

    /// <summary>Its place within the panel; higher is on top.</summary>
    public int Depth
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Panel?.Resort();
        }
    }

    /// <summary>In canvas units, before scaling.</summary>
    public virtual Vector2 Size { get; set => Change(ref field, value); }

    /// <summary>Which point of it lies on the object's position: (0, 0) its lower left, (1, 1) its upper right corner.</summary>
    public Vector2 Pivot { get; set => Change(ref field, value); } = new(0.5f, 0.5f);

    public Colour Colour { get; set => Change(ref field, value); } = Colour.White;

    public float Alpha { get => Colour.A; set => Colour = Colour.WithAlpha(Math.Clamp(value, 0, 1)); }

    /// <summary>Where it is, in its own coordinates.</summary>
    public Rect Bounds => new(-Pivot.X * Size.X, -Pivot.Y * Size.Y, Size.X, Size.Y);

    internal int TreeOrder { get; set; }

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

    protected internal override void Reparented()
    {
        if (!IsShown)
            return;
        Panel?.Leave(this);
        Panel = Panel.Around(Object);
        Panel.Enter(this);
    }

    protected internal override void Moved() => Changed();

    /// <summary>Sets a property that can be seen.</summary>
    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Changed();
    }

    /// <summary>The picture needs to be drawn anew.</summary>
    protected virtual void Changed()
    {
        if (IsShown)
            Scene.Current.RequestRedraw();
    }
}
