/*
 * Checks the ways back after a lost fight: paying with experience or gold, buying gold for gems,
 * or using something from the bag. Lose prepares most tests with a fallen party of level 3, no
 * gold and the GameOver panel open, while two tests lose a real fight. Keys, named buttons and
 * chairs then lead from panel to panel, and Screen tells which one is open. Time is advanced
 * between the steps because panels and popups need it to change.
 */
namespace FiveChairs.Game.Tests;

public class GameOverScreenTests
{
    private static PanelStates Screen => ScreenHelper.Instance.CurrentPanelState;

    /// <summary>
    /// While the first quest isn't completed the party stays where it fell; afterwards it comes to
    /// itself in the village.
    /// </summary>
    [Theory]
    [InlineData(false, "Place_Meadows")]
    [InlineData(true, "Place_SpawnPointVillage")]
    public void Going_on_costs_the_experience_of_the_level_and_no_gold(bool isOnTheWay, string place)
    {
        using var game = Lose(isOnTheWay);
        game.Strike(Key.Escape); // no way round the question
        Assert.Equal(PanelStates.Popup, Screen);
        game.Press("Button-1");
        game.Advance(3);
        Assert.Equal((PanelStates.DungeonMasterMenu, place), (Screen, Journey.Current.Place));
        // Lose gave each of them 20 experience at level 3: that is gone, the level stays, and they
        // get up with a single hit point.
        Assert.All(Party.Current.Players.Values, static member => Assert.Equal((false, 1, 0, 3), (member.IsDead, member.HpTarget, member.Experience, member.Level)));
        game.Press(isOnTheWay ? "Button-Inn" : "Button-Rest");
    }

    [Fact]
    public void Whoever_says_no_is_asked_again_at_the_graves()
    {
        using var game = Lose(isOnTheWay: true);
        game.Press("GameOver_Continue_Button");
        game.Press("Button-Cancel");
        game.Advance(1);
        Assert.All(Party.Current.Players.Values, static member => Assert.True(member.IsDead));
        // With everybody dead and no gold for even one, a chair leads back to the GameOver panel
        // and not to a popup about this one member.
        MasterManager.Instance!.Chair(1);
        Assert.Equal(PanelStates.GameOver, Screen);
    }

    [Fact]
    public void Gold_for_gems_leads_back_to_the_graves()
    {
        using var game = Lose(isOnTheWay: true);
        Assert.Null(game.Scene.Root.FindNamed("GameOver_Gold_Button", hiddenToo: false)); // he couldn't pay for it
        // The panel is left and opened again so that it takes the new gems into account; the
        // button was missing without them.
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        Purse.Current.GainHardCurrency(20);
        ScreenHelper.Instance.Trigger(PanelStates.GameOver);
        game.Press("GameOver_Gold_Button");
        game.Advance(1);
        Assert.Equal(PanelStates.MallScreen, Screen);
        // Raising one of level 3 costs 50, so 60 is enough for the first but not for both.
        Purse.Current.GainGold(60);
        game.Strike(Key.Escape);
        game.Advance(1);
        Assert.Equal(PanelStates.DungeonMasterMenu, Screen);
        game.Strike(Key.Enter);
        game.Advance(0.5f);
        Assert.Equal(PanelStates.Popup, Screen); // the first gravestone asks
    }

    /// <summary>
    /// The mall is the panel already open when the others are triggered, so its row tests the
    /// direct way back and the others a detour through one more panel.
    /// </summary>
    [Theory]
    [InlineData(PanelStates.MallScreen)]
    [InlineData(PanelStates.GoodieShop)]
    [InlineData(PanelStates.GachaChest)]
    [InlineData(PanelStates.DailyChallenge)]
    [InlineData(PanelStates.Handbook)]
    [InlineData(PanelStates.Settings)]
    public void Whoever_looks_for_gold_after_a_lost_fight_comes_back_to_the_graves(PanelStates further)
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        SaveManager.Instance.SharedSave.Gold = 0;
        Purse.Current.GainHardCurrency(20); // without them nobody offers gold
        foreach (var member in Party.Current.Players.Values)
        {
            // The level is set before the blow, since the price at the graves depends on it.
            member.Level = 3;
            member.ApplyDamage(9999, armorPiercing: true);
        }

        game.Until(static () => Screen == PanelStates.GameOver, "the end", 10);
        game.Advance(2);
        game.Press("GameOver_Gold_Button");
        game.Advance(3);
        Assert.Equal(PanelStates.MallScreen, Screen);
        ScreenHelper.Instance.Trigger(further);
        game.Advance(3);
        Assert.Equal(further, Screen);
        Purse.Current.GainGold(60);
        game.Strike(Key.Escape);
        // From a further panel the first Escape leads only to the mall, and a second one is needed
        // to leave that.
        if (further != PanelStates.MallScreen)
        {
            game.Advance(2);
            Assert.Equal(PanelStates.MallScreen, Screen);
            game.Strike(Key.Escape);
        }

