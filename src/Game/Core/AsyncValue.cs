namespace FiveChairs.Game;

/// <summary>A result that comes later: its maker sets it, a routine waits for it.</summary>
public sealed class AsyncValue<T>(T? data = default) : IWaitable
{
    public T? Data { get; private set; } = data;

    public bool IsDone { get; private set; }

    public void Set(T data)
    {
        Data = data;
        IsDone = true;
    }
}
