using System.Runtime.CompilerServices;

namespace FiveChairs.Game.Tests;

public sealed partial class TestGame
{
    private static readonly string Content = Path.GetFullPath(Path.Combine(SourceFolder(), "../../../../content"));

    // Read once for all tests.
    private static readonly TextFolder SharedTexts = new(Path.Combine(Content, "texts"));

    /// <summary>Builds the whole game, with saves that last as long as the test, and opens its main menu.</summary>
    public TestGame StartGame(SaveDisk? disk = null)
    {
        var data = Path.Combine(Path.GetTempPath(), "five-chairs-tests", Guid.NewGuid().ToString());
        GameStart.Build(Scene, new(Content, data, new Atlas([]), SharedTexts) { Saves = disk ?? new MemoryDisk() });
        Frame();
        return this;
    }

    /// <summary>Strikes a key, and lets the game answer.</summary>
    public void Strike(Key key)
    {
        Devices.Current.PushKey(key, true);
        Frame();
        Devices.Current.PushKey(key, false);
        Frame();
    }

    private static string SourceFolder([CallerFilePath] string file = "") => Path.GetDirectoryName(file)!; // a source file always has a folder
}
