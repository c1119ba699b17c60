namespace FiveChairs.Game.Tests;

public class GameOverScreenTests
{
    private static PanelStates Screen => ScreenHelper.Instance.CurrentPanelState;

    [Theory]
    [InlineData(false, "Place_Meadows")]
    [InlineData(true, "Place_SpawnPointVillage")]
    public void Going_on_costs_the_experience_of_the_level_and_no_gold(bool isOnTheWay, string place)
    {
        using var game = Lose(isOnTheWay);
        game.Strike(Key.Escape); // no way round the question
        Assert.Equal(PanelStates.Popup, Screen);
        game.Press("Button-Ok");
        game.Advance(3);
        Assert.Equal((PanelStates.DungeonMasterMenu, place), (Screen, Journey.Current.Place));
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
        MasterManager.Instance!.Chair(1);
        Assert.Equal(PanelStates.GameOver, Screen);
    }

    [Fact]
    public void Whoever_wakes_up_at_home_goes_back_for_nothing_however_often()
    {
        using var game = Lose(isOnTheWay: true);
        var place = Journey.Current.Place;
        game.Press("GameOver_Continue_Button");
        game.Press("Button-Ok");
        game.Advance(1);
        Assert.Equal(Journey.Current.DefaultPlace, Journey.Current.Place);
        Journey.Current.ChangePlace("Place_Farm", changeMusic: false);
        Revival.GoOnWithoutGold(); // beaten there, too
        Assert.All([place, "Place_Farm"], static lost => Assert.True(Fare.IsTreated(RouteFinder.FindOptimalPath(Journey.Current.Place, lost)), lost));

        game.Agree(new()); // by the plain rules it has to be paid
        Journey.Current.ChangePlace("Place_Swamp", changeMusic: false);
        Revival.GoOnWithoutGold();
        Assert.DoesNotContain("Place_Swamp", SaveManager.Instance.CampaignSave!.FreeJourneys);
    }

    [Fact]
    public void Gold_for_gems_leads_back_to_the_graves()
    {
        using var game = Lose(isOnTheWay: true);
        Assert.Null(game.Scene.Root.FindNamed("GameOver_Gold_Button", hiddenToo: false)); // he couldn't pay for it
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        Purse.Current.GainHardCurrency(20);
        ScreenHelper.Instance.Trigger(PanelStates.GameOver);
        game.Press("GameOver_Gold_Button");
        game.Advance(1);
        Assert.Equal(PanelStates.MallScreen, Screen);
        Purse.Current.GainGold(60);
        game.Strike(Key.Escape);
        game.Advance(1);
        Assert.Equal(PanelStates.DungeonMasterMenu, Screen);
        Assert.Equal(Party.Current.Players.Count, ScreenHelper.Instance.GetScreen("Panel-Master")!.AllBelow<GravePrice>(hiddenToo: false).Count());
        game.Strike(Key.Enter);
        game.Advance(0.5f);
        Assert.Equal(PanelStates.Popup, Screen); // the first gravestone asks
    }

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
        if (further != PanelStates.MallScreen)
        {
            game.Advance(2);
            Assert.Equal(PanelStates.MallScreen, Screen);
            game.Strike(Key.Escape);
        }

