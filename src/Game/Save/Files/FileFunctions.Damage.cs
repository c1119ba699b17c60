namespace FiveChairs.Game;

// What becomes of files that can't be read.
public sealed partial class FileFunctions
{
    // Damaged files that couldn't be moved; they must be before their names are written to.
    private readonly HashSet<string> _inTheWay = [];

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

    /// <summary>Keeps a file that can't be read from being overwritten: what this game can't read, someone else may.</summary>
    public void SetAside(string fileName)
    {
        try
        {
            disk.RunNow(d =>
            {
                cipher.Keep(d); // a save whose key can't be read just now is not damaged
                SetAside(d, fileName);
            });
        }
        catch (Exception error) when (IsExpected(error))
        {
            Log.Error($"{fileName} can't be read, and it can't be moved either", error);
            _inTheWay.Add(fileName);
        }
    }

    /// <summary>Puts a save's copy in the place of its damaged file, while the game goes on.</summary>
    public void Restore(string fileName) => disk.RunLater(d =>
    {
        try
        {
            if (d.Copy(CopyOf(fileName), fileName))
                Log.Info($"{fileName} was restored from its copy");
        }
        catch (Exception error) when (IsExpected(error))
        {
            Log.Warning($"{fileName} can't be restored yet: {error.Message}");
        }
    });

    private void ClearTheWay(SaveDisk to, string name)
    {
        if (!_inTheWay.Contains(name))
            return;
        SetAside(to, name);
        _inTheWay.Remove(name);
    }

    internal static void SetAside(SaveDisk disk, string fileName)
    {
        var number = 1;
        while (disk.Has(Aside()))
            number++;
        if (!disk.Has(fileName))
            return;
        disk.Rename(fileName, Aside());
        Log.Warning($"{fileName} can't be read; it is kept as {Aside()}");

        string Aside() => $"{fileName}.damaged-{number}";
    }
}
