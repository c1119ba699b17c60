namespace FiveChairs.Game;

/// <summary>Saves in a folder of the player's.</summary>
public sealed class FolderDisk(string folder) : SaveDisk
{
    // A save has some ten thousand bytes.
    private const long MostBytes = 4 << 20;

    // Files that somebody holds for longer than the game waits. It waits for each once, not at every look.
    private readonly HashSet<string> _held = [];

    public override bool IsThere => Directory.Exists(folder);

    public override string? Folder => folder;

    // Links, short names, another drive's letter: many paths may lead here. What is put here is then there, too.
    public override bool IsSameFolder(string other)
    {
        var mark = $"{Guid.NewGuid():N}";
        try
        {
            Replace(mark, []);
            var isThere = File.Exists(Path.Combine(other, mark));
            Delete(mark);
            return isThere;
        }
        catch (Exception error) when (FileFunctions.IsExpected(error))
        {
            return true; // nothing could be moved here anyway
        }
    }

    public override SaveDisk Below(string name) => new FolderDisk(PathOf(name));

    internal override void Replace(string name, byte[] bytes) => AtomicFile.Write(PathOf(name), bytes);

    internal override void Delete(string name)
    {
        if (Has(name))
            BusyFile.Insist(() => File.Delete(PathOf(name)));
    }

    internal override void Rename(string name, string newName) =>
        BusyFile.Insist(() => File.Move(PathOf(name), PathOf(newName), overwrite: true));

    internal override byte[]? Load(string name)
    {
        if (!Has(name))
            return null;
        byte[]? bytes = null;
        if (_held.Add(name))
            BusyFile.Insist(Read);
        else
            Read();
        _held.Remove(name);
        return bytes ?? throw new InvalidDataException($"{name} has over {MostBytes} bytes, far too many for a save");

        void Read() => bytes = AtomicFile.Read(PathOf(name), MostBytes);
    }

    internal override bool Has(string name) => File.Exists(PathOf(name));

    protected override IEnumerable<string> All() => IsThere
        ? Directory.EnumerateFiles(folder, "*", new EnumerationOptions { IgnoreInaccessible = true }).Select(static file => Path.GetFileName(file))
        : [];

    private string PathOf(string name) => Path.Combine(folder, name);
}
