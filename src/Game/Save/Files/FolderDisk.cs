namespace FiveChairs.Game;

/// <summary>Saves in a folder of the player's.</summary>
public sealed class FolderDisk(string folder) : SaveDisk
{
    internal override void Replace(string name, byte[] bytes)
    {
        Directory.CreateDirectory(folder);
        var path = PathOf(name);
        var half = path + ".new";
        try
        {
            using (var file = new FileStream(half, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0))
            {
                file.Write(bytes);
                // Without this a power cut could leave the new name on an empty file.
                file.Flush(flushToDisk: true);
            }

            File.Move(half, path, overwrite: true);
        }
        catch
        {
            DropHalf(half); // on a full disk its room is needed
            throw;
        }
    }

    internal override void Delete(string name)
    {
        if (Has(name))
            File.Delete(PathOf(name));
    }

    internal override void Rename(string name, string newName) => File.Move(PathOf(name), PathOf(newName), overwrite: true);

    protected override byte[]? Load(string name) => Has(name) ? File.ReadAllBytes(PathOf(name)) : null;

    protected override bool Has(string name) => File.Exists(PathOf(name));

    private static void DropHalf(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // What kept it from being written may also keep it from being deleted; the next write replaces it.
        }
    }

    private string PathOf(string name) => Path.Combine(folder, name);
}
