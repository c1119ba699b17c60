namespace FiveChairs.Game;

/// <summary>Saves in a folder of the player's.</summary>
public sealed class FolderDisk(string folder) : SaveDisk
{
    // A save has some ten thousand bytes.
    private const long MostBytes = 4 << 20;

    public override bool IsThere => Directory.Exists(folder);

    public override string? Folder => folder;

    // Some systems tell letter cases apart, others don't: no second look at the same saves is worth the risk.
    public override bool IsSameFolder(string other) => string.Equals(Plain(folder), Plain(other), StringComparison.OrdinalIgnoreCase) || IsSeenFrom(other);

    public override SaveDisk Below(string name) => new FolderDisk(PathOf(name));

    internal override void Replace(string name, byte[] bytes) => AtomicFile.Write(PathOf(name), bytes);

    internal override void Delete(string name)
    {
        if (Has(name))
            BusyFile.Insist(() => File.Delete(PathOf(name)));
    }

    internal override void Rename(string name, string newName) =>
        BusyFile.Insist(() => File.Move(PathOf(name), PathOf(newName), overwrite: true));

    internal override byte[]? Load(string name) => !Has(name) ? null
        : new FileInfo(PathOf(name)).Length is > MostBytes and var length ? throw new InvalidDataException($"{name} has {length} bytes, far too many for a save")
        : File.ReadAllBytes(PathOf(name));

    internal override bool Has(string name) => File.Exists(PathOf(name));

    protected override IEnumerable<string> All() => IsThere
        ? Directory.EnumerateFiles(folder, "*", new EnumerationOptions { IgnoreInaccessible = true }).Select(static file => Path.GetFileName(file))
        : [];

    // A link or another drive's letter may lead here, too: then what is put here is also there.
    private bool IsSeenFrom(string other)
    {
        var mark = $"{Guid.NewGuid():N}";
        try
        {
            Replace(mark, []);
            return File.Exists(Path.Combine(other, mark));
        }
        catch (Exception error) when (FileFunctions.IsExpected(error))
        {
            return true; // nothing could be moved here anyway
        }
        finally
        {
            Delete(mark);
        }
    }

    private static string Plain(string path) => Path.TrimEndingDirectorySeparator(Path.GetFullPath(path));

    private string PathOf(string name) => Path.Combine(folder, name);
}
