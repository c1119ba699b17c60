/*
 * Exercises the bundle offers from the stats and party levels that bring them up, through the
 * marks in the mall, to the purchase and its goods. Each test gets a new TestGame with a campaign
 * of 500 gold, and the constructor then sets 1000 diamonds. A typical test changes the party, the
 * stats, the calendar or the balance, then reads the offers through Under, News or IsAvailable, or
 * pays through Buy. The services and saves are reached through global objects, so the game has to
 * be started before a helper touches them, and Dispose ends it after the test.
 */
namespace FiveChairs.Game.Tests;

public sealed class BundleTests : IDisposable
{
    /// <summary>
    /// A field initialiser runs before the constructor body, so the campaign is there when
    /// SetDiamonds reads the shared save.
    /// </summary>
    private readonly TestGame _game = new TestGame { Expected = { "Failed to update bundles" } }.RollFreely().StartCampaignWith(500);

    public BundleTests() => SetDiamonds(1000);

    private static BundlesService Bundles => BackendManager.Current!.Bundles; // the whole game has one

    private static SaveData.General Shared => SaveManager.Instance.SharedSave;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Offers_answer_what_the_party_has_done()
    {
        // Both lists are compared whole and in order, so an offer that is added or moved for a new
        // party breaks them.
        Assert.Equal(["starter_kit"], Under(BundleDataKeys.Featured));
        Assert.Equal("snack_pack room_starter whitebeard_bundle", string.Join(' ', Under(BundleDataKeys.Premium)));
        StatsCenter.EnteredDungeonFloor(1);
        Assert.Contains("veggie_pack", Under(BundleDataKeys.Featured));
        // Three crafted items are enough for enchanting_set; whether fewer would do isn't checked
        // here.
        for (var i = 0; i < 3; i++)
            StatsCenter.CraftedItem(TestGame.Thing("Pot Lid"), null, true, 0);
        Assert.Contains("enchanting_set", Under(BundleDataKeys.Featured));

        // One knight in the party is enough for the set. The class is set before Raise, whose
        // TellOfChange has to bring the offers up to date, as nothing here asks for them.
        var knight = Party.Current.Players.Values[0];
        knight.CharacterClass = GameLibrary.Instance.FindClass("Class-Knight")!;
        Raise(7);
        Assert.Equal("knight_set", Under(BundleDataKeys.Featured)[^1]); // what is for one class comes last
        Assert.DoesNotContain("mage_set", Under(BundleDataKeys.Featured));
        // Level 15 swaps the offers: the second knight set and advanced_kit replace the first set
        // and starter_kit.
        Raise(15);
        Assert.True(Bundles.IsAvailable("knight_set_02") && !Bundles.IsAvailable("knight_set") && Bundles.IsAvailable("advanced_kit") && !Bundles.IsAvailable("starter_kit"));
    }

    /// <summary>
    /// The limit itself counts: 180 minutes are 10,800 seconds and bring the bundle, 179 minutes
    /// are 10,740 and don't.
    /// </summary>
    [Theory]
    [InlineData(179, false)]
    [InlineData(180, true)]
    public void The_guests_bag_comes_after_a_long_evening(int minutes, bool isThere)
    {
        Shared.LifeTimePlayed = minutes * 60;
        // The played time was written straight into the save, so the offers are asked for
        // explicitly.
        _game.Finish(Done(Bundles.UpdateBundles()));
        // The list of offers and the separate check for the special offer have to give the same
        // answer.
        Assert.Equal((isThere, isThere), (Bundles.IsAvailable("late_bundle"), _game.Finish(BundlesService.CheckSpecialOfferBundle())));
    }

    [Fact]
    public void An_offer_is_new_until_it_is_seen_and_again_when_it_comes_back()
    {
        Assert.Equal("starter_kit", Bundles.News?.Bundle.Name);
        // Buying starter_kit takes 40 diamonds, so 39 is one too few. The offer stays, but News
        // has nothing to tell.
        SetDiamonds(39);
        Assert.Null(Bundles.News); // it is too dear to speak of
        SetDiamonds(1000);
        StatsCenter.BundleSeen("starter_kit");
        Bundles.UpdateIfNewBundlesSeen();
        Assert.NotEqual("starter_kit", Bundles.News?.Bundle.Name);
        // Up to level 12 and back to 3, so that starter_kit leaves the offers and returns. The
        // mark from BundleSeen must not outlive that.
        Raise(12);
        Raise(3);
        Assert.True(Assert.Single(Bundles.AllBundles, static offer => offer.Bundle.Name == "starter_kit").IsNews);
    }

