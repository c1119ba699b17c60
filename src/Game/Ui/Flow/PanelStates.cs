namespace FiveChairs.Game;

/// <summary>The screens that can be asked for. <see cref="NullState"/> is the game's state before its first screen.</summary>
public enum PanelStates
{
    NullState = 0,

    /// <summary>Whatever screen was there before.</summary>
    Back = 1,
    ExitApp = 2,
    MainMenu = 3,
    Settings = 4,
    Shop = 5,
    LoadGame = 6,

    /// <summary>The same slots, for whoever wants to begin.</summary>
    NewGame = 7,

    /// <summary>The table with no screen open.</summary>
    Background = 8,
    CreateCharacter = 9,
    CharacterSheet = 10,
    Inventory = 11,
    Tavern = 12,
    DungeonMasterMenu = 13,
    QuestMenu = 14,
    Map = 15,
    TravelMode = 16,
    Rest = 17,
    Crafting = 18,
    Enchanter = 19,
    CreateBattleMenu = 20,
    BattleMode = 21,
    Victory = 22,
    Defeat = 23,
    GameOver = 24,
    Dungeon = 26,
    RedeemCode = 27,
    ResetPlayer = 28,
    Search = 29,
    SecretEncounter = 30,
    Stash = 31,
    Bestiary = 32,
    Handbook = 33,
    Popup = 34,
    UseItem = 35,
    Magazine = 36,
    DailyChallenge = 37,
    Credits = 38,
    GoodieShop = 39,
    CloudSave = 40,
    HotkeySettings = 41,
    ScreenSettings = 42,
    Cheats = 43,
    PlayerSheetWide = 44,
    ShopWide = 46,
    StashWide = 47,
    HudSettings = 48,
    FriendCodePanel = 49,
    GachaChest = 50,
    GachaChestItemDisplay = 51,
    VIP = 52,
    MallScreen = 54,

    /// <summary>The merchant's wheel.</summary>
    AdRoulette = 55,
    WinterEventInfo = 56,
    SharedFolder = 57,
    MerchantTalk = 58,

    /// <summary>Saves from elsewhere to go on with.</summary>
    LegacySaveSelect = 61,
}
