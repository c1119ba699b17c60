/*
 * Reads the source of the rule folders as text and fails on lines that name a screen. It finds the
 * folders from its own path at compile time, so the source must still lie where it was built.
 * Files that belong to screens are left out first, and offending lines are listed with file and
 * number.
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace FiveChairs.Game.Tests;

public partial class RulesAndScreensTests
{
    private static readonly string[] Rules = ["Rules", "Session", "Battle", "Quests", "World", "Fx", "Dungeons"];

    /// <summary>Rules announce what happens (<see cref="BattleEvents"/>), or ask through an interface (<see cref="IBattleView"/>).</summary>
    [Fact]
    public void Only_screens_name_screens()
    {
        var game = Path.GetFullPath("../../../src/Game", Path.GetDirectoryName(ThisFile())!); // a source file always has a folder
        var files = Rules.SelectMany(folder => Directory.EnumerateFiles(Path.Combine(game, folder), "*.cs", SearchOption.AllDirectories))
            .Select(file => Path.GetRelativePath(game, file)).Where(static file => !IsScreen(file)).ToList();
        // Proves that the search found the right files, since an empty list would pass the next
        // check.
        Assert.Contains(Path.Combine("Battle", "BattleManager.cs"), files);
        Assert.Empty(files.SelectMany(file => File.ReadLines(Path.Combine(game, file))
            .Select((line, i) => $"{file}:{i + 1}: {line.Trim()}").Where(static line => NamedScreen().IsMatch(line))));
    }

    private static bool IsScreen(string file) =>
        file.StartsWith(Path.Combine("Battle", "Menu"), StringComparison.Ordinal) || Path.GetFileName(file).Contains("Screen", StringComparison.Ordinal);

    /// <summary>
    /// Matches HUD and StatusBar as whole words, words that end in Hud, and the start of a panel's
    /// name in quotes. Comments are searched too, as lines are read as they are.
    /// </summary>
    [GeneratedRegex("""\b(HUD|StatusBar|\w+Hud)\b|"Panel-""")]
    private static partial Regex NamedScreen();

    private static string ThisFile([CallerFilePath] string path = "") => path;
}
