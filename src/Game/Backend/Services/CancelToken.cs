namespace FiveChairs.Game;

/// <summary>Whoever waits for an answer asks it whether the answer still counts.</summary>
public readonly record struct CancelToken(BackendService Owner, int Number)
{
    public bool IsCanceled => Owner.GetCancelToken() != this;
}
