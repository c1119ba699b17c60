namespace FiveChairs.Screens;

/// <summary>Which panels each screen state shows, besides the common ones.</summary>
public static class States
{
    /// <returns>Null for a value that is no state of its own.</returns>
    public static PanelState? Create(PanelStates state) => state switch
    {
        PanelStates.MainMenu => new(state, "Panel-Menu") { HideHud = true },
        PanelStates.Settings => new(state, "Panel-System") { IsPopUp = true, Pauses = true, OwnPanel = "Panel-System" },
        PanelStates.Shop or PanelStates.Enchanter or PanelStates.Stash or PanelStates.GachaChestItemDisplay => new(state, "Panel-NewShop"),
        PanelStates.LoadGame => new(state, "Panel-LoadGame") { HideHud = true },
        PanelStates.Background => new(state),
        PanelStates.CreateCharacter or PanelStates.ResetPlayer => new(state, "Panel-NewPlayer") { IncludeTavern = true },
        PanelStates.CharacterSheet => new(state, "Panel-PlayerSheet") { IncludeTavern = true },
        PanelStates.PlayerSheetWide => new(state, "Panel-PlayerSheetWide") { IncludeTavern = true },
        PanelStates.Inventory => new(state, "Panel-PlayerStash") { IncludeTavern = true },
        PanelStates.Tavern => new(state, "Panel-Tavern"),
        PanelStates.DungeonMasterMenu => new(state, "Panel-Master"),
        PanelStates.QuestMenu => new(state) { HideHud = true, Choice = static () => QuestBook.Current.CurrentQuest is null ? "Panel-QuestCreate" : "Panel-Quest" },
        PanelStates.Map or PanelStates.TravelMode => new(state, "Panel-Map") { AllowPause = false },
        PanelStates.Rest => new(state, "Panel-Rest"),
        PanelStates.Crafting => new(state, "Panel-Crafting"),
        PanelStates.CraftingWide => new(state, "Panel-CraftingWide"),
        PanelStates.CreateBattleMenu => new(state, "Panel-Battle"),
        PanelStates.BattleMode => new(state, "Panel-CombatEffects"),
        PanelStates.Victory => new(state, "Panel-Victory") { IsPopUp = true, OwnPanel = "Panel-Victory" },
        PanelStates.Defeat => new(state, "Panel-Defeat"),
        PanelStates.GameOver => new(state, "Panel-GameOver"),
        PanelStates.Dungeon => new(state, "Panel-Dungeon") { HideHud = true },
        PanelStates.Search => new(state, "Panel-Search"),
        PanelStates.SecretEncounter => new(state, "Panel-SecretEncounter"),
        PanelStates.Bestiary => new(state, "Panel-MonsterManual") { IncludePrevious = true },
        PanelStates.UseItem => new(state, "Panel-PlayerUseItem") { IncludePrevious = true },
        PanelStates.WinterEventInfo => new(state, "Panel-WinterEvent") { IncludePrevious = true },
        PanelStates.Handbook => new(state, "Panel-PlayersHandbook") { IncludePrevious = true, IsPopUp = true, Pauses = true, OwnPanel = "Panel-PlayersHandbook" },
        PanelStates.CloudSave => new(state, "Panel-CloudConflict") { IncludePrevious = true, IsPopUp = true, Pauses = true, OwnPanel = "Panel-CloudConflict" },
        PanelStates.Popup => new(state) { IsPopUp = true, Pauses = true },
        PanelStates.DailyChallenge => new(state, "Panel-DailyChallenge") { HideHud = true },
        PanelStates.Credits => new(state, "Panel-Credits") { HideDefaultPanels = true },
        PanelStates.GoodieShop => new(state, GoodieShopScreen.PanelName) { HideHud = true },
        PanelStates.HotkeySettings => new(state, "Panel-HotkeySettings"),
        PanelStates.ScreenSettings => new(state, "Panel-ScreenSettings"),
        PanelStates.HudSettings => new(state, "Panel-HudSettings"),
        PanelStates.ShopWide or PanelStates.StashWide => new(state, "Panel-NewShopWide"),
        PanelStates.GachaChest => new(state, GachaScreen.PanelName) { HideHud = true },
        PanelStates.VIP => new(state, "Panel-VIP"),
        PanelStates.MallScreen => new(state, "Panel-MallScreen"),
        _ => null,
    };
}
