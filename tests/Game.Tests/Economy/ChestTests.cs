/*
 * Checks the chests that are opened for gold, for diamonds or for nothing, from the draw up to the
 * screen. Some tests hand a purchase operation straight to GachaChest.GrantRewards and study what
 * was drawn, without any payment. Others work GachaScreen with buttons and keys and compare gold
 * and contents. The rest deal with diamond chests, where payment, opening and report are separate
 * steps: SpendCurrencyAsync, then OnRewardsGranted, then FetchOrUpdate, after which the backend's
 * list, the ledger and the save have to agree. Each test begins with 10,000 gold and 5000
 * diamonds.
 */
namespace FiveChairs.Game.Tests;

public sealed class ChestTests : IDisposable
{
    private readonly TestGame _game = new TestGame().RollFreely().StartCampaignWith(10_000);

    public ChestTests() => Purse.Current.GainHardCurrency(5000 - Diamonds);

    private static int Diamonds => SaveManager.Instance.SharedSave.HardCurrency;

    private static GachaService Chests => BackendManager.Current!.Chests; // the whole game has one

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The hint needs both: a prize that can be worn and a first quest that isn't done. The
    /// Snowball therefore shows it in neither round.
    /// </summary>
    [Theory]
    [InlineData("Greatsword", true)]
    [InlineData("Snowball", false)]
    public void Before_the_first_quest_a_prize_to_wear_tells_when_that_will_be(string prize, bool isForLater)
    {
        foreach (var isForming in new[] { true, false })
        {
            SaveManager.Instance.CampaignSave!.InitialQuestCompleted = !isForming;
            ChestReveal.Show(isPremium: false, [new(GameLibrary.Instance.FindItem(prize)!, 800, hc: false)], static _ => { });
            _game.Advance(0.1f);
            var reveal = ScreenHelper.Instance.Object.FindBelow<ChestReveal>()!;
            Assert.Equal(isForLater && isForming, reveal.Object.AllBelow<Label>().Any(static label => label.Text == Texts.Current.Get("Gacha_Chest_WearLater")));
            // The first reveal has to be over before the next round searches for one, or the old
            // one could be found.
            reveal.Skip();
            _game.Frame();
        }
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(10, 1)]
    [InlineData(10, 10)]
    public void A_purchase_holds_what_was_promised(int count, int special)
    {
        // Both kinds of purchase have to keep the same promise. GrantRewards is called without
        // SpendCurrencyAsync, so no money is involved.
        foreach (var operation in (GachaChest.PurchaseOperation[])[new GachaChest.BasicChestPurchase(count, 1, special), new GachaChest.PremiumChestPurchase(Chests, count, 1, special)])
        {
            var drawn = new GachaChest().GrantRewards(operation);
            Assert.Equal(count, drawn.Count);
            // At least, not exactly: an ordinary draw can turn out special too. With 10 of 10,
            // each one has to be.
            Assert.True(drawn.Count(operation.IsSpecialReward) >= special);
        }
    }

    [Fact]
    public void In_winter_each_chest_holds_a_gift_besides()
    {
        _game.Calendar.Start = new(2026, 12, 24, 12, 0, 0, TimeSpan.Zero);
        // The events are fetched after the date has changed, so that the draw finds the one for
        // Christmas.
        _game.Finish(Done(BackendManager.Current!.SeasonalEvents.FetchOrUpdate()));
        var drawn = new GachaChest().GrantRewards(new GachaChest.BasicChestPurchase(10, 1, 0));
        // Ten rewards and ten gifts make twenty, with the gifts behind the rewards; the slice from
        // 10 on relies on that order.
        Assert.Equal(20, drawn.Count);
        Assert.All(drawn[10..], static gift => Assert.Equal(ISeasonalEvents.Christmas, ((Item)gift.Thing!).SeasonalEvent));
    }

    [Fact]
    public void What_was_won_is_listed_with_the_rarest_first()
    {
        var chest = new GachaChest();
        var drawn = chest.GrantRewards(new GachaChest.BasicChestPurchase(30, 1, 5));
        var frames = chest.RolledItemList.Keys.Select(static item => item.Rarity).ToList();
        Assert.Equal(frames.OrderDescending(), frames);
        // With a single rarity the order above would be right whatever the sorting does, so there
        // must be at least two.
        Assert.True(frames.Distinct().Count() > 1);
        // Within one rarity the lower weight comes first. Distinct is needed because a thing drawn
        // twice is two rewards but one key in RolledItemList; buffs aren't in that list and are
        // left out.
        foreach (var alike in drawn.Where(static reward => reward.Thing is Item).GroupBy(static reward => ((Item)reward.Thing).Rarity))
            Assert.Equal(alike.OrderBy(static reward => reward.Weight).Select(static reward => reward.Thing).Distinct(), chest.RolledItemList.Keys.Where(item => item.Rarity == alike.Key));
    }

