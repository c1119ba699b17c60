using System.Collections.Concurrent;
using System.Text;

namespace FiveChairs.Stage;

/// <summary>The folder of text sheets, each read when first asked for. Several games may share it.</summary>
/// <remarks>A large sheet goes on in further files: <c>Interface.csv</c> in those of the folder <c>Interface</c>.</remarks>
public sealed class TextFolder(string folder)
{
    private readonly ConcurrentDictionary<string, TextSheet?> _sheets = new(StringComparer.Ordinal);

    public IEnumerable<string> SheetNames =>
        Directory.Exists(folder)
            ? Directory.EnumerateFiles(folder, "*.csv").Select(file => Path.GetFileNameWithoutExtension(file)).Order(StringComparer.Ordinal)
            : [];

    /// <summary>The sheet of a name, or null when there is none.</summary>
    public TextSheet? Sheet(string name) => _sheets.TryGetValue(name, out var sheet) ? sheet : _sheets.GetOrAdd(name, Read);

    private TextSheet? Read(string name)
    {
        // Sheet names also come from templates and saves: only plain file names lead to a file.
        if (name.Length == 0 || name != Path.GetFileName(name))
            return null;
        var file = Path.Combine(folder, name + ".csv");
        if (!File.Exists(file))
        {
            if (name == Texts.DefaultSheet)
                Log.Error($"{file}: not found; it holds the captions of all screens");
            return null;
        }

        try
        {
            var more = Path.Combine(folder, name);
            var sheet = new TextSheet(file, () => ReadAll(file), Directory.Exists(more)
                ? [.. Directory.EnumerateFiles(more, "*.csv").Order(StringComparer.Ordinal).Select(part => new TextSheet(part, () => ReadAll(part)))]
                : []);
            foreach (var problem in sheet.Problems)
                Log.Error(problem.ToString());
            return sheet;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{file}: can't be read ({error.Message}); its texts are missing");
            return null;
        }
    }

    // File.ReadAllText takes several times the room, and the main menu waits for it.
    private static string ReadAll(string file) => Encoding.UTF8.GetString(File.ReadAllBytes(file));
}
