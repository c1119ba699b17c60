namespace FiveChairs.Game;

// For whoever remembers what he has read.
public sealed partial class SharedFolder
{
    /// <summary>While it stays the same, so does the file.</summary>
    public readonly record struct Mark(long Length, DateTime Written);

    /// <summary>The files of an area that may have thousands.</summary>
    public IReadOnlyList<(string Name, Mark Mark)> Marks(string area, int most) => Try<IReadOnlyList<(string, Mark)>>(area, null, [], folder =>
    {
        if (!Directory.Exists(folder))
            return [];
        var files = new DirectoryInfo(folder).EnumerateFiles().Where(static file => IsName(file.Name) && file.Exists).Take(most);
        return [.. files.Select(static file => (file.Name, new Mark(file.Length, WrittenOn(file))))];
    });

    // Some disks take dates that no calendar has.
    private static DateTime WrittenOn(FileInfo file)
    {
        try
        {
            return file.LastWriteTimeUtc;
        }
        catch (ArgumentOutOfRangeException)
        {
            return default;
        }
    }
}
