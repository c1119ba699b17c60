namespace FiveChairs.Stage;

/// <summary>Writes a file whole or not at all: a crash in between leaves the old one.</summary>
public static class AtomicFile
{
    public static void Write(string file, ReadOnlySpan<byte> content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file)) ?? ".");
        Replace(file, content);
    }

    /// <summary>The same, but a folder that is gone isn't made anew.</summary>
    public static void Replace(string file, ReadOnlySpan<byte> content)
    {
        var draft = file + ".new";
        try
        {
            // Whoever else can write to the folder may have put a link or a pipe there. Opening it would overwrite what it leads to.
            File.Delete(draft);
            using (var stream = new FileStream(draft, FileMode.CreateNew, FileAccess.Write, FileShare.None, bufferSize: 0))
            {
                stream.Write(content);
                // Without this a power cut could leave the name on an empty file.
                stream.Flush(flushToDisk: true);
            }

            BusyFile.Insist(() => File.Move(draft, file, overwrite: true));
        }
        catch (Exception error)
        {
            Drop(draft); // on a full disk its room is needed
            if (error is ArgumentOutOfRangeException)
                throw new IOException("The system allows no file of this size", error); // a quota; the runtime takes it for our mistake
            throw;
        }
    }

    /// <summary>The bytes of a file that anybody may have put there; null when it has more than that.</summary>
    public static byte[]? Read(string file, long most)
    {
        var target = File.ResolveLinkTarget(file, returnFinalTarget: true)?.FullName ?? file; // a link has a length of its own
        return new FileInfo(target).Length switch
        {
            0 => [], // it may be a pipe, which keeps whoever opens it waiting for ever, or a device without an end
            var length when length > most => null,
            _ => File.ReadAllBytes(target),
        };
    }

    /// <summary>Moves a file that can't be used out of the way, so that nothing in it is lost, and returns its new place.</summary>
    public static string SetAside(string file)
    {
        var place = file + ".broken";
        BusyFile.Insist(() => File.Move(file, place, overwrite: true));
        return place;
    }

    private static void Drop(string draft)
    {
        try
        {
            File.Delete(draft);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // What kept it from being written may also keep it from being deleted; the next write replaces it.
        }
    }
}