    [Fact]
    public void Chances_add_up_and_match_the_draw()
    {
        var operation = new GachaChest.BasicChestPurchase(10, 1, 1);
        var chances = GachaChest.CountRewardChancesByType(operation);
        Assert.Equal(1, chances.Values.Sum(), 3);
        var chest = new GachaChest();
        // 400 purchases of ten keep chance within the tolerance of 0.04. One of ten is promised to
        // be special, so the share can't fall below a tenth of the ordinary rewards.
        var drawn = Enumerable.Range(0, 400).SelectMany(_ => chest.GrantRewards(operation)).ToList();
        Assert.Equal(chances["Rare"], drawn.Count(operation.IsSpecialReward) / (float)drawn.Count, 0.04);
    }

    [Fact]
    public void What_a_chest_holds_is_worth_its_price_on_average()
    {
        var pool = GachaChest.GatherItemsWithWeights(GachaChest.DefaultPrice);
        // The mean price, weighted by how likely each reward is: weights 3 and 1 with prices 100
        // and 500 give (300 + 500) / 4 = 200. What isn't an item has to be a buff, or the cast
        // throws.
        var worth = pool.Sum(static reward => reward.Weight * (reward.Thing is Item item ? item.Price : ((TimedGlobalBuff)reward.Thing).Price)) / pool.Sum(static reward => reward.Weight);
        Assert.InRange(worth, 0.85f * GachaChest.DefaultPrice, 1.5f * GachaChest.DefaultPrice);
    }

    [Fact]
    public void What_finds_no_room_goes_to_the_stash_and_the_player_is_told_once()
    {
        // The bag is filled with things that no chest holds. A prize that lay there already might
        // join its own kind instead of going to the stash.
        foreach (var item in GameLibrary.Instance.Items.Where(static item => !item.AvailableInGachaChest).Take(18))
            Bag.Current.AddItemToInventory(item, 1, ignoreNotice: true);
        foreach (var item in GameLibrary.Instance.Items.Where(static item => item.AvailableInGachaChest))
            Bag.Current.AddItemToStash(item, 1); // another one there changes nothing
        // The stash isn't empty at this point, so the growth is measured and not the sum.
        var before = Bag.Current.ItemStash.Values.Sum();
        var chest = new GachaChest();
        chest.GrantRewards(new GachaChest.BasicChestPurchase(10, 1, 0));
        var moved = chest.RolledItemList.Values.Sum();
        // Nothing fits, so three numbers must agree: the items rolled, the chest's own count of
        // moved ones and the growth of the stash.
        Assert.Equal((moved, moved), (chest.ItemsMovedToStash, Bag.Current.ItemStash.Values.Sum() - before));
    }

