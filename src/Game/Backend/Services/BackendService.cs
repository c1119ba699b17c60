namespace FiveChairs.Game;

/// <summary>A part of the game that lives by the backend.</summary>
public abstract class BackendService
{
    private int _canceled;

    /// <param name="logTag">How it signs its lines; its own name when none is given.</param>
    protected BackendService(string? logTag = null) => Logger = new(logTag ?? GetType().Name);

    protected EngineLogger Logger { get; }

    /// <summary>All services are made, and nobody has signed in yet: the time to listen to others and to schedule jobs.</summary>
    public virtual void Bind(BackendManager manager)
    {
    }

    /// <summary>The player has signed in, and the configuration, the stores and the timers are known. Again after another player has.</summary>
    public virtual void Begin()
    {
    }

    /// <summary>Another player has signed in: what is known of the last one no longer holds.</summary>
    public virtual void OnUserChanged()
    {
    }

    /// <summary>Answers that are still on their way count for nothing.</summary>
    public virtual void CancelPendingCalls() => _canceled++;

    public CancelToken GetCancelToken() => new(this, _canceled);
}
