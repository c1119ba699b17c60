/*
 * Turns font file names into typefaces. Creating it scans the system's font folders once, so fonts
 * installed later aren't seen. Find then walks its candidates in order, skips what isn't
 * installed, and opens a file only when the caller gets that far; opened faces are kept for later
 * searches.
 */
namespace FiveChairs.Window;

/// <summary>Finds the fonts that this machine has installed.</summary>
internal sealed class FontFiles
{
    private readonly Dictionary<string, string> _installed = Installed();
    private readonly Dictionary<string, Typeface> _known = [];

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

    /// <summary>The fonts to look for a letter in, in this order.</summary>
    /// <param name="preferred">File names for letters that the game's own typeface lacks; "name.ttc#2" is the third font of a collection.</param>
    public IEnumerable<Typeface> Find(IEnumerable<string> preferred)
    {
        // Failing the list, the first .ttf by name serves, sorted so that the choice doesn't hang
        // on the order of the disk's listing. As this is an iterator, the exception comes when the
        // result is first enumerated, not at the call.
        var own = Letters.FirstOrDefault(_installed.ContainsKey)
            ?? _installed.Keys.Where(name => name.EndsWith(".ttf", StringComparison.OrdinalIgnoreCase)).Order(StringComparer.Ordinal).FirstOrDefault()
            ?? throw new InvalidDataException($"No font is installed; the game looks for {string.Join(", ", Letters)} in {string.Join(", ", Folders())}");
        // Distinct keeps the first of equal names, so a preferred font that is also in EastAsian
        // holds its earlier place.
        foreach (var name in preferred.Concat(EastAsian).Prepend(own).Distinct())
        {
            var parts = name.Split('#');
            if (!_installed.TryGetValue(parts[0], out var file))
                continue;
            // The key is the whole name, because "a.ttc" and "a.ttc#2" are different faces of one
            // file. A missing or unreadable number means face 0.
            if (!_known.TryGetValue(name, out var face))
                _known[name] = face = new(file, parts.Length > 1 && int.TryParse(parts[1], out var index) ? index : 0);
            yield return face;
        }
    }

    private static Dictionary<string, string> Installed()
    {
        // Ignores case, so "ARIALBD.TTF" on disk answers to "arialbd.ttf".
        var files = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        var all = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        foreach (var folder in Folders().Where(Directory.Exists))
        {
            // The first file of a name wins, so the order in Folders decides: on Linux a font in
            // /usr/share/fonts beats its namesake in the home folder.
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
