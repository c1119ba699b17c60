namespace FiveChairs.Stage;

/// <summary>Writes a file whole or not at all: a crash in between leaves the old one.</summary>
public static class AtomicFile
{
    public static void Write(string file, ReadOnlySpan<byte> content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file)) ?? ".");
        var draft = file + ".tmp";
        using (var stream = new FileStream(draft, FileMode.Create, FileAccess.Write))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }
        File.Move(draft, file, overwrite: true);
    }

    /// <summary>Moves a file that can't be used out of the way, so that nothing in it is lost, and returns its new place.</summary>
    public static string SetAside(string file)
    {
        var place = file + ".broken";
        File.Move(file, place, overwrite: true);
        return place;
    }
}
