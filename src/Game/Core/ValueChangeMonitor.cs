namespace FiveChairs.Game;

/// <summary>Watches a value that announces no changes itself: ask now and then with <see cref="CheckChanged"/>.</summary>
public sealed class ValueChangeMonitor<T>(Func<T> getter, IEqualityComparer<T>? comparer = null)
{
    private T? _lastPolled;

    /// <summary>With the old and the new value.</summary>
    public event Action<T?, T>? ValueChanged;

    public bool CheckChanged()
    {
        var now = getter();
        var old = _lastPolled;
        if ((comparer ?? EqualityComparer<T>.Default).Equals(old, now))
            return false;
        _lastPolled = now;
        ValueChanged?.Invoke(old, now);
        return true;
    }
}
