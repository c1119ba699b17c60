namespace FiveChairs.Stage;

/// <summary>What is held, and what went down or up since the last frame, even if both happened in between.</summary>
public sealed class Switches<T>
    where T : struct, Enum
{
    private readonly HashSet<T> _held = [];
    private readonly List<T> _down = [];
    private readonly List<T> _up = [];

    /// <summary>In the order of pressing.</summary>
    public IReadOnlyList<T> WentDown => _down;

    public bool IsHeld(T which) => _held.Contains(which);

    public bool IsPressed(T which) => _down.Contains(which);

    public bool IsReleased(T which) => _up.Contains(which);

    internal bool Set(T which, bool down)
    {
        if (!(down ? _held.Add(which) : _held.Remove(which)))
            return false;
        (down ? _down : _up).Add(which);
        return true;
    }

    internal void NextFrame()
    {
        _down.Clear();
        _up.Clear();
    }

    internal void ReleaseAll()
    {
        _up.AddRange(_held);
        _held.Clear();
    }
}
