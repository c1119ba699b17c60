namespace FiveChairs.Game;

/// <summary>
/// Reads and writes encrypted records. Each save has a copy beside it, so that one damaged file loses nothing.
/// It doesn't decide what is saved or when.
/// </summary>
/// <remarks>What nobody calls is there for whoever counts, reports or adds content.</remarks>
public sealed partial class FileFunctions(SaveDisk disk, SaveCipher cipher)
{
    private const string ItemsFile = "items.bin";
    private const string ConfigFile = "config.bin";
    private const string SharedCopy = "temp.bin";

    // The next copy, until the save itself is written.
    private const string Half = ".half";

    public static FileFunctions Current => Scene.Current.Service<FileFunctions>();

    /// <summary>The name of a save's second copy.</summary>
    public static string CopyOf(string fileName) => fileName == SaveManager.SharedFileName ? SharedCopy : fileName + ".tmp";

    /// <summary>Writes the save and its copy, and returns when both are on the disk.</summary>
    public void SaveToDisk(SaveData.SaveFile save)
    {
        var (name, bytes) = (NameOf(save), Encrypted(save));
        disk.RunNow(to =>
        {
            cipher.Keep(to);
            Settle(to);
            Write(to, name, bytes);
        });
    }

    /// <summary>Writes the save under its name and an ending, which leaves the save of that name alone.</summary>
    internal void SaveBeside(SaveData.SaveFile save, string ending)
    {
        var (name, bytes) = (NameOf(save), Encrypted(save));
        disk.RunNow(to =>
        {
            cipher.Keep(to);
            Settle(to);
            to.Replace(name + ending, bytes);
        });
    }

    /// <summary>Null when there is no such file, or an empty record if that is asked for.</summary>
    public T? ReadFromFile<T>(string fileName, bool createEmpty = false)
        where T : SaveData.SaveFile, new() =>
        Read(fileName, ReadSave<T>) ?? (createEmpty ? new T { FileName = fileName } : null);

    public bool Exists(string fileName) => disk.Exists(fileName) || _owed.ContainsKey(fileName);

    public void SaveItemsToDisk(SaveData.ItemJson items) => WriteCache(ItemsFile, items);

    public SaveData.ItemJson? ReadItemsFromFile() => Read(ItemsFile, RecordFormat.Decode<SaveData.ItemJson>);

    public void SaveConfigToDisk(SaveData.Config config) => WriteCache(ConfigFile, config);

    public SaveData.Config? ReadConfigFromFile() => Read(ConfigFile, RecordFormat.Decode<SaveData.Config>);

    public void DeleteFile(string fileName)
    {
        try
        {
            disk.RunNow(to =>
            {
                Settle(to);
                to.Delete(fileName);
            });
        }
        catch (Exception error) when (IsExpected(error))
        {
            Log.Error("Failed to delete file", error);
        }
    }

    internal static bool IsExpected(Exception error) =>
        error is IOException or UnauthorizedAccessException or InvalidDataException;

    // Whoever reads a save gives it its name: one that came along with the file could lead to any other file.
    private static string NameOf(SaveData.SaveFile save) => save.FileName is { } name && SaveNames.Contains(name)
        ? name
        : throw new InvalidOperationException($"\"{save.FileName}\" is no save's name; give it one of {string.Join(", ", SaveNames)}");

    private static T ReadSave<T>(byte[] plain)
        where T : SaveData.SaveFile, new()
    {
        try
        {
            return RecordFormat.Decode<T>(plain);
        }
        catch (InvalidDataException) when (RecordFormat.VersionOf(plain) is > SaveData.SaveFile.CompatibilityVersionConst and var newer)
        {
            // A newer game may write what this one can't understand. That is no damage.
            return new T { CompatibilityVersion = newer };
        }
    }

    private void Write(SaveDisk to, string name, byte[] bytes)
    {
        ClearTheWay(to, name);
        ClearTheWay(to, CopyOf(name));
        to.Replace(CopyOf(name) + Half, bytes);
        try
        {
            to.Replace(name, bytes);
        }
        catch (IOException error)
        {
            // Virus scanners and backups hold a file for a moment.
            Log.Error($"{name} could not be written; trying once more", error);
            to.Replace(name, bytes);
        }

        to.Rename(CopyOf(name) + Half, CopyOf(name));
    }

    private byte[] Encrypted(SaveData.SaveFile save)
    {
        if (save.CompatibilityVersion > SaveData.SaveFile.CompatibilityVersionConst)
            throw new InvalidDataException($"{save.FileName} was written by a newer version of the game; it stays as it is");
        save.CompatibilityVersion = SaveData.SaveFile.CompatibilityVersionConst;
        return cipher.Encrypt(RecordFormat.Encode(save));
    }

    private void WriteCache(string fileName, object record)
    {
        var bytes = cipher.Encrypt(RecordFormat.Encode(record));
        disk.RunNow(to =>
        {
            cipher.Keep(to);
            to.Replace(fileName, bytes);
        });
    }

    // Whoever asks the disk waits for what is being written. What it still owes is newer than the file, which may be held.
    private byte[]? Load(string fileName) => Exists(fileName) && _owed.TryGetValue(fileName, out var newer) ? newer : disk.Read(fileName);

    private T? Read<T>(string fileName, Func<byte[], T> decode)
        where T : class
    {
        try
        {
            return Load(fileName) is { } file ? decode(cipher.Decrypt(file)) : null;
        }
        catch (Exception error) when (IsExpected(error))
        {
            Log.Error($"Reading from file failed: {fileName}", error);
            throw;
        }
    }
}
