/*
 * Fills a scene with the services and managers that the game runs on. Build provides the services
 * first, because TakeLanguage and the objects added after it may read them, such as Texts.Current.
 * A caller who wants a service of its own puts it into the scene before calling Build, and Usual
 * then leaves it there.
 */
namespace FiveChairs.Screens;

/// <summary>Puts the whole game together. The program, the tests and the set-ups all start here.</summary>
public static class GameStart
{
    /// <summary>Builds the game into an empty scene; its main menu opens in the first frame. Services that the scene has already stay.</summary>
    public static void Build(Scene scene, GameFiles files)
    {
        _ = SaveWarmUp.Done; // it gets ready while the content is read
        AddServices(scene, files);
        // The event tells only of later changes, so TakeLanguage is also called once by hand for
        // the language already set.
        Texts.Current.LanguageChanged += TakeLanguage;
        TakeLanguage();
        var root = scene.Root;
        root.Add(new MonsterManual());
        root.Add(new SaveManager(files.Saves));
        root.Add(new BackendManager(files.Data));
        root.Add(new GiftWatch());
        ScreenList.AddTo(root);
        root.Add(new AchievementNotice());
        root.Add(new ChatManager());
        root.Add(new CutsceneManager());
        root.Add(new ControllerSelector());
        root.Add(new InputManager());
        root.Add(new ToolTip());
        root.Add(new MouseCursor());
        root.Attach(new ScreenHelper());
        root.Add(new GoodieManager());
        root.Add(new NewItems());
        root.Add(new TimedGlobalBuffs());
        root.Add(new LastEvening());
        root.Add(new DrawBackground());
        root.Add(new MasterManager());
        root.Add(new BattleManager());
        root.Add(new GameManager());
    }

    private static void TakeLanguage()
    {
        // The font comes first, so that it is in place when the screens hear of the new language.
        LanguageSupport.ChangeFont(Texts.Current.Language.Name);
        SystemScreen.NotifyLanguageChanged();
        CrashReport.SetCustomKey("Language", Texts.Current.Language.Code);
    }

    private static void AddServices(Scene scene, GameFiles files)
    {
        // An atlas without names is not provided. One with names is provided without a look at
        // what the scene has, unlike the services below.
        if (files.Atlas.Names.Count > 0)
            scene.Provide(files.Atlas);
        Usual(() => new Texts(files.Texts));
        Usual(() => new LanguageSupport(Path.Combine(files.Content, "languages.json")));
        Usual(() => GameConfiguration.Load(files.Content));
        Usual(() => new Settings());
        Usual(() => new WebPages());
        Usual(() => GameLibrary.Load(new ContentFolder(files.Content)));
        // The type is written out so that the service is looked up and provided as the interface;
        // inferred, it would be the concrete class, and a scene's own IEffects would go unnoticed.
        Usual<IEffects>(() => EffectTemplates.Load(new ContentFolder(files.Content)));
        Usual<ICombatLabels>(() => new CombatLabels());
        Usual(() => new SceneryTemplates(files.Content));
        Usual(() => new Preferences(Path.Combine(files.Data, "preferences.json")) { WritesAtOnce = true });

        void Usual<T>(Func<T> make)
            where T : class
        {
            // The service is made only after this test, so one that the scene has already costs no
            // reading of files.
            if (!scene.Has<T>())
                scene.Provide(make());
        }
    }
}