        game.Until(static () => Screen == PanelStates.DungeonMasterMenu && !BattleManager.Instance!.InBattle, "the graves", 10);
        game.Advance(1);
        MasterManager.Instance!.Chair(Party.Current.Players.Values[0].SeatIndex);
        Assert.Equal(PanelStates.Popup, Screen);
    }

    [Fact]
    public void Who_gets_up_for_nothing_does_so_though_the_others_cannot_be_paid_for()
    {
        using var game = Lose(isOnTheWay: true);
        var (free, dear) = (Party.Current.Players.Values[0], Party.Current.Players.Values[1]);
        free.Level = 1;
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        MasterManager.Instance!.Chair(dear.SeatIndex);
        Assert.Equal(PanelStates.GameOver, Screen);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        MasterManager.Instance.Chair(free.SeatIndex);
        Assert.Equal(PanelStates.Popup, Screen);
        game.Press("Button-1");
        game.Advance(1);
        Assert.Equal((false, true), (free.IsDead, dear.IsDead));
    }

    [Theory]
    [InlineData(50, "Button-1", 0, 1)] // only this one
    [InlineData(50, "Button-2", 50, 2)] // like a party without gold
    [InlineData(50, "Button-Cancel", 50, 0)]
    [InlineData(100, "Button-1", 0, 2)] // there is enough for both
    [InlineData(100, "Button-2", 50, 1)]
    public void Some_gold_is_never_worse_than_none(int gold, string answer, int left, int standing)
    {
        using var game = Lose(isOnTheWay: true);
        SaveManager.Instance.SharedSave.Gold = gold;
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        MasterManager.Instance!.Chair(Party.Current.Players.Values[0].SeatIndex);
        game.Press(answer);
        game.Advance(1);
        if (answer == "Button-2" && gold < 100)
        {
            game.Press("Button-Cancel"); // it costs experience: one may think again
            game.Advance(1);
            Assert.Equal((PanelStates.DungeonMasterMenu, 0), (Screen, Party.Current.PlayersAlive()));
            MasterManager.Instance.Chair(Party.Current.Players.Values[0].SeatIndex);
            game.Press(answer);
            game.Press("Button-Ok");
            game.Advance(3);
        }

        Assert.Equal(standing > 0, game.Scene.Root.FindNamed("Button-Map", hiddenToo: false) is not null); // the journey goes on
        Assert.Equal((PanelStates.DungeonMasterMenu, left, standing), (Screen, SaveManager.Instance.SharedSave.Gold, Party.Current.PlayersAlive()));
    }

    [Theory]
    [InlineData("Place_Meadows", 0)]
    [InlineData("Place_BigTown", 0)] // its merchant has something cheaper
    [InlineData("Place_Meadows", 1)]
    public void Nobody_spends_anything_on_a_grave_by_pressing_the_same_key(string place, int pancakes)
    {
        using var game = Lose(isOnTheWay: true);
        Journey.Current.ChangePlace(place, changeMusic: false);
        if (pancakes > 0)
            Bag.Current.AddItemToInventory(TestGame.Thing("Wake-Up Pancake"), pancakes);
        SaveManager.Instance.SharedSave.Gold = 20_000; // nobody would miss the price
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        game.Advance(1);
        game.Strike(Key.Enter); // the first gravestone has the focus
        game.Advance(0.3f);
        Assert.Equal(PanelStates.Popup, Screen);
        game.Strike(Key.Enter);
        game.Advance(0.3f);
        Assert.Equal((PanelStates.DungeonMasterMenu, 20_000, 0), (Screen, SaveManager.Instance.SharedSave.Gold, Party.Current.PlayersAlive()));
    }

    [Fact]
    public void Where_the_others_can_go_on_the_way_without_gold_has_to_be_chosen()
    {
        using var game = Lose(isOnTheWay: true);
        Party.Current.Players.Values[1].IsDead = false;
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        for (var again = 0; again < 2; again++)
        {
            MasterManager.Instance!.Chair(Party.Current.Players.Values[0].SeatIndex);
            game.Advance(0.3f);
            Assert.Equal("Later", ControllerSelector.Instance.CurrentSelection?.Text);
            game.Strike(Key.Enter);
            game.Advance(0.3f);
        }
    }

    /// <summary>With gold for one of two, or for none; with something in the bag, and with somebody up again already.</summary>
    [Theory]
    [InlineData(50, 0, false, "Help up [icon_gold]50|All, without gold|Later")]
    [InlineData(50, 1, false, "Wake-Up Pancake|Help up [icon_gold]50|All, without gold|Later")]
    [InlineData(0, 1, false, "Wake-Up Pancake|All, without gold|Later")]
    [InlineData(49, 0, true, "All, without gold|Later")]
    [InlineData(49, 1, true, "Wake-Up Pancake|All, without gold|Later")]
    [InlineData(50, 1, true, "Wake-Up Pancake|Help up [icon_gold]50|Later")] // enough for everybody who is left
    [InlineData(100, 0, false, "All, [icon_gold]100|Help up [icon_gold]50|Later")]
    [InlineData(100, 1, false, "Wake-Up Pancake|Help up [icon_gold]50|Later")]
    [InlineData(50, 0, true, "Help up [icon_gold]50|Later")]
    public void A_gravestone_offers_each_way_that_is_open_and_no_other(int gold, int pancakes, bool isOneUp, string ways)
    {
        using var game = Lose(isOnTheWay: true);
        SaveManager.Instance.SharedSave.Gold = gold;
        if (pancakes > 0)
            Bag.Current.AddItemToInventory(TestGame.Thing("Wake-Up Pancake"), pancakes);
        if (isOneUp)
            Party.Current.Players.Values[1].IsDead = false;
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        MasterManager.Instance!.Chair(Party.Current.Players.Values[0].SeatIndex);
        game.Advance(0.3f);
        var buttons = Assert.Single(game.Scene.Root.AllBelow<Popup>(hiddenToo: false)).Object.AllBelow<SimpleButton>(hiddenToo: false).ToList();
        Assert.Equal(ways, string.Join('|', buttons.Select(static button => button.Text)));
        if (buttons.Find(static button => button.Text == "All, without gold") is not { } all)
            return;
        game.Press(all.Name);
        game.Press("Button-Ok");
        game.Advance(3);
        Assert.Equal((gold, 2, Journey.Current.DefaultPlace), (SaveManager.Instance.SharedSave.Gold, Party.Current.PlayersAlive(), Journey.Current.Place));
    }

    [Theory]
    [InlineData(100, false)]
    [InlineData(150, true)]
    public void The_merchant_is_named_when_he_helps_for_less(int gold, bool isNamed)
    {
        using var game = Lose(isOnTheWay: true);
        Journey.Current.ChangePlace(Journey.Current.DefaultPlace, changeMusic: false);
        foreach (var member in Party.Current.Players.Values)
            member.Level = 12;
        Party.Current.Players.Values[1].IsDead = false;
        SaveManager.Instance.SharedSave.Gold = gold;
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        MasterManager.Instance!.Chair(Party.Current.Players.Values[0].SeatIndex);
        game.Advance(0.3f);
        Assert.Equal(isNamed, game.Scene.Root.AllBelow<Label>(hiddenToo: false).Any(static label => label.PlainText.Contains("Wake-Up Pancake", StringComparison.Ordinal)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_wakes_the_fallen_leads_from_the_end_to_the_graves(bool isInBag)
    {
        using var game = Lose(isOnTheWay: true);
        if (isInBag)
            Bag.Current.AddItemToInventory(TestGame.Thing("Wake-Up Pancake"), 1);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        ScreenHelper.Instance.Trigger(PanelStates.GameOver);
        game.Advance(2);
        Assert.Equal(isInBag, game.Scene.Root.FindNamed("Button-Wake", hiddenToo: false) is not null);
        game.Strike(Key.Enter); // whoever just presses on is led to what costs nothing
        game.Advance(1);
        Assert.Equal(isInBag ? PanelStates.DungeonMasterMenu : PanelStates.Popup, Screen);
        if (!isInBag)
            return;
        game.Strike(Key.Enter); // the first gravestone has the focus
        game.Advance(0.5f);
        game.Press("Button-1");
        game.Advance(1);
        Assert.Equal((1, 0), (Party.Current.PlayersAlive(), Bag.Current.ItemInventory.Count(static held => held.Key.Name == "Wake-Up Pancake")));
    }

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