    [Fact]
    public void What_works_only_in_winter_says_so_before_it_is_paid()
    {
        _game.Calendar.Start = new(2027, 1, 2, 12, 0, 0, TimeSpan.Zero);
        _game.Advance(61);
        var gingerbread = TestGame.Thing("Gingerbread Knight");
        // The item works on this date and still has to carry the line, so the notice can't depend
        // on the item being out of season.
        Assert.False(gingerbread.IsResting);
        Assert.Contains("Only while it snows", ItemStatsDisplay.AllLinesOf(gingerbread, comparison: null).Select(static line => line.LabelText));
        // SeasonOf puts the item's name first and goes on in lower case, unlike the line in the
        // item's own display.
        Assert.Equal("Gingerbread Knight: only while it snows", BundleGood.SeasonOf(GameLibrary.Instance.Offers.Single(static offer => offer.Name == "holiday_snacks")));
    }

    [Fact]
    public void A_sale_ends_and_comes_back_another_week()
    {
        Raise(5);
        // The sale is recognised by having an end; Assert.Single also makes sure that there is
        // just one.
        var sale = Assert.Single(Bundles.OfferedUnder(BundleDataKeys.Featured), static offer => offer.End is not null).Bundle;
        Assert.Equal((15, 30), (sale.Price, sale.UsualPrice));
        Raise(3); // a beginner sat down: what was promised stays
        Assert.True(Bundles.IsAvailable(sale.Name));
        Raise(5);
        // The hours add up: the sale is there after 19, gone after 21 and 121, and back after 145,
        // which is six days and one hour.
        foreach (var (hours, isThere) in new[] { (19, true), (2, false), (100, false), (24, true) })
        {
            _game.Calendar.Pass(TimeSpan.FromHours(hours));
            _game.Finish(Done(Bundles.UpdateBundles()));
            Assert.Equal(isThere, Bundles.IsAvailable(sale.Name));
        }
    }

    /// <summary>An offer waits where the merchant is, says nothing of what nobody can pay, and calls nobody from the table.</summary>
    [Theory]
    [InlineData(14, false)]
    [InlineData(15, true)]
    public void The_shop_opens_on_its_goods_and_marks_the_way_to_what_is_new(int diamonds, bool isNews)
    {
        // Level 5 brings the sale for 15 diamonds, so 14 is one short of the cheapest news and 15
        // just pays for it.
        Raise(5);
        SetDiamonds(diamonds);
        _game.Advance(0.6f);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        _game.Advance(0.2f);
        // Only visible signs are looked at, and none may be there in either case, even when the
        // mall has news.
        Assert.DoesNotContain(ScreenHelper.Instance.Object.FindBelow<MasterMainMenu>()!.Object.AllBelow<Sprite>(hiddenToo: false), static sign => sign.Name == "New");
        MasterManager.Instance!.Enchanter();
        _game.Frame();
        Assert.Equal(MallTab.Equipment, MallScreen.Instance?.CurrentSubState);
        Assert.Equal(isNews ? ["Tab-Premium"] : [], Marks());
    }

    /// <summary>They lead to what is for this party, and are gone when it was seen.</summary>
    [Fact]
    public void The_mall_marks_the_way_to_news_only()
    {
        ScreenHelper.Instance.Trigger(PanelStates.MallScreen);
        // The mark moves along with the player: seen from Equipment it is on Premium, from Bundles
        // it is on Featured. Opening Featured counts as seeing the offer, so Equipment shows
        // nothing afterwards.
        Assert.Equal(["Tab-Premium"], Marked(MallTab.Equipment));
        Assert.Equal(["Tab-Featured"], Marked(MallTab.Bundles));
        Assert.Empty(Marked(MallTab.Featured));
        Assert.Empty(Marked(MallTab.Equipment));
        StatsCenter.EnteredDungeonFloor(1);
        // An offer that joins others already seen is marked on its own row. Four seconds of
        // looking at it take the mark away.
        Assert.Equal(["Good-veggie_pack"], Marked(MallTab.Featured));
        _game.Advance(4);
        Assert.Empty(Marked(MallTab.Featured));

        string[] Marked(MallTab tab)
        {
            IMall.Current!.ChangeTab(tab);
            // The signs are read one frame after the change of tab, so that they belong to the new
            // tab.
            _game.Frame();
            return Marks();
        }
    }

    // What has a mark in the mall.
    private static string[] Marks() => [.. MallScreen.Instance!.Object.AllBelow<Sprite>(hiddenToo: false).Where(static sign => sign is { Name: "New", Alpha: > 0 })
        .Select(static sign => sign.Object.Parent!).Select(static place => place.Name.Contains('-', StringComparison.Ordinal) ? place.Name : place.Parent!.Name)];

