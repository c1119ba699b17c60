namespace FiveChairs.Game;

/// <summary>Done when all of its things are done.</summary>
public sealed class WaitForAll(params IReadOnlyList<IWaitable> things) : IWaitable
{
    public bool IsDone => things.All(static t => t.IsDone);
}
