namespace FiveChairs.Game;

/// <summary>Saves that last as long as the game runs: for tests and simulations.</summary>
public sealed class MemoryDisk : SaveDisk
{
    private readonly Dictionary<string, MemoryDisk> _below = [];

    public Dictionary<string, byte[]> Files { get; } = [];

    /// <summary>Called before each change of a file; what it throws keeps the file as it is.</summary>
    public Action<string>? Changing { get; set; }

    /// <summary>Called before a file is read; what it throws keeps it shut.</summary>
    public Action<string>? Opening { get; set; }

    public override SaveDisk Below(string name) => _below.TryGetValue(name, out var there) ? there : _below[name] = new();

    public override Task RunLater(Action<SaveDisk> work)
    {
        try
        {
            work(this);
            return Task.CompletedTask;
        }
        catch (Exception error)
        {
            return Task.FromException(error);
        }
    }

    internal override void Replace(string name, byte[] bytes)
    {
        Changing?.Invoke(name);
        Files[name] = bytes;
    }

    internal override void Delete(string name)
    {
        Changing?.Invoke(name);
        Files.Remove(name);
    }

    internal override void Rename(string name, string newName)
    {
        Changing?.Invoke(name);
        if (Files.Remove(name, out var bytes))
            Files[newName] = bytes;
    }

    internal override byte[]? Load(string name)
    {
        Opening?.Invoke(name);
        return Files.GetValueOrDefault(name);
    }

    internal override bool Has(string name) => Files.ContainsKey(name);

    protected override IEnumerable<string> All() => Files.Keys;
}
