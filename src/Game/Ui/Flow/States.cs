using static FiveChairs.Game.PanelStates;

namespace FiveChairs.Game;

/// <summary>Which panels each screen state shows, besides the common ones.</summary>
public static class States
{
    /// <returns>Null for a value that is no state of its own.</returns>
    public static PanelState? Create(PanelStates state) => state switch
    {
        MainMenu => new(state, "Panel-Menu") { HideHud = true },
        PanelStates.Settings => new(state, "Panel-System") { IsPopUp = true, Pauses = true, OwnPanel = "Panel-System" },
        Shop or Enchanter or Stash or GachaChestItemDisplay => new(state, "Panel-NewShop"),
        LoadGame => new(state, "Panel-LoadGame") { HideHud = true },
        NewGame => new(state, "Panel-OverrideGame") { HideHud = true },
        Background => new(state),
        CreateCharacter or ResetPlayer => new(state, "Panel-NewPlayer") { IncludeTavern = true },
        CharacterSheet => new(state, "Panel-PlayerSheet") { IncludeTavern = true },
        PlayerSheetWide => new(state, "Panel-PlayerSheetWide") { IncludeTavern = true },
        Inventory => new(state, "Panel-PlayerStash") { IncludeTavern = true },
        Tavern => new(state, "Panel-Tavern"),
        DungeonMasterMenu => new(state, "Panel-Master"),
        QuestMenu => new(state, "Panel-QuestCreate"),
        Map or TravelMode => new(state, "Panel-Map") { AllowPause = false },
        Rest => new(state, "Panel-Rest"),
        Crafting => new(state, "Panel-Crafting"),
        CraftingWide => new(state, "Panel-CraftingWide"),
        CreateBattleMenu => new(state, "Panel-Battle"),
        BattleMode => new(state, "Panel-CombatEffects"),
        Victory => new(state, "Panel-Victory") { IsPopUp = true, OwnPanel = "Panel-Victory" },
        Defeat => new(state, "Panel-Defeat"),
        GameOver => new(state, "Panel-GameOver"),
        GetGold => new(state, "Panel-GetGold"),
        Dungeon => new(state, "Panel-Dungeon"),
        RedeemCode => new(state, "Panel-Cheats", "Panel-RedeemCode"),
        Cheats => new(state, "Panel-Cheats") { AllowPause = false },
        Search => new(state, "Panel-Search"),
        PanelStates.SecretEncounter => new(state, "Panel-SecretEncounter"),
        Bestiary => new(state, "Panel-MonsterManual") { IncludePrevious = true },
        UseItem => new(state, "Panel-PlayerUseItem") { IncludePrevious = true },
        WinterEventInfo => new(state, "Panel-WinterEvent") { IncludePrevious = true },
        Handbook => new(state, "Panel-PlayersHandbook") { IncludePrevious = true, IsPopUp = true, Pauses = true, OwnPanel = "Panel-PlayersHandbook" },
        CloudSave => new(state, "Panel-CloudConflict") { IncludePrevious = true, IsPopUp = true, Pauses = true, OwnPanel = "Panel-CloudConflict" },
        CloudSaveOrvanta => new(state, "Panel-CloudConflictOrvanta") { IncludePrevious = true, IsPopUp = true, Pauses = true, OwnPanel = "Panel-CloudConflictOrvanta" },
        Popup => new(state) { IsPopUp = true, Pauses = true },
        Magazine => new(state, "Panel-Magazine"),
        PanelStates.DailyChallenge => new(state, "Panel-DailyChallenge"),
        Credits => new(state, "Panel-Credits") { HideDefaultPanels = true },
        GoodieShop => new(state, "Panel-GoodieShop"),
        HotkeySettings => new(state, "Panel-HotkeySettings"),
        ScreenSettings => new(state, "Panel-ScreenSettings"),
        HudSettings => new(state, "Panel-HudSettings"),
        ShopWide or StashWide => new(state, "Panel-NewShopWide"),
        FriendCodePanel => new(state, "Panel-FriendCode"),
        GachaChest => new(state, "Panel-GachaChestSmall"),
        VIP => new(state, "Panel-VIP"),
        MallScreen => new(state, "Panel-MallScreen"),
        AdRoulette => new(state, "Panel-DailyRewards"),
        _ => null,
    };
}
