namespace FiveChairs.Game.Tests;

public sealed partial class TestGame
{
    /// <summary>Builds the whole game, with saves that last as long as the test, and opens its main menu.</summary>
    /// <param name="data">The folder of the player's files; a new one if none is given.</param>
    /// <param name="before">Called before anything happens.</param>
    public TestGame StartGame(SaveDisk? disk = null, string? data = null, Action? before = null)
    {
        GameStart.Build(Scene, new(ContentFolder, data ?? NewFolder(), new Atlas([]), ContentTexts) { Saves = disk ?? new MemoryDisk() });
        before?.Invoke();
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

    /// <summary>Looks at what each key did before the next.</summary>
    public void StrikeCalmly(params Key[] keys)
    {
        foreach (var key in keys)
        {
            Strike(key);
            Advance(0.5f);
        }
    }
}
