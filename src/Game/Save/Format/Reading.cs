namespace FiveChairs.Game;

/// <summary>What is known of a file while it is read.</summary>
internal sealed class Reading
{
    // Each list may be short and the file small, and lists within lists would still fill the memory. A long campaign has a few thousand.
    private const int MostEntries = 30_000;

    private int _entries;

    /// <summary>The members that stand in the file. An earlier version of the game didn't know them all.</summary>
    public HashSet<RecordField> Members { get; } = [];

    /// <summary>To be called before an entry of any list is made.</summary>
    public void CountEntry()
    {
        if (++_entries > MostEntries)
            throw new InvalidDataException($"The lists of the file have more than {MostEntries} entries together");
    }
}