        // Both must hold: the menu is open, and the lost fight has been ended and isn't waiting
        // behind it.
        game.Until(static () => Screen == PanelStates.DungeonMasterMenu && !BattleManager.Instance!.InBattle, "the graves", 10);
        game.Advance(1);
        MasterManager.Instance!.Chair(Party.Current.Players.Values[0].SeatIndex);
        Assert.Equal(PanelStates.Popup, Screen);
    }

    [Fact]
    public void Whoever_read_a_sheet_as_the_last_one_fell_comes_back_to_the_graves_from_the_next()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        SaveManager.Instance.SharedSave.Gold = 0;
        // The sheet is open while the last one falls, so a place to return to has already been
        // remembered when the next sheet is opened.
        MasterManager.Instance!.OpenSheet();
        foreach (var member in Party.Current.Players.Values)
        {
            member.Level = 3;
            member.ApplyDamage(9999, armorPiercing: true);
        }

        game.Until(static () => Screen == PanelStates.GameOver, "the end", 10);
        MasterManager.Instance.Chair(Party.Current.Players.Values[0].SeatIndex);
        game.Advance(1);
        Assert.Equal(PanelStates.CharacterSheet, Screen);
        game.Strike(Key.Escape);
        // The way back must be that of the second sheet, the GameOver panel, not that of the
        // first.
        Assert.Equal(PanelStates.GameOver, Screen);
    }

    /// <summary>Two of level 3 cost 50 gold each.</summary>
    [Theory]
    [InlineData(50, false, "Help up [icon_gold] 50|Later")]
    [InlineData(0, true, "Help up [icon_gold] [EE7A5C]50[-]|Later")]
    [InlineData(0, false, null)]
    public void A_gravestone_asks_for_gold_as_long_as_anybody_stands_or_can_be_raised(int gold, bool isOneUp, string? ways)
    {
        using var game = Lose(isOnTheWay: true);
        SaveManager.Instance.SharedSave.Gold = gold;
        var (fallen, other) = (Party.Current.Players.Values[0], Party.Current.Players.Values[1]);
        // Only the flag is changed, which is enough for one member to count as standing.
        other.IsDead = !isOneUp;
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        MasterManager.Instance!.Chair(fallen.SeatIndex);
        game.Advance(0.5f);
        Assert.Equal(ways is null ? PanelStates.GameOver : PanelStates.Popup, Screen);
        if (ways is null)
            return;
        // Assert.Single makes sure that no second popup lies over the first; joining the texts
        // checks their order as well.
        Assert.Equal(ways, string.Join('|', Assert.Single(game.Scene.Root.AllBelow<Popup>(hiddenToo: false)).Object.AllBelow<SimpleButton>(hiddenToo: false).Select(static button => button.Text)));
        game.Press("Button-1");
        game.Advance(1);
        // No gold is left in either case: 50 - 50 = 0, or there was none and the member stays
        // dead.
        Assert.Equal((gold == 0, 0), (fallen.IsDead, SaveManager.Instance.SharedSave.Gold));
        if (gold > 0)
        {
            // Gold brings back full health, unlike the single hit point for those who pay with
            // experience.
            Assert.Equal((fallen.MaxHP, PanelStates.DungeonMasterMenu), (fallen.HpTarget, Screen));
            return;
        }

        game.Press("Button-1"); // whoever stands can earn it right here
        Assert.Equal(PanelStates.CreateBattleMenu, Screen);
    }

    [Fact]
    public void What_in_the_bag_raises_the_fallen_is_a_press_away()
    {
        using var game = Lose(isOnTheWay: true);
        Bag.Current.AddItemToInventory(TestGame.Thing("Wake-Up Pancake"), 1);
        game.Press("GameOver_Continue_Button");
        // The second button is there because of the pancake; it leads to the sheet where it can be
        // used.
        game.Press("Button-2");
        game.Press("PlayerSheet_UseItem");
        game.Advance(0.5f);
        game.Strike(Key.Enter); // there is nothing else
        game.Press("Button-Ok");
        game.Strike(Key.Escape);
        game.Strike(Key.Escape);
        game.Advance(1);
        // One pancake raises one member and the rest stay dead, yet the party is back in the menu
        // and can rest.
        Assert.Equal((PanelStates.DungeonMasterMenu, 1), (Screen, Party.Current.PlayersAlive()));
        game.Press("Button-Rest");
    }

    /// <summary>Neither gold nor anybody who could earn it: the same key leads on all the same.</summary>
    [Fact]
    public void Nobody_gets_stuck_on_the_floor()
    {
        using var game = Lose(isOnTheWay: true);
        // Six strikes are the limit, so a dead end fails the test below instead of running
        // forever.
        for (var strikes = 0; strikes < 6 && Party.Current.PlayersAlive() == 0; strikes++)
        {
            game.Strike(Key.Enter);
            game.Advance(1);
        }

        Assert.Equal((PanelStates.DungeonMasterMenu, Party.Current.Players.Count), (Screen, Party.Current.PlayersAlive()));
    }

    /// <summary>
    /// Leaves the party dead before the GameOver panel. Level and experience are set before the
    /// blow, and the last Advance lets the panel open fully. The caller has to dispose of the game.
    /// </summary>
    private static TestGame Lose(bool isOnTheWay)
    {
        var game = new TestGame().StartCampaign().SilenceMerchant();
        SaveManager.Instance.SharedSave.Gold = 0;
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = isOnTheWay;
        Journey.Current.ChangePlace("Place_Meadows", changeMusic: false);
        foreach (var member in Party.Current.Players.Values)
        {
            (member.Level, member.Experience) = (3, 20);
            member.ApplyDamage(9999, armorPiercing: true);
        }

        ScreenHelper.Instance.Trigger(PanelStates.GameOver);
        game.Advance(3);
        return game;
    }
}
