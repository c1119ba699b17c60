namespace FiveChairs.Window;

/// <summary>Finds the fonts that this machine has installed.</summary>
internal static class FontFiles
{
    // By preference; the first that is there serves.
    private static readonly string[] Letters =
    [
        "Cantarell-ExtraBold.otf", "Cantarell-Bold.otf", "NotoSans-Bold.ttf", "DejaVuSans-Bold.ttf", "LiberationSans-Bold.ttf",
        "segoeuib.ttf", "arialbd.ttf", "Arial Rounded Bold.ttf", "Arial Bold.ttf",
    ];

    // Together they have the letters that the first one lacks.
    private static readonly string[] EastAsian =
    [
        "NotoSansCJK-Bold.ttc", "msyhbd.ttc", "YuGothB.ttc", "malgunbd.ttf", "PingFang.ttc", "Hiragino Sans GB.ttc",
        "AppleSDGothicNeo.ttc", "Arial Unicode.ttf", "DroidSansFallbackFull.ttf", "wqy-microhei.ttc",
    ];

    /// <summary>The files to look for a letter in, in this order.</summary>
    public static IReadOnlyList<string> Find()
    {
        var installed = Installed();
        var letters = Letters.Where(installed.ContainsKey).Take(1).ToList();
        if (letters.Count == 0)
            letters = [.. installed.Keys.Where(name => name.EndsWith(".ttf", StringComparison.OrdinalIgnoreCase)).Order(StringComparer.Ordinal).Take(1)];
        if (letters.Count == 0)
            throw new InvalidDataException($"No font is installed; the game looks for {string.Join(", ", Letters)} in {string.Join(", ", Folders())}");
        return [.. letters.Concat(EastAsian.Where(installed.ContainsKey)).Select(name => installed[name])];
    }

    private static Dictionary<string, string> Installed()
    {
        var files = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        var all = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        foreach (var folder in Folders().Where(Directory.Exists))
        {
            foreach (var file in Directory.EnumerateFiles(folder, "*", all))
                files.TryAdd(Path.GetFileName(file), file);
        }
        return files;
    }

    private static IEnumerable<string> Folders()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        if (OperatingSystem.IsWindows())
            return [Environment.GetFolderPath(Environment.SpecialFolder.Fonts)];
        if (OperatingSystem.IsMacOS())
            return ["/System/Library/Fonts", "/Library/Fonts", Path.Combine(home, "Library/Fonts")];
        return ["/usr/share/fonts", "/usr/local/share/fonts", Path.Combine(home, ".local/share/fonts"), Path.Combine(home, ".fonts")];
    }
}
