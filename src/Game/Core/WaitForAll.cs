namespace FiveChairs.Game;

/// <summary>Waits for several things at once: done when the last of them is, and at once when there are none.</summary>
public sealed class WaitForAll : IWaitable
{
    private readonly List<IWaitable> _yields = [];

    public bool IsDone => _yields.TrueForAll(static thing => thing.IsDone);

    public WaitForAll Add(IWaitable thing)
    {
        _yields.Add(thing);
        return this;
    }
}
