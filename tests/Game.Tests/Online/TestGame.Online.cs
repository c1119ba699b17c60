namespace FiveChairs.Game.Tests;

public sealed partial class TestGame
{
    /// <summary>Shares a folder, as if the player had chosen it: one of its own, or that of another game.</summary>
    public SharedFolder Share(string? path = null)
    {
        if (!Scene.Has<Preferences>())
            Scene.Provide(new Preferences(Path.Combine(NewFolder(), "preferences.json")));
        Assert.Equal(SharedFolder.Choice.Taken, Await(SharedFolder.Choose(path ?? NewFolder())));
        return SharedFolder.Current!;
    }
}
