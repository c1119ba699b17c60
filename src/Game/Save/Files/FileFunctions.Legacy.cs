namespace FiveChairs.Game;

// Saves that earlier versions of the game left, here or in another folder.
public sealed partial class FileFunctions
{
    /// <summary>A save in another folder; an empty record when there is none.</summary>
    public T ReadFromWrongPath<T>(string fileName, string folder)
        where T : SaveData.SaveFile, new() =>
        In(folder).ReadFromFile<T>(fileName) ?? new T { FileName = fileName };

    public void DeleteFileWithPath(string fileName, string folder) => In(folder).DeleteFile(fileName);

    /// <summary>Keeps the file as it is now under its name and ".bak".</summary>
    public void BackUpLegacySave(string fileName)
    {
        try
        {
            disk.RunNow(d =>
            {
                if (!d.Copy(fileName, fileName + ".bak"))
                    throw new FileNotFoundException($"There is no {fileName}");
            });
            Log.Info($"Created backup of {fileName}");
        }
        catch (Exception error) when (IsExpected(error))
        {
            Log.Error($"Failed to back up {fileName}", error);
        }
    }

    /// <summary>The saves of another folder, which has their key beside them.</summary>
    internal static FileFunctions In(string folder)
    {
        var there = new FolderDisk(folder);
        return new(there, SaveCipher.Of(there, Scene.Current.Find<Settings>()));
    }
}
