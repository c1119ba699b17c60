namespace FiveChairs.Baker;

/// <summary>Content that the game reads as people wrote it.</summary>
public static class Folders
{
    /// <summary>Makes the target folder equal to the source, and touches only files that differ.</summary>
    public static void Mirror(string source, string target)
    {
        Directory.CreateDirectory(target);
        var wanted = Directory.EnumerateFiles(source, "*", SearchOption.AllDirectories).Select(f => Path.GetRelativePath(source, f)).ToHashSet();
        foreach (var old in Directory.EnumerateFiles(target, "*", SearchOption.AllDirectories).Where(f => !wanted.Contains(Path.GetRelativePath(target, f))))
            File.Delete(old);
        foreach (var name in wanted)
        {
            var (from, to) = (new FileInfo(Path.Combine(source, name)), new FileInfo(Path.Combine(target, name)));
            if (to.Exists && to.Length == from.Length && to.LastWriteTimeUtc == from.LastWriteTimeUtc)
                continue;
            Directory.CreateDirectory(Path.GetDirectoryName(to.FullName) ?? target);
            from.CopyTo(to.FullName, overwrite: true);
        }
    }
}
