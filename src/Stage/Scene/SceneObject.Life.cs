namespace FiveChairs.Stage;

// Here: how it and its components come into play, leave it and end.
public sealed partial class SceneObject
{
    /// <summary>Destroys it, with all that hangs below it, at the end of this frame.</summary>
    public void Destroy()
    {
        if (!IsDestroyed)
            Scene.Current.DestroyAtEndOfFrame(this);
    }

    /// <summary>Destroys it here and now.</summary>
    public void DestroyNow()
    {
        if (IsDestroyed)
            return;
        SetParent(null);
        Die();
    }

    /// <summary>Takes all children off at once; they are gone at the end of this frame.</summary>
    public void DestroyAllChildren()
    {
        while (_children is [.., var last])
        {
            last.SetParent(null);
            last.Destroy();
        }
    }

    private void Die()
    {
        IsDestroyed = true;
        foreach (var component in _components)
        {
            var woken = component.Step is Component.Stage.Woken or Component.Stage.Started;
            component.StopAll();
            component.Step = Component.Stage.Destroyed;
            if (woken)
                Guard(component, static c => c.Destroyed(), nameof(Component.Destroyed));
        }

        foreach (var child in _children)
            child.Die();
    }

    private void Refresh()
    {
        var active = Active && !IsDestroyed && (IsRoot || Parent is { IsActiveInScene: true });
        if (active == IsActiveInScene)
            return;
        IsActiveInScene = active;
        if (active)
            Activate();
        else
            Deactivate();

        // The hooks above may have added, hidden or removed children.
        for (var i = 0; i < _children.Count; i++)
            _children[i].Refresh();
    }

    private void Activate()
    {
        for (var i = 0; i < _components.Count; i++)
        {
            var component = _components[i];
            if (component.Step != Component.Stage.New)
                continue;
            component.Step = Component.Stage.Woken;
            Guard(component, static c => c.Wake(), nameof(Component.Wake));
        }

        for (var i = 0; i < _components.Count && IsActiveInScene; i++)
        {
            var component = _components[i];
            if (component.IsShown)
                continue;
            component.IsShown = true;
            Scene.Current.Enter(component);
            Guard(component, static c => c.Activated(), nameof(Component.Activated));
        }
    }

    private void Deactivate()
    {
        for (var i = 0; i < _components.Count; i++)
        {
            var component = _components[i];
            if (!component.IsShown)
                continue;
            component.IsShown = false;
            Scene.Current.Leave(component);
            component.StopAll();
            Guard(component, static c => c.Deactivated(), nameof(Component.Deactivated));
        }
    }

    // One component's failure must not keep the others from their hooks.
    internal static void Guard(Component component, Action<Component> hook, string name)
    {
        try
        {
            hook(component);
        }
        catch (Exception error)
        {
            Log.Error($"{name} of {component} failed", error);
        }
    }
}
