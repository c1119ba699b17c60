namespace FiveChairs.Screens;

/// <summary>Sheet, shop and stash can be wide or small. Whoever changes one has all of them in that form from then on.</summary>
public static class WindowForm
{
    private static readonly PanelStates[] Wide = [PanelStates.PlayerSheetWide, PanelStates.ShopWide, PanelStates.StashWide];

    extension(Helper)
    {
        /// <summary>In a fight there is no time for the bag.</summary>
        public static PanelStates SheetState =>
            GameManager.IsPC && MasterManager.Instance is not { IsInBattleMode: true } ? PanelStates.PlayerSheetWide : PanelStates.CharacterSheet;

        public static PanelStates ShopState => GameManager.IsPC ? PanelStates.ShopWide : PanelStates.MallScreen;

        public static PanelStates StashState => GameManager.IsPC ? PanelStates.StashWide : PanelStates.Stash;
    }

    /// <summary>Shows the other form of the screen that is open.</summary>
    public static void Change()
    {
        var (screens, now) = (ScreenHelper.Instance, ScreenHelper.Instance.CurrentPanelState);
        GameManager.IsPC = !Wide.Contains(now);
        screens.Replace(
            now switch
            {
                PanelStates.MallScreen or PanelStates.ShopWide => Helper.ShopState,
                PanelStates.Stash or PanelStates.StashWide => Helper.StashState,
                _ => Helper.SheetState,
            },
            now,
            PanelStates.CharacterSheet); // the small equipment was opened from there
    }

    /// <summary>The same for goods: the other form has the same thing chosen, on the same side.</summary>
    /// <param name="isHeld">It is the party's.</param>
    public static void Change(Item? chosen, bool isHeld)
    {
        Change();
        if (chosen is null || ScreenHelper.Instance.Object.AllBelow<GoodsList>(hiddenToo: false).FirstOrDefault()?.Screen is not { } screen)
            return;
        if (isHeld && screen.Inventory.GetItemIndex(chosen) is >= 0 and var index)
            screen.ShowStashInfo(index);
        else
            screen.SelectItem(chosen);
    }
}
