namespace FiveChairs.Game;

// Saves that somebody has put here: from another computer, or from a backup.
public sealed partial class FileFunctions
{
    private const string Locked = "locked";
    private const string Older = "older";

    /// <summary>Whether the save comes from another computer, and its key didn't come along.</summary>
    public bool IsLocked(string fileName)
    {
        try
        {
            return Load(fileName) is { } file && cipher.LacksKeyOf(file);
        }
        catch (Exception error) when (IsExpected(error))
        {
            return false;
        }
    }

    /// <summary>Whether nobody may open it just now: another program has it, or another user. What is in it may be sound.</summary>
    internal bool IsHeld(string fileName)
    {
        try
        {
            Load(fileName);
            return false;
        }
        catch (Exception error) when (IsExpected(error))
        {
            return error is not InvalidDataException; // that one is far too large
        }
    }

    /// <summary>
    /// Somebody may have put another save in the place of an older one. That one still lies in the copy, until the game saves
    /// again: it is kept under another name.
    /// </summary>
    public void KeepReplaced(string saveName)
    {
        if (!disk.Exists(saveName) || _owed.ContainsKey(saveName))
            return;
        try
        {
            if (!disk.Exists(CopyOf(saveName)) || IsSame(disk, saveName, CopyOf(saveName)))
                return;
            disk.RunNow(d =>
            {
                if (IsHalfWritten(d, saveName))
                {
                    d.Rename(CopyOf(saveName) + Half, CopyOf(saveName));
                    return;
                }

                var kept = FreeName(d, saveName, Older);
                d.Rename(CopyOf(saveName), kept);
                d.Copy(saveName, CopyOf(saveName));
                Log.Info($"{saveName} was replaced; what was there is kept as {kept}");
            });
        }
        catch (Exception error) when (IsExpected(error))
        {
            Log.Warning($"What {saveName} has replaced can't be kept: {error.Message}");
        }
    }

    /// <summary>Saves that nobody could open when they were set aside, and can be read now: under which names they lie, and what is in them.</summary>
    /// <returns>The latest first. A copy comes after its save, unless both hold the same.</returns>
    internal List<(string Name, T Save)> FindUnlocked<T>(string saveName)
        where T : SaveData.SaveFile, new()
    {
        var found = new List<(string Name, T Save)>();
        foreach (var name in Unlocked(saveName).Concat(Unlocked(CopyOf(saveName))))
        {
            if (found.Exists(one => IsSame(disk, one.Name, name)))
                DeleteFile(name);
            else if (ReadFromFile<T>(name) is { CompatibilityVersion: <= SaveData.SaveFile.CompatibilityVersionConst } save)
                found.Add((name, save));
        }

        return found;

        IEnumerable<string> Unlocked(string set) => disk.Names($"{set}.{Locked}-").AsEnumerable().Reverse().Where(IsIntact<T>);
    }

    /// <summary>Keeps a save that was set aside, and that nobody looks for any more.</summary>
    internal void Retire(string name, string saveName) => disk.RunNow(to => to.Rename(name, FreeName(to, saveName, Older)));

    /// <summary>Puts saves that belong together in their places. What was there is kept under other names.</summary>
    internal void PutInPlace(params SaveData.SaveFile[] saves)
    {
        var contents = saves.ToDictionary(NameOf, Encrypted);
        var problems = new Dictionary<string, Exception>();
        disk.RunNow(to =>
        {
            foreach (var (name, bytes) in contents)
            {
                if (to.Load(name) is { } there && !there.AsSpan().SequenceEqual(bytes))
                    to.Copy(name, FreeName(to, name, cipher.LacksKeyOf(there) ? Locked : Older));
            }

            Write(to, contents, problems);
        });
        if (problems.Count > 0)
            throw new IOException("The disk takes them later", problems.Values.First());
    }

    // The game itself ended between the save and its copy: nobody has replaced anything.
    private static bool IsHalfWritten(SaveDisk disk, string saveName) => IsSame(disk, saveName, CopyOf(saveName) + Half);

    /// <summary>Gives a save that was set aside its place back.</summary>
    internal void PutBack(string name, string saveName) => disk.RunNow(to =>
    {
        Settle(to);
        to.Rename(name, saveName);
    });
}
