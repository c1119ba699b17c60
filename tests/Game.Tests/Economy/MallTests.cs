/*
 * Plays the mall as a customer would: choosing stalls and rows, answering the questions, and using
 * keys as well as clicks. The constructor sets 1000 diamonds beside the campaign's 500 gold and
 * opens the mall, so each test begins on the open screen. Most purchases go through Buy, and the
 * tests then compare the shared save, the diamond ledger and the bag with the prices shown. Others
 * follow the way through the stalls and back out, or look after treasures and instruments, which
 * GiveTreasures hands out and tidies up.
 */
namespace FiveChairs.Game.Tests;

public sealed class MallTests : IDisposable
{
    private readonly TestGame _game = new TestGame().RollFreely().StartCampaignWith(500);
    private readonly MallScreen _mall;

    public MallTests()
    {
        Purse.Current.GainHardCurrency(1000 - Shared.HardCurrency);
        // Opened after the diamonds are there, so the first view already knows the balance.
        _mall = _game.OpenScreen<MallScreen>(PanelStates.MallScreen);
    }

    private static BundlesService Bundles => BackendManager.Current!.Bundles; // the whole game has one

    private static SaveData.General Shared => SaveManager.Instance.SharedSave;

    public void Dispose() => _game.Dispose();

    /// <summary>Chooses a row and presses what lies over it until the thing is bought.</summary>
    private void Buy(MallTab tab, string id)
    {
        // The frame lets the new stall build its rows before one is searched. Button-Buy only
        // brings up the question, and Button-Ok pays. An id that isn't shown, or is shown twice,
        // makes Single throw.
        _mall.ChangeTab(tab);
        _game.Frame();
        var row = _game.Scene.Root.AllBelow<MallRow>(hiddenToo: false).Single(row => row.Good.Id == id);
        row.Button.Click();
        _game.Press("Button-Buy");
        _game.Advance(0.2f);
        _game.Press("Button-Ok");
        _game.Advance(0.2f);
    }

    [Fact]
    public void A_class_can_be_chosen_once_it_is_bought()
    {
        var warlock = GameLibrary.Instance.FindClass("Class-Warlock")!;
        Assert.False(warlock.IsUnlocked);
        Buy(MallTab.Characters, "Mag1_Article4");
        // The class costs 75, so 925 are left in both the save and the ledger.
        Assert.Equal((true, 925, 925), (warlock.IsUnlocked, Shared.HardCurrency, DiamondLedger.Current?.Balance));
        Assert.Throws<InvalidOperationException>(() => _game.Press("Button-Buy")); // once is enough
    }