    /// <summary>Whoever asks while the backend thinks has it asked once more, and only once.</summary>
    [Fact]
    public void Many_deeds_at_once_are_one_question()
    {
        var backend = _game.BreakBackend();
        var answer = new TaskCompletionSource();
        // Until holds back the answer to GetAvailableBundles until the source is completed. For
        // other calls, and for later ones, null lets the backend work as usual.
        backend.Faults = name => name == nameof(IBackend.GetAvailableBundles) && !answer.Task.IsCompleted ? new(IsDone: true) { Until = answer.Task } : null;
        var ended = 0;
        for (var i = 0; i < 4; i++)
            _ = Bundles.UpdateBundles(() => ended++);
        Assert.Equal((true, 0), (Bundles.IsBusy, ended));
        answer.SetResult();
        _game.Until(static () => !Bundles.IsBusy, "the offers");
        // The first request is under way when the other three come, and those share one more: four
        // callbacks, two calls.
        Assert.Equal((4, 2), (ended, backend.Calls.Count(static call => call == nameof(IBackend.GetAvailableBundles))));
    }

    [Fact]
    public void What_was_done_while_the_backend_refused_counts_later()
    {
        var backend = _game.BreakBackend();
        backend.Faults = static name => name == nameof(IBackend.GetAvailableBundles) ? new() { Code = BackendError.ServerInternal } : null;
        StatsCenter.EnteredDungeonFloor(4);
        // UpdateIfNewBundlesSeen is the one request made after the refusal ends, so something has
        // to be seen first. The dungeon floor isn't reported again and must still count.
        StatsCenter.BundleSeen("snack_pack");
        Assert.False(Bundles.IsAvailable("veggie_pack"));
        backend.Faults = static _ => null;
        Bundles.UpdateIfNewBundlesSeen();
        Assert.True(Bundles.IsAvailable("veggie_pack"));
    }

    [Fact]
    public void Everything_in_it_arrives_here_and_in_every_other_campaign_once()
    {
        Assert.True(Buy("mega_bundle"));
        // 500 + 5000 gold, and 1000 diamonds less the price of 195 plus the 20 inside, which makes
        // 825.
        Assert.Equal((5500, 1000 - 195 + 20), (Shared.Gold, Shared.HardCurrency));
        Assert.Equal(Shared.HardCurrency, DiamondLedger.Current?.Balance);
        Assert.Equal((1, 3), (Held("Heart of the Party"), Held("Feast in a Bottle")));
        Assert.True(Buy("mega_bundle"));
        Assert.Equal(2, Held("Heart of the Party"));
        GameManager.Instance.ExitGame(save: true);
        // A campaign begun after two purchases gets the contents once, not twice. Gold is shared
        // between campaigns, so it stays at 500 + 2 * 5000.
        GameManager.Instance.CreateNewGame(1);
        _game.Advance(1);
        Assert.Equal((1, 3, 10_500), (Held("Heart of the Party"), Held("Feast in a Bottle"), Shared.Gold));
        _game.Until(() => _game.Scene.Root.FindBelow<PopupReward>() is { } news && news.Object.AllBelow<Label>().Any(static line => line.Text.Contains("The Big One", StringComparison.Ordinal)), "a word of it", 5);
        foreach (var slot in new[] { 0, 1 })
        {
            GameManager.Instance.ExitGame(save: true);
            GameManager.Instance.ContinueGame(slot, SaveManager.Instance.GetCampaignSave(slot)!);
            _game.Advance(1);
            // Slot 0 was there for both purchases and holds 2 and 6, slot 1 holds 1 and 3. Loading
            // them again must add nothing.
            Assert.Equal((2 - slot, 6 - (3 * slot)), (Held("Heart of the Party"), Held("Feast in a Bottle")));
        }
    }

    [Fact]
    public void Weapons_and_armour_may_be_enchanted_and_trinkets_never_are()
    {
        var bundle = GameLibrary.Instance.Offers.Find(static offer => offer.Name == "thief_set_02")!;
        Assert.Equal([1, 1, 0], bundle.BundledItems.Select(static entry => entry.Item.RawEnchantmentLevel));
    }

    /// <summary>
    /// A negative percentage means that the contents are worth less than the price. Selecting name
    /// and value lets a failure say which bundles are concerned.
    /// </summary>
    [Fact]
    public void No_bundle_costs_more_than_its_contents() =>
        Assert.Empty(ItemCatalog.GetRealMoneyBundles().Where(static bundle => bundle.PercentageValue < 0).Select(static bundle => $"{bundle.Name}: {bundle.PercentageValue} %"));

