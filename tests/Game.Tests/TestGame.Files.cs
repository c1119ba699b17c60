using System.Runtime.CompilerServices;

namespace FiveChairs.Game.Tests;

// Here: the content of the real game, and folders that last as long as the test.
public sealed partial class TestGame
{
    public static readonly string ContentFolder = Path.GetFullPath(Path.Combine(SourceFolder(), "../../content"));

    /// <summary>All texts of the game, read once for all tests.</summary>
    public static readonly TextFolder ContentTexts = new(Path.Combine(ContentFolder, "texts"));

    private readonly List<string> _folders = [];

    public string NewFolder()
    {
        _folders.Add(Directory.CreateTempSubdirectory("five-chairs-test-").FullName);
        return _folders[^1];
    }

    /// <summary>Speaks with the texts of this one sheet; the first row names its columns.</summary>
    public void UseTexts(string sheet, params IEnumerable<string> rows)
    {
        var folder = NewFolder();
        File.WriteAllLines(Path.Combine(folder, Texts.DefaultSheet + ".csv"), ["key,en"]); // screens may ask meanwhile
        File.WriteAllLines(Path.Combine(folder, sheet + ".csv"), rows);
        Scene.Provide(new Texts(new TextFolder(folder)));
        Expected.Add("content/texts/"); // which lacks all others
    }

    // Another thread may still write there for a moment.
    private static void TakeAway(string folder)
    {
        if (SpinWait.SpinUntil(IsGone, TimeSpan.FromSeconds(5)))
            return;
        Directory.Delete(folder, recursive: true); // tells what is in the way

        bool IsGone()
        {
            try
            {
                Directory.Delete(folder, recursive: true);
                return true;
            }
            catch (IOException)
            {
                return !Directory.Exists(folder);
            }
        }
    }

    private static string SourceFolder([CallerFilePath] string file = "") => Path.GetDirectoryName(file)!; // a source file always has a folder
}
