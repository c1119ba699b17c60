namespace FiveChairs.Screens;

// Here: who hears the player.
public sealed partial class InputManager
{
    /// <summary>The listener hears the player from the next frame on, while nothing lies above it.</summary>
    public static void RegisterListener(IInputListener listener)
    {
        if (Scene.Current.Find<InputManager>() is not { } manager)
            return;
        ControllerSelector.Instance.Close(exit: false);
        Scene.Current.AtEndOfFrame(() => manager.Enter(listener));
    }

    public static void UnregisterListener(IInputListener listener)
    {
        if (Scene.Current.Find<InputManager>() is not { } manager)
            return;
        ControllerSelector.Instance.Close(exit: false);
        Scene.Current.AtEndOfFrame(() => manager.Leave(listener));
    }

    public void SendOnControllerChange()
    {
        foreach (var listener in _keyListeners)
            listener.OnControllerChange();
    }

    /// <summary>Asks the screen on top to show its focus, at the end of this frame.</summary>
    public void SendEmptyAxisMovement() => Scene.Current.AtEndOfFrame(() =>
    {
        Top()?.OnAxisMovement(InputEvents.LeftStick, default);
        // Between two screens, or where there is nothing to choose: the next one shows its focus then.
        if (!ControllerSelector.Instance.Initialized)
            ControllerSelector.Instance.WaitingReset = true;
    });

    private static int DepthOf(IInputListener listener) =>
        (listener as Component)?.Object is { } thing ? (thing.Find<Panel>() ?? thing.Find<Widget>()?.Panel)?.Depth ?? 0 : 0;

    private static bool IsGone(IInputListener listener) => listener is IMortal { IsDestroyed: true };

    /// <summary>The screen on top, if it takes movements.</summary>
    private IMovementAxisListener? Top() =>
        _keyListeners is [.., var top] && _axisListeners is [.., Component { IsActiveInScene: true } and IMovementAxisListener mover] && top == mover
            ? mover
            : null;

    private void Enter(IInputListener listener)
    {
        var before = Top();
        InsertByDepth(_keyListeners, listener);
        InsertByDepth(_axisListeners, listener);
        InsertByDepth(_anyKeyListeners, listener);
        // A screen below may have shown its focus meanwhile.
        if (Top() != before)
            ControllerSelector.Instance.Close(exit: false);
        if (listener is IMovementAxisListener)
            RestoreFocus();
    }

    private void Leave(IInputListener listener)
    {
        _keyListeners.RemoveAll(l => l == listener);
        _axisListeners.RemoveAll(l => l == listener);
        _anyKeyListeners.RemoveAll(l => l == listener);
        if (Top() is not null)
            RestoreFocus();
    }

    private void RestoreFocus()
    {
        if (!ControllerSelector.Instance.WaitingReset)
            return;
        ControllerSelector.Instance.WaitingReset = false;
        SendEmptyAxisMovement();
    }

    private static void InsertByDepth<T>(List<T> listeners, IInputListener listener)
        where T : class, IInputListener
    {
        listeners.RemoveAll(l => l == listener || IsGone(l));
        if (listener is not T wanted || IsGone(listener))
            return;
        // Below the first that lies higher. Depths may have changed since the others came.
        listeners.Add(wanted);
        var sorted = listeners.OrderBy(DepthOf).ToList();
        listeners.Clear();
        listeners.AddRange(sorted);
    }
}
