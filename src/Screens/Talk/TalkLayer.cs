namespace FiveChairs.Screens;

/// <summary>
/// Keeps talk in front of the table, and behind whatever the player opens meanwhile: otherwise words would lie over it
/// and take its keys and clicks. Afterwards the talk goes on.
/// </summary>
/// <param name="depth">Of its panel, at the table.</param>
internal sealed class TalkLayer(int depth) : Component
{
    private const int CoveredDepth = 9; // above the room

    // Before the screen that comes takes its place among the listeners.
    public override void LateFrame()
    {
        var wanted = IsCovered ? CoveredDepth : depth;
        if (Get<Panel>() is var panel && panel.Depth != wanted)
            panel.Depth = wanted;
    }

    private static bool IsCovered => ScreenHelper.Current is { } screens && (screens.IsAsking ? screens.PreviousPanelState : screens.CurrentPanelState) is
        PanelStates.CharacterSheet or PanelStates.PlayerSheetWide or PanelStates.Inventory or PanelStates.Stash or PanelStates.StashWide or PanelStates.Shop or PanelStates.ShopWide
        or PanelStates.Handbook or PanelStates.Bestiary or PanelStates.Magazine or PanelStates.RedeemCode or PanelStates.DailyChallenge or PanelStates.FriendCodePanel
        or PanelStates.GachaChest or PanelStates.GachaChestItemDisplay or PanelStates.AdRoulette or PanelStates.MerchantTalk or PanelStates.MallScreen or PanelStates.GoodieShop or PanelStates.VIP;
}