    [Fact]
    public void A_treasure_comes_to_this_campaign_and_to_every_later_one_once()
    {
        Buy(MallTab.UnlockItems, "Mag1_Article1");
        Assert.Equal(1, Held("Ladybird of Life"));
        // Handing out the treasures again must not bring a second one to a campaign that has it.
        MagazineInfo.GiveTreasures();
        Assert.Equal(1, Held("Ladybird of Life"));
        GameManager.Instance.ExitGame(save: true);
        GameManager.Instance.CreateNewGame(1);
        _game.Advance(1);
        Assert.Equal(1, Held("Ladybird of Life"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_treasure_or_an_instrument_that_finds_no_room_is_said_to_be_in_the_stash(bool isTreasure)
    {
        foreach (var item in GameLibrary.Instance.Items.Where(static item => item.AvailableInGachaChest).Take(Bag.InventorySlots))
            Bag.Current.AddItemToInventory(item, 1, ignoreNotice: true);
        // The name of the instrument is read before the claim, because the claim moves
        // CurrentReward on to the next one.
        var wanted = TestGame.Thing(isTreasure ? "Ladybird of Life" : VIPLocalCache.CurrentReward);
        if (isTreasure)
        {
            Buy(MallTab.UnlockItems, "Mag1_Article1");
        }
        else
        {
            // A new game plus brings the token with which the instrument is claimed.
            _game.Finish(BackendManager.Current!.Vip.ReportNewGamePlus(1));
            Assert.True(_game.Finish(BackendManager.Current.Vip.ClaimReward()));
        }

        // Nothing in the full bag and one in the stash.
        Assert.Equal((0, 1), (Held(wanted.Name), Bag.Current.ItemStash.GetValueOrDefault(wanted)));
        if (!isTreasure)
            ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu); // after its great moment
        // The message may come a little later, so it is awaited for up to 5 instead of being read
        // at once.
        _game.Until(() => _game.Scene.Root.AllBelow<Label>(hiddenToo: false).Any(static label => label.PlainText.Contains("sent to the stash.", StringComparison.Ordinal)), "the news", 5);
    }

    [Fact]
    public void Gold_costs_diamonds()
    {
        Buy(MallTab.Gold, "gold_03");
        // 500 + 5500 gold for 100 of the 1000 diamonds.
        Assert.Equal((6000, 900), (Shared.Gold, Shared.HardCurrency));
    }

    [Fact]
    public void A_people_on_offer_explains_its_talent()
    {
        _mall.ChangeTab(MallTab.Bundles);
        _game.Frame();
        Assert.Throws<InvalidOperationException>(() => _game.Press("Button-Talent")); // bread has none
        _game.Scene.Root.AllBelow<MallRow>(hiddenToo: false).Single(static row => row.Good.Id == "whitebeard_bundle").Button.Click();
        _game.Press("Button-Talent");
        _game.Frame();
        var people = GameLibrary.Instance.GetRaceByName("Race-Whitebeard")!; // in the content
        var words = _game.Scene.Root.AllBelow<PopupSkillDescription>().Single().Object.AllBelow<Label>(hiddenToo: false).Select(static label => label.Text).ToList();
        // Other labels may be in the popup; the names of the people and of its talent have to be
        // among them.
        Assert.Superset(new HashSet<string> { people.TranslatedRaceName, people.PassiveSkill!.SkillName }, words.ToHashSet());
    }

    /// <summary>
    /// The value is the percentage above the usual rate: 2500 for 50 is 50 gold a diamond and
    /// counts as 0, 5500 for 100 is 55 and therefore 10.
    /// </summary>
    [Theory]
    [InlineData(5500, 100, 10)]
    [InlineData(2500, 50, 0)]
    public void Gold_is_compared_with_its_usual_price(int gold, int diamonds, int value) => Assert.Equal(value, GoldExchange.CalculateValue(gold, diamonds));

    [Fact]
    public void Everything_in_a_bundle_arrives_and_what_is_owned_isnt_offered_again()
    {
        Buy(MallTab.Featured, "starter_kit");
        // 500 + 1000 gold and 1000 - 40 diamonds, with the items in the bag of the running
        // campaign.
        Assert.Equal((1500, 960, 5, 1), (Shared.Gold, Shared.HardCurrency, Held("Healing Broth"), Held("Loaded Die")));
        // The dialogs that follow a purchase have to be gone before the next stall can be used.
        CloseDialogs();
        Assert.False(Bundles.IsAvailable("starter_kit"));
        Assert.Equal(MallTab.Bundles, _mall.CurrentSubState); // it was the last one there

        Buy(MallTab.Bundles, "whitebeard_bundle");
        CloseDialogs();
        Assert.True(GameLibrary.Instance.GetRaceByName("Race-Whitebeard")!.IsUnlocked);
        Assert.False(Bundles.IsAvailable("whitebeard_bundle"));

        Shared.Goodies.UnlockedGoodies.Add("Armchair");
        Shared.Goodies.GoodieLevels["Armchair"] = 1; // built a moment ago: it isn't paid for in vain
        Buy(MallTab.Bundles, "room_starter");
        // The Armchair was at level 1 and goes up to 2; the other two pieces are new and start at
        // 1.
        Assert.Equal([2, 1, 1], new[] { "Armchair", "PottedPalm", "CookieJar" }.Select(static piece => GoodieManager.Instance?.GetGoodie(piece)?.GetLevel ?? 0));
        // One token for each of the three bundles bought here.
        Assert.Equal(3, VIPLocalCache.Count);
    }

    /// <summary>Whoever has enough can have it all, each for the price that is shown.</summary>
    [Fact]
    public void A_rich_player_gets_everything_for_what_it_says()
    {
        Purse.Current.GainHardCurrency(100_000);
        var backend = BackendManager.Current!; // the whole game has one
        var spent = 0;
        var before = Shared.HardCurrency;
        foreach (var piece in GoodieManager.Instance!.AllGoodies.Where(static piece => piece is { Purchasable: true, IsPlaceholder: false }))
        {
            // The price is asked anew for each level, and the loop ends when PriceOf has none left
            // to give. The piece must then be at its highest level.
            while (GoodieManager.Instance.PriceOf(piece) is { } price)
            {
                spent += price;
                Assert.True(_game.Finish(backend.Furniture.Purchase(piece)), piece.Name);
            }

            Assert.Equal(piece.MaxLevel, piece.GetLevel);
        }

        // The list is fixed before the first article is bought, so that unlocking can't disturb
        // the loop.
        foreach (var article in MagazineInfo.All.ToList())
        {
            spent += article.Price;
            Assert.True(_game.Finish(article.Buy(article.Price)), article.Id);
            Assert.True(article.IsUnlocked);
        }

        // The sum of the prices shown is just what was taken, in the save and in the ledger alike.
        Assert.Equal((before - spent, before - spent), (Shared.HardCurrency, DiamondLedger.Current?.Balance));
        // With its furniture at the highest level already, the bundle has nothing left to give and
        // isn't offered.
        Assert.False(Bundles.IsAvailable("room_starter"));
    }

    [Fact]
    public void Furniture_that_can_still_be_improved_is_taken_away_and_put_back()
    {
        Buy(MallTab.Furniture, "Trophy");
        var trophy = GoodieManager.Instance!.GetGoodie("Trophy")!;
        // A bought piece is put up at once. The same button then takes it away and puts it back.
        Assert.True(GoodieManager.Instance.IsGoodieActive(trophy));
        _game.Press("Button-Put");
        Assert.False(GoodieManager.Instance.IsGoodieActive(trophy));
        _game.Advance(0.3f);
        _game.Press("Button-Put");
        Assert.True(GoodieManager.Instance.IsGoodieActive(trophy));
    }

    [Theory]
    [InlineData(MallTab.Equipment)]
    [InlineData(MallTab.Gold)]
    public void Every_stall_leads_back_to_where_the_player_came_from(MallTab stall)
    {
        // The constructor opened the mall from elsewhere, so it is left and entered again from the
        // tavern. Changing the stall must not alter the place that Close returns to.
        ScreenHelper.Instance.Trigger(PanelStates.Back);
        ScreenHelper.Instance.Trigger(PanelStates.Tavern);
        ScreenHelper.Instance.Trigger(PanelStates.MallScreen);
        _mall.ChangeTab(stall);
        _game.Advance(0.3f);
        _mall.Close();
        Assert.Equal(PanelStates.Tavern, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void Each_counter_of_money_leads_to_its_stall_and_closes_only_that()
    {
        _mall.ChangeTab(MallTab.Diamonds);
        // A counter clicked on another stall changes to its own; the diamond counter clicked on
        // the diamond stall closes the mall.
        StatusBar.Instance!.GetGoldButtonClicked();
        Assert.Equal((PanelStates.MallScreen, MallTab.Gold), (ScreenHelper.Instance.CurrentPanelState, _mall.CurrentSubState));
        StatusBar.Instance.GetDiamondButtonClicked();
        Assert.Equal((PanelStates.MallScreen, MallTab.Diamonds), (ScreenHelper.Instance.CurrentPanelState, _mall.CurrentSubState));
        StatusBar.Instance.GetDiamondButtonClicked();
        Assert.NotEqual(PanelStates.MallScreen, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void Two_clicks_in_one_frame_open_a_category_and_close_it_again()
    {
        _mall.ChangeTab(MallTab.Furniture);
        _game.Frame();
        var before = Ids();
        // The row is kept across both clicks, with no frame in between, so it must still work
        // after the first click has rebuilt the list.
        var last = _game.Scene.Root.AllBelow<MallRow>(hiddenToo: false).Last(static row => row.Good.IsCategory);
        last.Button.Click();
        Assert.NotEqual(before, Ids());
        last.Button.Click();
        _game.Frame();
        // Closed again means that nothing but categories is shown, one frame later.
        Assert.All(_game.Scene.Root.AllBelow<MallRow>(hiddenToo: false), static row => Assert.True(row.Good.IsCategory));

        // Rows that were replaced can still be found until the frame ends, so destroyed ones are
        // left out.
        string[] Ids() => [.. _game.Scene.Root.AllBelow<MallRow>(hiddenToo: false).Where(static row => !row.IsDestroyed).Select(static row => row.Good.Id)];
    }

    [Fact]
    public void Without_a_campaign_there_is_still_something_to_buy()
    {
        ScreenHelper.Instance.Trigger(PanelStates.Back);
        GameManager.Instance.ExitGame(save: true);
        _game.Advance(0.5f);
        ScreenHelper.Instance.Trigger(PanelStates.MallScreen);
        _game.Frame();
        // Equipment isn't there without a campaign, so the mall opens on another stall.
        Assert.Equal(MallTab.Characters, _mall.CurrentSubState);
        Assert.False(_mall.Has(MallTab.Equipment));
        // One step back from Characters leads to Gold, so stalls that are missing or grey don't
        // stop the keys.
        _mall.Step(-1);
        Assert.Equal(MallTab.Gold, _mall.CurrentSubState);
        _mall.ChangeTab(MallTab.Diamonds);
        var off = _mall.Object.AllBelow<MallTabButton>(hiddenToo: false).Where(static tab => tab.Get<Sprite>().IsGrey);
        // Order sorts by the value of the enum, so the expected list follows that and not the
        // places on the screen.
        Assert.Equal([MallTab.Items, MallTab.Featured, MallTab.Bundles], off.Select(static tab => tab.ButtonType).Order());
    }

    [Fact]
    public void Keys_lead_through_all_stalls()
    {
        // Eleven steps reach eleven different stalls and end where they began, so none is left out
        // or visited twice.
        var seen = new HashSet<MallTab>();
        for (var i = 0; i < 11; i++)
        {
            seen.Add(_mall.CurrentSubState);
            _mall.Step(1);
            _game.Frame();
        }

        Assert.Equal((11, MallTab.Equipment), (seen.Count, _mall.CurrentSubState));
    }

    [Theory]
    [InlineData(MallTab.Diamonds)]
    [InlineData(MallTab.Bundles)]
    public void The_button_lies_to_the_right_of_each_offer(MallTab stall)
    {
        _mall.ChangeTab(stall);
        _game.Advance(0.2f);
        // Selects anew after the change of stall, so that the test starts from an offer.
        ControllerSelector.Instance.ShowAnew();
        _game.Frame();
        var offer = ControllerSelector.Instance.CurrentSelection;
        Assert.NotNull(offer?.Find<MallRow>());
        _game.Strike(Key.Right); // shows the focus
        // The first key may do no more than show the focus; in that case it is pressed once more
        // to move.
        if (ControllerSelector.Instance.CurrentSelection == offer)
            _game.Strike(Key.Right);
        Assert.Equal("Button-Buy", ControllerSelector.Instance.CurrentSelection?.Name);
        _game.Strike(Key.Left);
        Assert.Same(offer, ControllerSelector.Instance.CurrentSelection);
    }

    [Fact]
    public void Everything_can_be_bought_with_keys()
    {
        _mall.ChangeTab(MallTab.Characters);
        _game.Advance(0.2f);
        // Two steps down reach the third article, which is the one expected below.
        _game.Strike(Key.Down);
        _game.Strike(Key.Down);
        _game.Strike(Key.Enter);
        _game.Advance(0.3f);
        _game.Strike(Key.Left); // "no" has the focus
        _game.Strike(Key.Enter);
        _game.Advance(0.3f);
        Assert.Equal(["Mag3_Article2"], Shared.MagazineContentUnlocked);
        _game.Strike(Key.Escape);
        _game.Advance(0.2f);
        Assert.NotEqual(PanelStates.MallScreen, ScreenHelper.Instance.CurrentPanelState);
    }

    [Theory]
    [InlineData(MallTab.Bundles)]
    [InlineData(MallTab.Gold)]
    [InlineData(MallTab.Furniture)]
    [InlineData(MallTab.Characters)]
    public void Whoever_keeps_pressing_the_key_spends_no_diamonds(MallTab stall)
    {
        // The question has "no" selected at first, so pressing Enter again and again must not pay.
        _mall.ChangeTab(stall);
        _game.Advance(0.2f);
        var hasAsked = false;
        for (var i = 0; i < 20; i++)
        {
            _game.Strike(Key.Enter);
            _game.Advance(0.3f);
            hasAsked |= ScreenHelper.Instance.CurrentPanelState == PanelStates.Popup;
        }

        // Without hasAsked the test would also pass if Enter did nothing at all.
        Assert.Equal((true, 1000), (hasAsked, Shared.HardCurrency));
    }

    [Fact]
    public void Tokens_bring_an_instrument_that_comes_back_when_it_is_lost()
    {
        // The backend hears of a new game plus, which brings the token that is spent below.
        _game.Finish(BackendManager.Call(static backend => backend.NewGamePlusStarted(1)));
        _mall.ChangeTab(MallTab.Diamonds);
        // The last row is chosen because the first could be selected again by mere default after
        // coming back.
        var chosen = _mall.Object.AllBelow<MallRow>(hiddenToo: false).Last().Good.Id;
        _mall.Object.AllBelow<MallStall>(hiddenToo: false).Single().Choose(chosen);
        _game.OpenScreen<VIPRewardScreen>(PanelStates.VIP);
        _game.Advance(0.3f);
        var reward = VIPLocalCache.CurrentReward;
        _game.Strike(Key.Enter);
        // The token is used up and the instrument is in the bag; the next reward is a different
        // one.
        Assert.Equal((1, 0), (Held(reward), VIPLocalCache.Count));
        Assert.NotEqual(reward, VIPLocalCache.CurrentReward);
        Assert.Contains(_game.Scene.Root.AllBelow<Label>(hiddenToo: false), label => label.PlainText == $"Yours: {TestGame.Thing(reward).ItemName(1)}");
        _game.Advance(3); // first it comes forward
        _game.Strike(Key.Enter); // there is nothing more to take
        Assert.Equal((false, MallTab.Diamonds), (ScreenHelper.Instance.IsPanelActive(VIPRewardScreen.PanelName), _mall.CurrentSubState));
        Assert.Equal(chosen, _mall.Object.AllBelow<MallRow>(hiddenToo: false).Single(static row => row.IsSelected).Good.Id);
        // Taken away to play the loss: GiveTreasures has to notice that a claimed instrument is
        // missing.
        Bag.Current.RemoveAllSpecificItemsFromInventory(TestGame.Thing(reward));
        MagazineInfo.GiveTreasures();
        Assert.Equal(1, Held(reward));
    }

    [Theory]
    [InlineData(9, ButtonLook.Brown, 9)]
    [InlineData(10, ButtonLook.Green, 12)]
    public void An_offer_shows_whether_it_can_be_paid_and_money_says_that_it_came(int diamonds, string look, int then)
    {
        // Spends down to the exact amount. The offer costs 10 and brings 12, so 9 can't pay and
        // stays 9, while 10 becomes 10 - 10 + 12 = 12.
        Purse.Current.SpendHardCurrency(Shared.HardCurrency - diamonds);
        _mall.ChangeTab(MallTab.Diamonds);
        _game.Frame();
        _game.Press("Button-Buy"); // only looks inside
        _game.Advance(0.5f);
        Assert.Equal(look, _game.Scene.Root.FindNamed("Button-Ok")!.Get<SimpleButton>().Look);
        _game.Press("Button-Ok");
        _game.Advance(0.5f);
        Assert.Equal(then, Shared.HardCurrency);
        // The popup may speak of +12 only when the diamonds really came. The space in the text is
        // a no-break one.
        Assert.Equal(then > diamonds, _game.Scene.Root.FindBelow<Popup>()!.Object.AllBelow<Label>().Any(static line => line.Text.Contains("[icon_diamond]\u00A0+12", StringComparison.Ordinal)));
    }

    [Fact]
    public void Whoever_lacks_diamonds_learns_where_they_are_earned()
    {
        Purse.Current.SpendHardCurrency(Shared.HardCurrency);
        _mall.ChangeTab(MallTab.Characters);
        _game.Frame();
        _game.Press("Button-Buy");
        _game.Advance(0.2f);
        // Confirming without the means leads to the diamond stall instead of buying.
        _game.Press("Button-Ok");
        _game.Advance(0.2f);
        Assert.Equal(MallTab.Diamonds, _mall.CurrentSubState);
        // The ways to earn diamonds are rows like the goods, and their Button-Buy leads to the
        // place itself.
        _game.Scene.Root.AllBelow<MallRow>(hiddenToo: false).Single(static row => row.Good.Id == "DailyChallenge_Title").Button.Click();
        _game.Press("Button-Buy");
        _game.Advance(0.2f);
        Assert.Equal(PanelStates.DailyChallenge, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void Nobody_is_offered_an_instrument_that_the_party_has_found()
    {
        var first = VIPLocalCache.CurrentReward;
        // An instrument in the stash counts as found, even if nobody holds it.
        Bag.Current.AddItemToStash(TestGame.Thing(first), 1);
        Assert.NotEqual(first, VIPLocalCache.CurrentReward);
        foreach (var item in GameLibrary.Instance.Items.Where(static item => item.IsInstrument))
            Bag.Current.AddItemToStash(item, 1);
        Assert.Equal("", VIPLocalCache.CurrentReward);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Of_each_instrument_one_stays_and_the_others_are_paid_for(bool isPlayed)
    {
        var lute = TestGame.Thing("Travel Lute");
        var (first, second) = (Party.Current.Players.Values[0], Party.Current.Players.Values[1]);
        if (isPlayed)
        {
            // Equipped without taking from the bag, so these two come on top of the three added
            // below.
            first.Equipment.EquipItem(lute, -1, load: false, fromInventory: false);
            second.Equipment.EquipItem(lute, -1, load: false, fromInventory: false);
        }

        Bag.Current.AddItemToInventory(lute, 2);
        Bag.Current.AddItemToStash(lute, 1);
        var gold = Shared.Gold;
        MagazineInfo.GiveTreasures();
        // The second call has nothing left to sell and must pay nothing.
        MagazineInfo.GiveTreasures();
        // If the lute is played, the first member keeps it and the second loses theirs; otherwise
        // one stays in the bag. The stash is emptied in both cases.
        Assert.Equal((isPlayed, false, isPlayed ? 0 : 1, 0), (Plays(first), Plays(second), Held("Travel Lute"), Bag.Current.ItemStash.GetValueOrDefault(lute)));
        // Five lutes when two are played, three otherwise. One stays, so four or two are paid for
        // at the base price.
        Assert.Equal((isPlayed ? 4 : 2) * lute.BasePrice, Shared.Gold - gold);

        bool Plays(PlayerCharacter member) => member.EquippedItemsFiltered.Contains(lute);
    }

    private static int Held(string name) => Bag.Current.ItemInventory.GetValueOrDefault(TestGame.Thing(name));

    private void CloseDialogs()
    {
        // One dialog may follow another, so it goes on until no popup is open.
        while (ScreenHelper.Instance.CurrentPanelState == PanelStates.Popup)
        {
            _game.Strike(Key.Escape);
            _game.Advance(0.2f);
        }
    }
}
