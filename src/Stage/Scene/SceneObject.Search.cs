namespace FiveChairs.Stage;

public sealed partial class SceneObject
{
    /// <summary>The first component of this kind here; an interface will do.</summary>
    public T? Find<T>()
        where T : class
    {
        foreach (var component in _components)
        {
            if (component is T wanted)
                return wanted;
        }

        return null;
    }

    public T Get<T>()
        where T : class => Find<T>() ?? throw new InvalidOperationException($"\"{Name}\" has no {typeof(T).Name}.");

    /// <summary>The first of this kind here or on a parent.</summary>
    public T? FindAbove<T>()
        where T : class
    {
        for (var up = this; up is not null; up = up.Parent)
        {
            if (up.Find<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>The first of this kind here or below, depth first.</summary>
    public T? FindBelow<T>(bool hiddenToo = true)
        where T : class
    {
        if (!hiddenToo && !Active)
            return null;
        if (Find<T>() is { } here)
            return here;
        foreach (var child in _children)
        {
            if (child.FindBelow<T>(hiddenToo) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>All of this kind here and below, depth first.</summary>
    public IEnumerable<T> AllBelow<T>(bool hiddenToo = true)
        where T : class
    {
        if (!hiddenToo && !Active)
            yield break;
        foreach (var component in _components.OfType<T>())
            yield return component;
        foreach (var child in _children)
        {
            foreach (var found in child.AllBelow<T>(hiddenToo))
                yield return found;
        }
    }

    /// <summary>The direct child of exactly this name.</summary>
    public SceneObject? Child(string name)
    {
        foreach (var child in _children) // asked in each frame: no delegate
        {
            if (child.Name == name)
                return child;
        }

        return null;
    }

    /// <summary>The first object of exactly this name below, nearest level first within each branch.</summary>
    public SceneObject? FindNamed(string name, bool hiddenToo = true)
    {
        foreach (var child in _children)
        {
            if (!hiddenToo && !child.Active)
                continue;
            if (child.Name == name)
                return child;
            if (child.FindNamed(name, hiddenToo) is { } found)
                return found;
        }

        return null;
    }
}
