namespace FiveChairs.Screens;

/// <summary>All screens with their depths; of two visible ones the higher lies on top and gets the player's input.</summary>
public static class ScreenList
{
    public const int ScreenDepth = 30;
    public const int HudDepth = 60;
    public const int StatusBarDepth = 65;
    public const int SettingsDepth = 80;
    public const int PopupDepth = 100;
    public const int LoadingDepth = 250;
    public const int ToolTipDepth = 300;

    /// <summary>Hangs all screens below the UI root, hidden; each builds itself when it is first shown.</summary>
    public static void AddTo(SceneObject root)
    {
        Add(root, "Panel-Background", 0, new RoomBackground(), new Scenery());
        Add(root, "Panel-Scene", 8, new Room(), new SceneSubPanels());
        Add(root, "Panel-HUD", HudDepth, new HUD());
        Scene.Current.Provide<ITimedBuffView>(Add(root, "Panel-TimedBuffHud", HudDepth).Add(new TimedBuffHud()));
        Add(root, "Panel-StatusBar", StatusBarDepth, new StatusBar());
        Add(root, "Panel-Menu", ScreenDepth, new MainMenu());
        Add(root, "Panel-LoadGame", ScreenDepth, new LoadGameScreen());
        Add(root, "Panel-System", SettingsDepth, new SystemScreen());
        Add(root, "Panel-PlayersHandbook", Book.Depth, new PlayersHandbook());
        Add(root, "Panel-CloudConflict", SettingsDepth, new CloudSaveScreen());
        Add(root, "Panel-HotkeySettings", SettingsDepth, new KeyboardSettingsScreen());
        Add(root, "Panel-ScreenSettings", SettingsDepth, new ResolutionSettingsScreen());
        Add(root, "Panel-HudSettings", SettingsDepth, new HudSettingsScreen());
        Add(root, "Panel-Master", ScreenDepth, new MasterMainMenu());
        Add(root, "Panel-Map", MapScreen.MapDepth, new MapScreen());
        Add(root, "Panel-Rest", RestScreen.SkyDepth, new RestScreen());
        Add(root, "Panel-Dungeon", ScreenDepth, new DungeonScreen());
        Add(root, "Panel-Search", ScreenDepth, new SearchScreen());
        Add(root, "Panel-GameOver", ScreenDepth, new GameOverScreen());
        Add(root, EndingScreen.PanelName, ScreenDepth, new EndingScreen());
        Add(root, CampaignComplete.PanelName, ScreenDepth, new CampaignComplete());
        Add(root, "Panel-MonsterManual", MonsterManualScreen.Depth, new MonsterManualScreen());
        BattleScreens.AddTo(root);
        ShopScreens.AddTo(root);
        PartyScreens.AddTo(root);
        var dice = new RollPartyDicesScreen();
        Scene.Current.Provide<IPartyDice>(dice);
        Add(root, RollPartyDicesScreen.PanelName, RollPartyDicesScreen.Depth, dice);
        QuestScreens.AddTo(root);
        Add(root, "Panel-DailyChallenge", ScreenDepth, new DailyChallengeScreen());
        root.Add(new AchievementNotice());
        Add(root, "Panel-WinterEvent", ScreenDepth, new WinterEventScreen());
        Add(root, GachaScreen.PanelName, ScreenDepth, new GachaScreen());
        Add(root, VIPRewardScreen.PanelName, ShopScreens.Depth + 5, new VIPRewardScreen());
        Add(root, GoodieShopScreen.PanelName, ScreenDepth, new GoodieShopScreen());
        Add(root, "Panel-LoadingIndicator", LoadingDepth, new LoadingScreen());
    }

    /// <summary>A screen on a layer of its own, hidden at first.</summary>
    internal static SceneObject Add(SceneObject root, string name, int depth, params Component[] screen) =>
        root.Add(new SceneObject(name, [new Panel { Depth = depth }, .. screen]) { Active = false });
}
