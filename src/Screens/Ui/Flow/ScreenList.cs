/*
 * Holds the rows that describe the screens and makes their layers. AddTo hangs one child below the
 * root for each row that names a panel, while a row without one, such as Table, only describes a
 * state. ScreenHelper later picks from All the rows whose States contain the one asked for; if
 * there are none, that request leaves the current screen as it is. Table must stay declared above
 * All, because static initialisers run from top to bottom and All would otherwise take in null.
 */
namespace FiveChairs.Screens;

/// <summary>All screens, and the depths that several of them share.</summary>
public static class ScreenList
{
    public const int ScreenDepth = 30;
    /// <summary>
    /// Twice ScreenDepth, so what stands here covers a layer at 30 and gets the input first.
    /// </summary>
    public const int HudDepth = 60;

    // Over the portraits, below the purse.
    public const int SheetDepth = 62;
    /// <summary>
    /// Equal to SheetDepth: between these two the number decides nothing, only which was shown
    /// later.
    /// </summary>
    public const int EffectsDepth = 62;
    public const int CommandDepth = 64;

    public const int StatusBarDepth = 65;
    public const int ResultDepth = 70;
    public const int SettingsDepth = 80;
    public const int PopupDepth = 100;
    public const int LoadingDepth = 250;
    /// <summary>
    /// The highest of these depths, so a hint can lie even over the loading layer at 250.
    /// </summary>
    public const int ToolTipDepth = 300;

    /// <summary>The table with no screen open.</summary>
    public static ScreenRow Table { get; } = new(PanelStates.Background);

    // They show themselves.
    private static ScreenRow Dialogs => new(PanelStates.Popup) { IsPopUp = true, Pauses = true };

    /// <summary>In the order in which they are made. Of two at the same depth, the one shown later lies on top.</summary>
    public static IReadOnlyList<ScreenRow> All { get; } =
    [
        Table,
        Dialogs,
        RoomBackground.Row,
        Room.Row,
        HUD.Row,
        TimedBuffHud.Row,
        StatusBar.Row,
        MainMenu.Row,
        LoadGameScreen.Row,
        SystemScreen.Row,
        PlayersHandbook.Row,
        MagazineScreen.Row,
        CheatsScreen.Row,
        CouponScreen.Row,
        CloudSaveScreen.Row,
        KeyboardSettingsScreen.Row,
        ResolutionSettingsScreen.Row,
        HudSettingsScreen.Row,
        SharedFolderScreen.Row,
        LegacySaveSelect.Row,
        MasterMainMenu.Row,
        MapScreen.Row,
        RestScreen.Row,
        DungeonScreen.Row,
        SearchScreen.Row,
        GameOverScreen.Row,
        EndingScreen.Row,
        CinematicsScreen.Row,
        CampaignComplete.Row,
        MonsterManualScreen.Row,
        TableLayers.EffectsRow,
        BattleScreen.Row,
        VictoryScreen.Row,
        DefeatScreen.Row,
        PlayerBattleScreen.Row,
        PlayerChooseTarget.Row,
        TargetMarks.Row,
        PlayerUseItemScreen.Row,
        PlayerStash.Row,
        NewShopScreen.Row,
        MallScreen.Row,
        CraftingScreen.Row,
        NewShopScreenWide.Row,
        TavernScreen.Row,
        PlayerSheet.Row,
        PlayerSheetWide.Row,
        NewPlayerScreen.Row,
        RollPartyDicesScreen.Row,
        QuestCreateScreen.Row,
        QuestScreen.Row,
        SecretEncounterScreen.Row,
        DailyChallengeScreen.Row,
        FriendCodeScreen.Row,
        WinterEventScreen.Row,
        GachaScreen.Row,
        MerchantTalk.Row,
        AdRouletteScreen.Row,
        VIPRewardScreen.Row,
        GoodieShopScreen.Row,
        LoadingScreen.Row,
        NPCScreen.Row,
        GoToNextChat.Row,
    ];

    /// <summary>Hangs all screens below the UI root.</summary>
    public static void AddTo(SceneObject root)
    {
        foreach (var row in All)
        {
            // Make runs here for hidden layers too. The name must be the row's own, since
            // ScreenHelper compares layers by name.
            if (row.Panel is { } name)
                root.Add(new SceneObject(name, [new Panel { Depth = row.Depth }, .. row.Make()]) { Active = row.IsAlwaysThere });
        }
    }
}
