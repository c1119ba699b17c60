namespace FiveChairs.Game;

public abstract partial class Character
{
    private List<CharacterEvents.Kind> _pendingEvents = [];
    private Action? _deliver;

    /// <summary>The outcome of each of its saving throws.</summary>
    public event Action<bool> SavingThrowResult = static _ => { };

    /// <summary>What happens to any character.</summary>
    public static CharacterEvents Events => Scene.Current.Find<CharacterEvents>() ?? Scene.Current.Provide(new CharacterEvents());

    public override void Deactivated()
    {
        _pendingEvents.Clear();
        StopShowing();
        Attacking = false;
    }

    /// <summary>Told at the end of the frame, once however often it is raised.</summary>
    private void FireEvent(CharacterEvents.Kind kind)
    {
        if (!IsActiveInScene || !Events.HasListeners(kind) || _pendingEvents.Contains(kind))
            return;
        if (_pendingEvents.Count == 0)
            Scene.Current.AtEndOfFrame(_deliver ??= DeliverEvents);
        _pendingEvents.Add(kind);
    }

    private void DeliverEvents()
    {
        // What listeners raise belongs to the next delivery.
        var pending = _pendingEvents;
        _pendingEvents = [];
        foreach (var kind in pending)
            Events.Raise(kind, this);
    }

    private void ForgetEvents()
    {
        _pendingEvents = [];
        _deliver = null;
    }
}
