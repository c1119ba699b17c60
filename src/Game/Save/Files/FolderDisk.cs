namespace FiveChairs.Game;

/// <summary>Saves in a folder of the player's.</summary>
public sealed class FolderDisk(string folder) : SaveDisk
{
    public override bool IsThere => Directory.Exists(folder);

    internal override void Replace(string name, byte[] bytes) => AtomicFile.Write(PathOf(name), bytes);

    internal override void Delete(string name)
    {
        if (Has(name))
            File.Delete(PathOf(name));
    }

    internal override void Rename(string name, string newName) => File.Move(PathOf(name), PathOf(newName), overwrite: true);

    internal override byte[]? Load(string name) => Has(name) ? File.ReadAllBytes(PathOf(name)) : null;

    internal override bool Has(string name) => File.Exists(PathOf(name));

    private string PathOf(string name) => Path.Combine(folder, name);
}
