/*
 * Checks the button that switches the sheet, the shop and the stash between a small and a wide
 * form. Each test opens a window through ScreenHelper or the game, presses Button-Form and then
 * looks at the panel state, at the selection or at where Escape leads. The form is one choice for
 * all three windows, which Helper reports as SheetState, ShopState and StashState. A changed
 * window takes the place of the former one, so one Escape is enough to leave it.
 */
namespace FiveChairs.Game.Tests;

public sealed class WindowFormTests : IDisposable
{
    private readonly TestGame _game = new TestGame().StartCampaignWith(500, ("Bathrobe", 1), ("Carrot", 2));

    private static PanelStates State => ScreenHelper.Instance.CurrentPanelState;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(PanelStates.CharacterSheet, PanelStates.PlayerSheetWide)]
    [InlineData(PanelStates.MallScreen, PanelStates.ShopWide)]
    [InlineData(PanelStates.Stash, PanelStates.StashWide)]
    public void The_button_beside_the_cross_changes_all_windows_and_no_way_leads_back_to_the_other_form(PanelStates small, PanelStates wide)
    {
        // The menu comes first so that Escape has a known place to return to.
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        ScreenHelper.Instance.Trigger(small);
        _game.Advance(0.3f);
        _game.Press("Button-Form");
        _game.Advance(0.3f);
        // Only one window was open, yet the states of all three must have become wide.
        Assert.Equal((wide, PanelStates.PlayerSheetWide, PanelStates.ShopWide, PanelStates.StashWide), (State, Helper.SheetState, Helper.ShopState, Helper.StashState));
        _game.Strike(Key.Escape);
        Assert.Equal(PanelStates.DungeonMasterMenu, State);

        ScreenHelper.Instance.Trigger(wide);
        _game.Advance(0.3f);
        _game.Press("Button-Form");
        Assert.Equal((small, PanelStates.CharacterSheet), (State, Helper.SheetState));
        _game.Strike(Key.Escape);
        Assert.Equal(PanelStates.DungeonMasterMenu, State);
    }

    [Fact]
    public void The_equipment_becomes_the_wide_sheet_with_the_same_thing_chosen()
    {
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        ScreenHelper.Instance.Trigger(PanelStates.CharacterSheet);
        // The inventory is opened over the character sheet. After the change a single Escape must
        // reach the menu, so neither of the two may remain on the way back.
        var stash = _game.OpenScreen<PlayerStash>(PanelStates.Inventory);
        stash.SetSelected(SlotType.Stash, 1);
        _game.Press("Button-Form");
        Assert.True(TestGame.Screen<PlayerSheetWide>().IsSelected(SlotType.Stash, 1));
        _game.Strike(Key.Escape);
        Assert.Equal(PanelStates.DungeonMasterMenu, State);
    }

    [Theory]
    [InlineData(PanelStates.MallScreen)]
    [InlineData(PanelStates.ShopWide)]
    public void Whoever_changes_the_merchants_window_has_been_there_once(PanelStates shop)
    {
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        ScreenHelper.Instance.Trigger(shop);
        _game.Advance(0.3f);
        _game.Press("Button-Form");
        _game.Advance(0.3f);
        _game.Strike(Key.Escape);
        // The visit passes through two shop windows but must count once: 0 would mean that it was
        // missed, 2 that the change of form was taken for a second visit.
        Assert.Equal((PanelStates.DungeonMasterMenu, 1), (State, AchievementService.ProgressOf(AchievementID.ImJustLooking)));
    }

    [Fact]
    public void The_chosen_good_stays_chosen()
    {
        _game.OpenScreen<MallScreen>(PanelStates.MallScreen);
        var shop = ScreenHelper.Instance.Object.AllBelow<NewShopScreen>(hiddenToo: false).Single();
        // A tab and a good are picked on purpose, so that a window which merely opened at its
        // start would not pass for one that kept the choice.
        shop.ChangeTab(2);
        shop.ShowInfo(3);
        var chosen = shop.Object.AllBelow<GoodsList>().Single().SelectedItem!; // just chosen
        _game.Press("Button-Form");
        _game.Advance(0.3f);
        Assert.Equal(chosen, Chosen<NewShopScreenWide>());
        _game.Press("Button-Form");
        _game.Advance(0.3f);
        Assert.Equal(chosen, Chosen<NewShopScreen>());

        // Single throws unless exactly one window of type T, with exactly one list in it, is in
        // sight, so a change of form that didn't happen fails here too.
        static Item? Chosen<T>()
            where T : Component => ScreenHelper.Instance.Object.AllBelow<T>(hiddenToo: false).Single().Object.AllBelow<GoodsList>(hiddenToo: false).Single().SelectedItem;
    }
}