    [Fact]
    public void Ten_diamonds_are_twelve()
    {
        Assert.True(Buy("diamonds_12"));
        // 1000 - 10 + 12 = 1002. The second try is turned down although there are diamonds enough,
        // so this bundle can be had once.
        Assert.Equal((1002, 1002), (Shared.HardCurrency, DiamondLedger.Current?.Balance));
        Assert.False(Buy("diamonds_12"));
    }

    [Theory]
    [InlineData("snack_pack", 1)]
    [InlineData("diamonds_12", 0)]
    public void An_offer_says_whether_it_brings_a_token(string name, int tokens)
    {
        var bundle = GameLibrary.Instance.Offers.Find(offer => offer.Name == name)!;
        Assert.Equal(tokens > 0, BundleGood.Of(bundle).Effect.EndsWith("[icon_token]\u00A0+1", StringComparison.Ordinal));
        Assert.True(Buy(name));
        Assert.Equal(tokens, VIPLocalCache.Count);
    }

    [Fact]
    public void What_finds_no_room_is_said_to_be_in_the_stash()
    {
        // Eighteen different things fill the bag, so the five carrots of the pack end up in the
        // stash.
        foreach (var item in GameLibrary.Instance.Items.Where(static item => item.AvailableInGachaChest).Take(18))
            Bag.Current.AddItemToInventory(item, 1, ignoreNotice: true);
        Assert.True(Buy("snack_pack"));
        ScreenHelper.Instance.ShowItemPopupSingle(TestGame.Thing("Carrot"), 1);
        Assert.Equal(5, Bag.Current.ItemStash[TestGame.Thing("Carrot")]);
        Assert.Equal(Texts.Current.Get("Inventory_Full_SentToStashPlural_Text"), Bag.Current.NoticeOfStash([TestGame.Thing("Carrot"), TestGame.Thing("Bread Roll")]));
    }

    [Fact]
    public void Gifts_are_taken_once_also_those_that_the_player_has_already()
    {
        var rewards = SaveManager.Instance.Ledger.Rewards;
        Shared.MagazineContentUnlocked.Add("Mag1_Article4");
        Shared.Goodies.GoodieLevels["Armchair"] = 1;
        // Entries a and b are for things the player has, c is a whole bundle, and d and e name
        // things that the content doesn't know.
        rewards.AddRange(
        [
            new() { Id = "a", Kind = RewardKind.MagazineUnlock, ItemId = "Mag1_Article4", Count = 1 },
            new() { Id = "b", Kind = RewardKind.Furniture, ItemId = "Armchair", Count = 3 },
            new() { Id = "c", Kind = RewardKind.Bundle, ItemId = "spelling_set", Count = 1 },
            new() { Id = "d", Kind = RewardKind.Item, ItemId = "unheard of", Count = 1 },
            new() { Id = "e", Kind = RewardKind.MagazineUnlock, ItemId = "unheard of", Count = 1 },
        ]);
        _game.Expected.Add("\"unheard of\"");
        _game.Finish(Done(BackendManager.Current!.Inventory.ClaimExternalRewards()));
        // Furniture with a count of 3 ends at level 3, not at 1 + 3. The claimed entries leave the
        // ledger, while the two unknown ones stay there.
        Assert.Equal((3, 4), (GoodieManager.Instance!.GetGoodie("Armchair")!.GetLevel, Held("Bottled Moonlight")));
        Assert.Equal(["d", "e"], rewards.Select(static reward => reward.Id));
        Assert.Equal(["Mag1_Article4"], Shared.MagazineContentUnlocked);
    }

    private static List<string> Under(string key) => Bundles.OfferedUnder(key).ConvertAll(static offer => offer.Bundle.Name);

    /// <summary>
    /// The purse is given the difference, which may be negative: going from 1000 to 39 is a gain of
    /// -961.
    /// </summary>
    private static void SetDiamonds(int diamonds) => Purse.Current.GainHardCurrency(diamonds - Shared.HardCurrency);

    private static void Raise(int level)
    {
        foreach (var member in Party.Current.Players.Values)
            member.Level = level;
        // Told once, after the last member has the new level, so that nobody sees a party of mixed
        // levels.
        Party.Current.TellOfChange();
    }

    private static int Held(string name) => Bag.Current.ItemInventory.GetValueOrDefault(TestGame.Thing(name));

    private bool Buy(string name) => _game.Finish(Bundles.PurchaseBundle(GameLibrary.Instance.Offers.Find(offer => offer.Name == name)!));

    /// <summary>
    /// Gives a plain task a result, as Finish hands one back. An exception in the task comes
    /// through the await.
    /// </summary>
    private static async Task<bool> Done(Task task)
    {
        await task;
        return true;
    }
}
