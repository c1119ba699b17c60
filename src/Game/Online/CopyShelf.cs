namespace FiveChairs.Game;

/// <summary>Where copies of the saves lie: beside the saves, and in the shared folder. All of this may take a while, so other threads do it.</summary>
internal static class CopyShelf
{
    private const string Area = "copies";
    private const string Latest = "latest";
    private const string Lost = "lost";
    private const string Kept = "kept-";
    private const string Found = "found-";
    private const int MostKept = 12;
    private const int MostComputers = 16;

    // A computer that comes back after that copies anew.
    private static readonly TimeSpan LongestAbsence = TimeSpan.FromDays(90);

    /// <summary>Puts the copy in the place of the last one. That one is put away, if a campaign in it is gone by now.</summary>
    public static Task<bool> Keep(SaveDisk shelf, SaveCopy copy) => Try(shelf, d =>
    {
        var last = SaveCopy.Read(Load(d, Latest));
        if (last.Copy?.Mark == copy.Mark)
            return;
        var isOneGone = last.Copy?.Saves.Campaigns.Exists(old => !copy.Saves.Campaigns.Exists(now => now.PlaythroughId == old.PlaythroughId)) == true;
        if (isOneGone || last.Status == CloudSaveConflict.GetSaveStatus.TooNew)
            PutAway(d, last.Copy, Load(d, Latest)!); // it was read just now
        d.Replace(Latest, copy.Write());
    });

    /// <summary>Keeps the copy, whatever becomes of the saves.</summary>
    public static Task<bool> PutAway(SaveDisk shelf, SaveCopy copy)
    {
        var file = copy.Write(); // now: the game may change what is in it
        return Try(shelf, d => PutAway(d, copy, file));
    }

    /// <summary>The saves have begun anew. The last copy gets a place of its own until the player has decided, and new ones lie beside it.</summary>
    /// <param name="mark">The saves as they are: when the copy has the same, nothing is lost.</param>
    public static Task<bool> KeepLost(SaveDisk shelf, string? mark) => Try(shelf, d =>
    {
        if (SaveCopy.Read(Load(d, Latest)).Copy is not { } last || last.Mark == mark)
            return;
        if (d.Has(Lost))
            PutAway(d, last, Load(d, Latest)!); // a second time; it was read just now
        else
            d.Rename(Latest, Lost);
    });

    public static bool HasLost(SaveDisk shelf) => shelf.Exists(Lost);

    /// <summary>What the player hasn't decided about. As soon as the saves go back to it, it lies among the others that are put away.</summary>
    /// <param name="marks">The copies that the saves go back to.</param>
    public static async Task<SaveCopy?> FindLost(SaveDisk shelf, IReadOnlyList<string> marks)
    {
        SaveCopy? lost = null;
        await Try(shelf, d =>
        {
            if (Load(d, Lost) is not { } file)
                return;
            var copy = SaveCopy.Read(file).Copy;
            if (copy is not null && !marks.Contains(copy.Mark))
            {
                lost = copy;
                return;
            }

            PutAway(d, copy, file);
            d.Delete(Lost);
        }).ConfigureAwait(false);
        return lost;
    }

    /// <summary>The last copy's ledger, for saves that go back to it and have lost their own.</summary>
    public static LedgerState? FindLedger(SaveDisk shelf, IReadOnlyList<string> marks)
    {
        SaveCopy? last = null;
        if (marks.Count > 0)
            Task.WaitAny(Try(shelf, d => last = SaveCopy.Read(Load(d, Latest)).Copy));
        return last is not null && marks.Contains(last.Mark) ? last.Saves.Ledger : null;
    }

    /// <summary>All that lies beside the saves, the last played first.</summary>
    public static async Task<List<SaveCopy>> ReadAll(SaveDisk shelf)
    {
        var found = new List<SaveCopy?>();
        await Try(shelf, d =>
        {
            foreach (var name in d.List("").Where(SharedFolder.IsName))
                found.Add(SaveCopy.Read(Load(d, name), isShared: name.StartsWith(Found, StringComparison.Ordinal)).Copy);
        }).ConfigureAwait(false);
        return [.. found.OfType<SaveCopy>().OrderByDescending(static copy => copy.Played)];
    }

