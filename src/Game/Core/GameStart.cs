namespace FiveChairs.Game;

/// <summary>Puts the whole game together. The program, the tests and the set-ups all start here.</summary>
public static class GameStart
{
    /// <summary>Builds the game into an empty scene; its main menu opens in the first frame.</summary>
    public static void Build(Scene scene, GameFiles files)
    {
        AddServices(scene, files);
        ScreenList.AddTo(scene.Root);
        scene.Root.Attach(new ScreenHelper());
        scene.Root.Add(new GameManager());
    }

    private static void AddServices(Scene scene, GameFiles files)
    {
        scene.Provide(files.Atlas);
        scene.Provide(new Texts(files.Texts));
        scene.Provide(new Preferences(Path.Combine(files.Data, "preferences.json")) { WritesAtOnce = true });
        if (scene.Find<Settings>() is null)
            scene.Provide(new Settings());
        if (scene.Find<WebPages>() is null)
            scene.Provide(new WebPages());
    }
}
