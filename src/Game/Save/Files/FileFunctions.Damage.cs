namespace FiveChairs.Game;

// What becomes of files that can't be read.
public sealed partial class FileFunctions
{
    private const string Damaged = "damaged";

    // Files that couldn't be moved, and what was wrong with them. They must be moved before their names are written to.
    private readonly Dictionary<string, string> _inTheWay = [];

    /// <inheritdoc cref="RecordFormat.IsIntact"/>
    public bool IsIntact<T>(string fileName)
        where T : SaveData.SaveFile, new()
    {
        try
        {
            return Load(fileName) is { } file && RecordFormat.IsIntact<T>(cipher.Decrypt(file));
        }
        catch (Exception error) when (IsExpected(error))
        {
            return false;
        }
    }

    /// <summary>
    /// Damage can leave a save readable, with other numbers in it. The copy beside it tells: that of a later version's save looks as
    /// strange as the save.
    /// </summary>
    internal bool IsAltered<T>(T save, string fileName)
        where T : SaveData.SaveFile, new() =>
        save.CompatibilityVersion == SaveData.SaveFile.CompatibilityVersionConst && !IsIntact<T>(fileName) && IsIntact<T>(CopyOf(fileName));

    /// <summary>Keeps a save that can't be read from being overwritten: what this game can't read, someone else may.</summary>
    public void SetAside(string saveName)
    {
        // The copy first: a copy without its file is a campaign to be rescued.
        foreach (var name in (string[])[CopyOf(saveName), saveName])
        {
            var ending = Damaged;
            try
            {
                disk.RunNow(d =>
                {
                    ending = EndingOf(d, name);
                    cipher.Keep(d); // a save whose key can't be read just now is not damaged
                    if (name != saveName && IsSame(d, name, saveName))
                        d.Delete(name);
                    else if (d.Has(name))
                        SetAside(d, name, ending);
                });
            }
            catch (Exception error) when (IsExpected(error))
            {
                Log.Error($"{name} can't be read, and it can't be moved either", error);
                _inTheWay[name] = ending;
            }
        }
    }

    /// <summary>Puts a save's copy in the place of its damaged file, while the game goes on.</summary>
    public void Restore(string saveName) => disk.RunLater(d =>
    {
        try
        {
            if (d.Has(saveName))
                SetAside(d, saveName, EndingOf(d, saveName));
            if (d.Copy(CopyOf(saveName), saveName))
                Log.Info($"{saveName} was restored from its copy");
        }
        catch (Exception error) when (IsExpected(error))
        {
            Log.Warning($"{saveName} can't be restored yet: {error.Message}");
        }
    });

    private void ClearTheWay(SaveDisk to, string name)
    {
        if (!_inTheWay.TryGetValue(name, out var ending))
            return;
        if (to.Has(name))
            SetAside(to, name, ending); // by now it may be readable
        _inTheWay.Remove(name);
    }

    // What can't be opened may be sound all the same.
    private string EndingOf(SaveDisk on, string name) => Open(on, name) is { } file && !cipher.LacksKeyOf(file) ? Damaged : Locked;

    internal static void SetAside(SaveDisk disk, string name, string ending = Damaged)
    {
        var kept = FreeName(disk, name, ending);
        disk.Rename(name, kept);
        Log.Warning($"{name} can't be read; it is kept as {kept}");
    }

    private static string FreeName(SaveDisk disk, string name, string ending)
    {
        var number = 1;
        while (disk.Has($"{name}.{ending}-{number}"))
            number++;
        return $"{name}.{ending}-{number}";
    }

    private static bool IsSame(SaveDisk disk, string name, string other) =>
        Open(disk, name) is { } file && Open(disk, other) is { } second && file.AsSpan().SequenceEqual(second);

    // Null for one that is too large to be a save, or may not be opened. It can still be moved.
    private static byte[]? Open(SaveDisk disk, string name)
    {
        try
        {
            return disk.Load(name);
        }
        catch (Exception error) when (IsExpected(error))
        {
            return null;
        }
    }
}
