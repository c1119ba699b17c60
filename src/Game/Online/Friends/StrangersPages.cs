namespace FiveChairs.Game;

/// <summary>
/// The pages in the folder that aren't from friends. There may be thousands, most of them rubbish, so each is read once, and again
/// only when it has changed.
/// </summary>
/// <remarks>It works on another thread, and touches nothing of the game.</remarks>
/// <param name="reader">The id of the player who looks at them.</param>
public sealed class StrangersPages(SharedFolder folder, string reader)
{
    private const int MostPages = 10_000;

    private Dictionary<string, (SharedFolder.Mark Mark, FriendPage? Page)> _read = [];

    public SharedFolder Folder => folder;

    public string Reader => reader;

    /// <summary>All that can be read, in the order of their ids.</summary>
    /// <param name="friends">Ids of those who aren't strangers.</param>
    public IEnumerable<FriendPage> Look(IReadOnlyCollection<string> friends)
    {
        var last = _read;
        _read = [];
        foreach (var (name, mark) in folder.Marks(SharedFriends.Area, MostPages))
        {
            if (name == reader || mark.Length > FriendPage.LongestFile || friends.Contains(name))
                continue;
            if (last.TryGetValue(name, out var known) && known.Mark == mark)
                _read[name] = known;
            else if (folder.Read(SharedFriends.Area, name, FriendPage.LongestFile) is { } file)
                _read[name] = (mark, FriendPage.Read(file, name)?.For(reader));
        }

        return _read.Values.Select(static known => known.Page).OfType<FriendPage>().OrderBy(static page => page.Id, StringComparer.Ordinal);
    }
}