    [Fact]
    public void Whoever_lacks_gold_hears_how_it_is_earned_and_of_no_diamonds()
    {
        // There are plenty of diamonds, so a way into the mall would be open; pressing Ok must not
        // take it.
        Purse.Current.GainHardCurrency(1000);
        Helper.ShowGetMoreGoldQuestion("");
        _game.Advance(0.2f);
        _game.Press("Button-Ok");
        _game.Advance(0.2f);
        Assert.NotEqual(PanelStates.MallScreen, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void The_free_chest_comes_once_then_gold_is_asked()
    {
        _game.SilenceMerchant();
        var screen = _game.OpenScreen<GachaScreen>(PanelStates.GachaChest);
        OpenFirst(screen);
        // The first chest leaves the gold alone and uses up the free one. The second costs 800,
        // hence 9200.
        Assert.Equal((1, 10_000), (Content, SaveManager.Instance.SharedSave.Gold));
        Assert.False(Chests.IsReady);
        OpenFirst(screen);
        Assert.Equal((1, 9200), (Content, SaveManager.Instance.SharedSave.Gold));
        SaveManager.Instance.SharedSave.Gold = 100;
        // Not through OpenFirst, which expects that a chest opens. With 100 gold the question
        // still comes, but its button is brown and pressing it costs nothing.
        _ = screen.ChestButton(0);
        _game.Advance(0.2f);
        Assert.Equal(ButtonLook.Brown, ScreenHelper.Instance.Object.AllBelow<SimpleButton>().Single(static button => button.Name == "Button-Ok").Look);
        _game.Press("Button-Ok");
        Assert.Equal(100, SaveManager.Instance.SharedSave.Gold);
    }

    [Theory]
    [InlineData("lost")]
    [InlineData("refused")]
    public void Diamond_chests_are_paid_once_and_opened_once(string what)
    {
        var backend = _game.BreakBackend();
        var isDone = what == "lost";
        // The fault strikes the first purchase call only; a second try goes through. For "lost"
        // the backend does the work and the answer is an exception, for "refused" it does nothing
        // and reports another price.
        backend.Faults = name => name == nameof(IBackend.BuyPremiumChests) && backend.Calls.Count(call => call == name) == 1
            ? isDone ? new(IsDone: true) { Error = new BackendException(BackendException.Reason.ClientRequestRateLimitExceeded) } : new() { Code = BackendError.PriceMismatch }
            : null;
        var operation = new GachaChest.PremiumChestPurchase(Chests, 10, 175, 1);
        // A lost answer must still end in success with 175 paid once, 5000 - 175 = 4825. A refusal
        // ends in false.
        Assert.Equal(isDone, _game.Finish(operation.SpendCurrencyAsync()));
        // Two checks in one: the amount expected is what the save has, and what the save has is
        // what the ledger has.
        Assert.Equal((isDone ? 4825 : 5000, Diamonds), (Diamonds, DiamondLedger.Current?.Balance));
        if (!isDone)
            return;
        // Tells that the chests were opened; after the next fetch neither an unclaimed purchase
        // nor a remembered reward may be left over.
        operation.OnRewardsGranted();
        _game.Finish(Done(Chests.FetchOrUpdate()));
        Assert.Empty(Chests.UnclaimedPurchases);
        Assert.Empty(SaveManager.Instance.SharedSave.ReceivedRewards);
    }

    /// <summary>
    /// Cards are 142 apart and centred on 0: four reach from -213 to 213, two stand at -71 and 71.
    /// </summary>
    [Theory]
    [InlineData(true, "-213 -71 71 213")]
    [InlineData(false, "-71 71")]
    public void The_configuration_decides_whether_chests_are_sold_for_diamonds(bool isSold, string places)
    {
        var usual = GameConfiguration.Current;
        // The with expressions copy the settings and change two of them. They are provided before
        // the screen opens, as it lays out its cards from them.
        _game.Scene.Provide(usual with { GachaChests = usual.GachaChests with { ShowDiamondChests = isSold, GachaEnabled = isSold } });
        var screen = _game.OpenScreen<GachaScreen>(PanelStates.GachaChest);
        Assert.Equal(places, string.Join(' ', screen.Object.AllBelow<ChestCard>(hiddenToo: false).Select(static card => card.Position.X)));
        Assert.Equal(isSold, IFreeChest.Current?.IsReady);
    }

    /// <summary>After a purchase that failed because of the price.</summary>
    [Fact]
    public void New_prices_reach_the_open_screen()
    {
        var screen = _game.OpenScreen<GachaScreen>(PanelStates.GachaChest);
        var usual = GameConfiguration.Current;
        // This time the screen is open already, so it has to notice the change by itself within a
        // frame.
        _game.Scene.Provide(usual with { GachaChests = usual.GachaChests with { NormalPriceX10 = 6500 } });
        _game.Frame();
        Assert.EndsWith("6,500", screen.Object.AllBelow<ChestCard>().ElementAt(1).Button.Text, StringComparison.Ordinal);
    }

    /// <summary>The game ended between payment and lid.</summary>
    [Fact]
    public void Paid_chests_wait_and_open_for_nothing()
    {
        // The backend is called directly, past the purchase operation, so it knows of a payment
        // for chests that the game never opened.
        _game.Finish(BackendManager.Call(static backend => backend.BuyPremiumChests(10, 175, 5000, "before")));
        // The direct call doesn't pass through the purse, so the price is taken here to make both
        // sides agree.
        Purse.Current.SpendHardCurrency(175);
        _game.Finish(Done(Chests.FetchOrUpdate()));
        var waiting = Assert.Single(Chests.UnclaimedPurchases);
        var claim = new GachaChest.ClaimPreviousPremiumPurchase(Chests, waiting);
        Assert.True(_game.Finish(claim.SpendCurrencyAsync()));
        claim.OnRewardsGranted();
        // A claim works once; the second is turned down. The balance is still 5000 - 175, so
        // neither claim cost anything.
        Assert.False(_game.Finish(claim.SpendCurrencyAsync()));
        Assert.Equal(4825, Diamonds);
    }

    /// <summary>The chests were opened, but the backend never heard of it.</summary>
    [Fact]
    public void Opened_chests_are_reported_again_and_not_offered()
    {
        _game.Finish(BackendManager.Call(static backend => backend.BuyPremiumChests(1, 20, 5000, "before")));
        Purse.Current.SpendHardCurrency(20);
        // The id of the purchase in ReceivedRewards says that its contents were handed out. The
        // fetch must report that, then forget both the chest and the id.
        SaveManager.Instance.SharedSave.ReceivedRewards.Add("before");
        _game.Finish(Done(Chests.FetchOrUpdate()));
        Assert.Empty(Chests.UnclaimedPurchases);
        Assert.Empty(SaveManager.Instance.Ledger.UnopenedChests);
        Assert.Empty(SaveManager.Instance.SharedSave.ReceivedRewards);
    }

    [Fact]
    public void Ten_chests_can_be_opened_with_keys()
    {
        _game.OpenScreen<GachaScreen>(PanelStates.GachaChest);
        // Moves from the single chest to the ten; Enter then brings up the question.
        _game.Strike(Key.Right);
        _game.Strike(Key.Enter);
        _game.Advance(0.4f);
        _game.Strike(Key.Enter);
        Assert.Equal(10000, SaveManager.Instance.SharedSave.Gold); // nobody has read the question yet
        _game.Advance(0.4f);
        _game.Strike(Key.Enter);
        _game.Advance(2); // the lid
        // Ten chests cost 7000 together, which leaves 3000 of 10,000.
        Assert.Equal((10, 3000), (Content, SaveManager.Instance.SharedSave.Gold));
        // The number of keys needed depends on the draw, so it goes on until the screen changes.
        // The limit of 25 makes a reveal that hangs fail the test instead of running forever.
        for (var i = 0; i < 25 && ScreenHelper.Instance.CurrentPanelState == PanelStates.GachaChest; i++)
        {
            _game.Strike(Key.Enter);
            _game.Advance(0.1f);
        }

        Assert.Equal(PanelStates.GachaChestItemDisplay, ScreenHelper.Instance.CurrentPanelState);
        // The first Escape leaves the list of prizes for the chests, the second leaves the chests.
        _game.Strike(Key.Escape);
        _game.Advance(0.3f);
        Assert.Equal(PanelStates.GachaChest, ScreenHelper.Instance.CurrentPanelState);
        _game.Strike(Key.Escape);
        _game.Advance(0.3f);
        Assert.NotEqual(PanelStates.GachaChest, ScreenHelper.Instance.CurrentPanelState);
    }

    /// <summary>
    /// A reward is an item or a buff, so both are added up. Without a chest it is 0.
    /// </summary>
    private static int Content => GachaChest.Current is { } chest ? chest.RolledItemList.Values.Sum() + chest.RolledBuffs.Values.Sum() : 0;

    /// <summary>
    /// Opens the first chest and returns to the chest screen. The chest has to be free or
    /// affordable, as Ok wouldn't open it otherwise. One Escape ends the movement, the next closes
    /// the prizes.
    /// </summary>
    private void OpenFirst(GachaScreen screen)
    {
        _ = screen.ChestButton(0);
        _game.Advance(0.2f);
        _game.Press("Button-Ok");
        _game.Advance(0.1f);
        _game.Strike(Key.Escape); // to the end of the movement
        _game.Advance(0.3f);
        _game.Strike(Key.Escape);
        _game.Advance(0.3f);
        Assert.Equal(PanelStates.GachaChest, ScreenHelper.Instance.CurrentPanelState);
    }

    /// <summary>
    /// Gives a plain task the result that Finish hands back.
    /// </summary>
    private static async Task<bool> Done(Task task)
    {
        await task;
        return true;
    }
}