    /// <summary>Shows this computer's copy to the others of the same player, and looks for theirs.</summary>
    /// <param name="latest">When somebody may have played last.</param>
    public static Exchanged Exchange(SharedFolder folder, SaveCopy mine, string computer, DateTime latest)
    {
        var own = NameOf(mine.PlayerId, computer);
        var others = new Dictionary<string, Seen>();
        SaveCopy? newer = null;
        foreach (var name in folder.List(Area, NameOf(mine.PlayerId, "")).Take(MostComputers).Append(own).Distinct())
        {
            // Only the newest stays whole: all of them would fill the memory, if somebody has made them for that.
            var (status, copy) = Load(folder, name, latest);
            others[name] = new(status, copy?.Marks ?? [], copy?.Played ?? default);
            if (copy is not null && !mine.Marks.Contains(copy.Mark) && (newer is null || newer.Played < copy.Played))
                newer = copy;
        }

        mine.Refresh(others.Values.Select(static other => other.Mark));
        // A folder of saves that was copied to another computer takes its name along, and older saves may have been put in their place by hand.
        var last = others[own];
        var isOtherComputer = last.Status == CloudSaveConflict.GetSaveStatus.TooNew || (last.Mark.Length > 0 && !mine.Marks.Contains(last.Mark));
        var isWritten = mine.Saves.Campaigns.Count == 0 ? folder.IsThere
            : !isOtherComputer && (last.Marks.SequenceEqual(mine.Marks) || folder.Write(Area, own, mine.Write()));
        if (isWritten)
        {
            foreach (var (name, other) in others)
            {
                if (name != own && mine.Marks.Contains(other.Mark) && mine.Played - other.Played > LongestAbsence)
                    folder.Delete(Area, name); // these saves go back to it
            }
        }

        return new(isWritten, newer)
        {
            IsOtherComputer = isOtherComputer,
            HasNewerGame = others.Values.Any(static other => other.Status == CloudSaveConflict.GetSaveStatus.TooNew),
        };
    }

    /// <summary>This player's copies in the folder, and those of players that nobody here knows: they may be his, too. What friends play is theirs.</summary>
    /// <param name="latest">When somebody may have played last.</param>
    public static List<SaveCopy> ReadAll(SharedFolder folder, string player, IReadOnlyList<string> friends, DateTime latest)
    {
        var own = folder.List(Area, NameOf(player, "")).Take(MostComputers);
        var others = folder.List(Area).Where(name => !friends.Append(player).Any(known => IsOf(name, known))).Take(MostComputers);
        return [.. own.Concat(others).Select(name => Load(folder, name, latest).Copy).OfType<SaveCopy>()];
    }

    private static string NameOf(string player, string computer) => $"{player}-{computer}";

    private static bool IsOf(string name, string player) => name.StartsWith(NameOf(player, ""), StringComparison.Ordinal);

    private static (CloudSaveConflict.GetSaveStatus Status, SaveCopy? Copy) Load(SharedFolder folder, string name, DateTime latest)
    {
        var found = SaveCopy.Read(folder.Read(Area, name, SaveCopy.MostBytes), isShared: true);
        if (found.Copy is { } copy && !IsOf(name, copy.PlayerId))
            return (CloudSaveConflict.GetSaveStatus.Corrupt, null); // what lies under another player's name is nobody's
        if (found.Copy?.Played > latest)
            found.Copy.Saves.General.LastPlayedTime = default; // invented, so that it seems to be the newest
        return found;
    }

    private static void PutAway(SaveDisk shelf, SaveCopy? copy, byte[] file)
    {
        // Whatever others put into the shared folder, it never takes the place of what was played here.
        var kind = copy?.IsShared == true ? Found : Kept;
        var ending = $"-{copy?.Mark ?? "newer"}";
        var others = shelf.List(kind);
        // In the order in which they are put away: a date may be invented.
        shelf.Replace($"{kind}{others.Select(NumberOf).DefaultIfEmpty().Max() + 1:D14}{ending}", file);
        var isSame = others.ToLookup(other => other.EndsWith(ending, StringComparison.Ordinal));
        foreach (var old in isSame[true].Concat(isSame[false].SkipLast(MostKept)))
            shelf.Delete(old);
    }

    // Earlier versions wrote the date there, which is a number, too.
    private static long NumberOf(string name) => long.TryParse(name.Split('-')[1], out var number) ? number : 0;

    // None for one that is too large to be a copy.
    private static byte[]? Load(SaveDisk shelf, string name)
    {
        try
        {
            return shelf.Load(name);
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    private static async Task<bool> Try(SaveDisk shelf, Action<SaveDisk> work)
    {
        try
        {
            await shelf.RunLater(work).ConfigureAwait(false);
            return true;
        }
        catch (Exception error) when (FileFunctions.IsExpected(error))
        {
            Log.Warning($"The copies of the saves can't be used: {error.Message}");
            return false;
        }
    }

    // What is remembered of a copy in the folder.
    private sealed record Seen(CloudSaveConflict.GetSaveStatus Status, IReadOnlyList<string> Marks, DateTime Played)
    {
        public string Mark => Marks.LastOrDefault("");
    }

    /// <param name="IsWritten">The others can see this computer's copy.</param>
    /// <param name="Newer">What was played elsewhere, and these saves don't go back to.</param>
    internal sealed record Exchanged(bool IsWritten, SaveCopy? Newer)
    {
        /// <summary>Another computer uses this one's name.</summary>
        public bool IsOtherComputer { get; init; }

        /// <summary>One of the others plays a newer version, whose copy can't be read here.</summary>
        public bool HasNewerGame { get; init; }
    }
}
