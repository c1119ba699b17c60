using System.Numerics;

namespace FiveChairs.Stage;

/// <summary>
/// Something that lives on a scene object: a widget, a figure, a manager. A component made with <c>new</c> brings an
/// object of its own, so screens are written as <c>Add(new Label("Key") { Position = new(0, 60) })</c>.
/// </summary>
public abstract class Component : RoutineOwner, IMortal
{
    private SceneObject? _object;

    internal enum Stage
    {
        New,
        Woken,
        Started,
        Destroyed,
    }

    public SceneObject Object => _object ??= new SceneObject(DefaultName, this);

    public string Name { get => Object.Name; set => Object.Name = value; }

    public Vector2 Position { get => Object.Position; set => Object.Position = value; }

    public Vector2 Scale { get => Object.Scale; set => Object.Scale = value; }

    /// <summary>The object's own switch.</summary>
    public bool Active { get => Object.Active; set => Object.Active = value; }

    public bool IsDestroyed => Step == Stage.Destroyed;

    public bool IsActiveInScene => _object is { IsActiveInScene: true };

    internal Stage Step { get; set; }

    /// <summary>Activated and not deactivated since.</summary>
    internal bool IsShown { get; set; }

    /// <summary>Stands in the scene's lists of frame hooks.</summary>
    internal bool IsListed { get; set; }

    protected virtual string DefaultName => GetType().Name;

    protected override bool CanRun => IsActiveInScene;

    /// <summary>Once, as soon as the object is active in the scene; children are made here.</summary>
    public virtual void Wake()
    {
    }

    /// <summary>Each time that the object or a parent is shown.</summary>
    public virtual void Activated()
    {
    }

    /// <summary>Once, before its first frame.</summary>
    public virtual void Start()
    {
    }

    public virtual void EachFrame()
    {
    }

    /// <summary>After all frames and routines.</summary>
    public virtual void LateFrame()
    {
    }

    /// <summary>Each time that the object or a parent is hidden; its routines have ended.</summary>
    public virtual void Deactivated()
    {
    }

    /// <summary>The place to unsubscribe from class-wide events.</summary>
    public virtual void Destroyed()
    {
    }

    /// <summary>Puts a component's object below this one's.</summary>
    public T Add<T>(T child)
        where T : Component => Object.Add(child);

    /// <summary>The first component of this kind on the same object.</summary>
    public T? Find<T>()
        where T : class => Object.Find<T>();

    /// <summary>As <see cref="Find{T}"/>, for one that must be there.</summary>
    public T Get<T>()
        where T : class => Object.Get<T>();

    /// <summary>Destroys the object at the end of this frame.</summary>
    public void Destroy() => Object.Destroy();

    /// <summary>The same values on a fresh object of the same name, which isn't in the scene yet.</summary>
    protected Component CopyObject()
    {
        var twin = (Component)MemberwiseClone();
        twin._object = null;
        twin.Step = Stage.New;
        twin.IsShown = twin.IsListed = false;
        twin.Running = 0;
        twin.Name = Name;
        return twin;
    }

    public override string ToString() => _object is null ? GetType().Name : $"{GetType().Name} \"{_object.Name}\"";

    internal void Attach(SceneObject owner)
    {
        if (_object is not null && _object != owner)
            throw new InvalidOperationException($"{this} already lives on \"{_object.Name}\"; it can't be put on \"{owner.Name}\" too.");
        _object = owner;
    }

    /// <summary>Its place, size or activity changed, or that of a parent.</summary>
    protected internal virtual void Moved()
    {
    }

    /// <summary>The object, or a parent, was put below another one.</summary>
    protected internal virtual void Reparented()
    {
    }
}
