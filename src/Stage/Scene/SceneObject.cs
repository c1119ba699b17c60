using System.Runtime.InteropServices;

namespace FiveChairs.Stage;

/// <summary>One thing in the scene tree: a name, a place, ordered children and components.</summary>
public sealed partial class SceneObject : IMortal
{
    private readonly List<SceneObject> _children = [];
    private readonly List<Component> _components = new(1); // most have no more

    public SceneObject(string name, params ReadOnlySpan<Component> components)
    {
        Name = name;
        foreach (var component in components)
            Attach(component);
    }

    public string Name { get; set; }

    public SceneObject? Parent { get; private set; }

    public IReadOnlyList<SceneObject> Children => _children;

    public IReadOnlyList<Component> Components => _components;

    // For walks through the whole tree, which the lists above would make slow.
    internal ReadOnlySpan<SceneObject> ChildSpan => CollectionsMarshal.AsSpan(_children);

    internal ReadOnlySpan<Component> ComponentSpan => CollectionsMarshal.AsSpan(_components);

    public bool IsDestroyed { get; private set; }

    /// <summary>Its own switch; it is in play only when all its parents are on as well.</summary>
    public bool Active
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Refresh();
        }
    }

    = true;

    /// <summary>Whether it and all its parents are on, and it hangs in the scene.</summary>
    public bool IsActiveInScene { get; private set; }

    internal bool IsRoot { get; init; }

    /// <summary>Puts a component on this object.</summary>
    public T Attach<T>(T component)
        where T : Component
    {
        component.Attach(this);
        _components.Add(component);
        if (IsActiveInScene)
            Activate();
        return component;
    }

    public T Add<T>(T child)
        where T : Component
    {
        child.Object.SetParent(this);
        return child;
    }

    public SceneObject Add(SceneObject child)
    {
        child.SetParent(this);
        return child;
    }

    /// <summary>Hangs it below another object, or nowhere. It keeps its local place, or with <paramref name="keepPlace"/> the place that one sees.</summary>
    public void SetParent(SceneObject? parent, bool keepPlace = false)
    {
        if (parent == Parent)
            return;
        for (var up = parent; up is not null; up = up.Parent)
        {
            if (up == this)
                throw new InvalidOperationException($"\"{Name}\" can't hang below its own child \"{parent!.Name}\".");
        }

        var seen = keepPlace ? World : default;
        Parent?._children.Remove(this);
        Parent = parent;
        parent?._children.Add(this);
        if (keepPlace)
            TakePlace(seen);
        MovedTree();
        if (IsActiveInScene)
            ReparentedTree();
        Refresh();
    }

    /// <summary>Its place among its parent's children: later ones are drawn on top.</summary>
    public int Order
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is null)
                return;
            Parent._children.Remove(this);
            Parent._children.Insert(Math.Clamp(value, 0, Parent._children.Count), this);
            ReparentedTree();
        }
    }

    public override string ToString() => $"\"{Name}\"";

    private void ReparentedTree()
    {
        foreach (var component in _components)
            component.Reparented();
        foreach (var child in _children)
            child.ReparentedTree();
    }
}
