/*
 * Lets calls to the backend go wrong in several ways and checks that the player ends up with what
 * a smooth run would have given. GoWrongOnce turns the name of a trouble into faults for the first
 * call of each method, and Settle then gives the game time to recover, pressing Enter at popups.
 * EndOfEvening plays through the list of Deeds and describes the result as text, so that an
 * evening with trouble can be compared with one without. The other tests set their own faults to
 * look at one purchase or claim.
 */
using static FiveChairs.Game.BackendException;
using static FiveChairs.Game.Tests.FaultyBackend;

namespace FiveChairs.Game.Tests;

/// <summary>Whatever goes wrong on the way to the backend and back, the player ends up with the same.</summary>
public sealed class TroubleTests
{
    private const int Diamonds = 2000;

    private static BackendManager Manager => BackendManager.Current!; // the whole game has one

    private static SaveData.General Shared => SaveManager.Instance.SharedSave;

    /// <summary>Each call of the start goes wrong once.</summary>
    [Theory]
    [InlineData("refused")]
    [InlineData("broken")]
    [InlineData("busy")]
    [InlineData("lost")]
    [InlineData("doubled")]
    [InlineData("late")]
    [InlineData("never")]
    [InlineData("unreachable")]
    public void A_start_with_trouble_ends_as_one_without(string trouble)
    {
        using var game = new TestGame { Expected = { "rror: ", "The backend broke down", "new daily challenges", "take over", "lifetime value", "ad view limits" } }.RollFreely();
        var late = new TaskCompletionSource();
        // The faults must be in place before the first call, so they are set from within the
        // start.
        game.StartGame(before: () => GoWrongOnce(game, trouble, late.Task));
        // Late has not been set yet, so the main menu has to come up while some answers are still
        // missing.
        Assert.Equal(trouble == "unreachable" ? PanelStates.Popup : PanelStates.MainMenu, ScreenHelper.Instance.CurrentPanelState); // nobody waits
        game.Advance(1);
        late.SetResult();
        Settle(game);
        Assert.True(Manager is { IsInitialized: true, Authentication.IsAuthenticated: true });
        DataService[] services = [Manager.Configuration, Manager.Inventory, Manager.Items, Manager.CurrencyExchange, Manager.UnlocksStore, Manager.Furniture, Manager.BundleStore, Manager.Timers, Manager.SeasonalEvents, Manager.Chests, Manager.Unlocks];
        // The service is part of both tuples so that a failure tells which one it was.
        Assert.All(services, static service => Assert.Equal((service, FetchStatus.Fetched), (service, service.Status)));
        Assert.Equal(4, Shared.ActiveDailyChallenges.Count);
    }

    /// <summary>Each call that there is goes wrong once.</summary>
    [Theory]
    [InlineData("busy")]
    [InlineData("lost")]
    [InlineData("doubled")]
    [InlineData("late")]
    [InlineData("never")]
    [InlineData("unreachable")]
    public void An_evening_with_trouble_ends_as_one_without(string trouble) => Assert.Equal(EndOfEvening("none"), EndOfEvening(trouble));

    /// <summary>Nothing else can be pressed meanwhile, and a question that follows can be.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_sign_tells_that_the_game_waits_for_a_purchase(bool comes)
    {
        using var game = new TestGame().RollFreely().StartGame();
        Shared.HardCurrency = Diamonds;
        var late = new TaskCompletionSource();
        // The purchase is carried out at once, but its answer waits for late.
        game.BreakBackend().Faults = _ => late.Task.IsCompleted ? null : new(IsDone: true) { Until = late.Task };
        var purchase = GoldExchange.Buy(GoldExchange.Offers.First());
        game.Advance(1);
        Assert.True(ScreenHelper.Instance.IsPanelActive("Panel-LoadingIndicator"));
        if (comes)
            late.SetResult();
        else
            game.Advance(BackendManager.LongestAnswerSeconds);
        game.Advance(0.1f);
        // The sign goes away in both cases. Without an answer it does so after the longest time
        // allowed, while the purchase itself is still open.
        Assert.Equal((comes, false), (purchase.IsCompleted, ScreenHelper.Instance.IsPanelActive("Panel-LoadingIndicator")));
    }

    /// <summary>All its attempts fail, though the backend has paid.</summary>
    [Fact]
    public void Diamonds_come_as_soon_as_the_backend_can_be_asked_again()
    {
        using var game = new TestGame { Expected = { "diamonds" } }.RollFreely().StartGame();
        var backend = game.BreakBackend();
        backend.Faults = static _ => new(IsDone: true) { Error = new BackendException(Reason.ClientRequestRateLimitExceeded) };
        var before = Shared.HardCurrency;
        // Zero means "not yet": the backend has paid, but no answer came through.
        Assert.Equal((0, 0), (game.Finish(IBattleDiamonds.Current!.ClaimDiamondsAsync(100)), game.Finish(IDailyDungeonService.Current!.OnDungeonCompleted(4, 3))));
        game.Advance(15); // still nobody there
        backend.Faults = static _ => null;
        game.Advance(45);
        // The 20 are 5 for the battle and 15 for the dungeon, which must arrive once each despite
        // the many attempts. The two achievements add their own diamonds.
        var earned = before + 20 + AchievementTable.Of(AchievementID.BringItOn).Diamonds + AchievementTable.Of(AchievementID.VirtualReality).Diamonds;
        Assert.Equal((earned, earned), (Shared.HardCurrency, DiamondLedger.Current?.Balance));
        // The job that asks again ends once nothing is owed.
        Assert.DoesNotContain(Manager.Scheduler.Tasks, static task => task.Id == "Claim Diamonds");
    }

    /// <summary>Nobody knew whether it was bought. Whoever presses the button again gets it, for one price.</summary>
    [Fact]
    public void A_purchase_that_was_lost_goes_on_with_the_next_attempt()
    {
        using var game = new TestGame().RollFreely().StartGame();
        GameManager.Instance.CreateNewGame(0);
        game.Advance(2);
        Purse.Current.GainHardCurrency(Diamonds - Shared.HardCurrency);
        var backend = game.BreakBackend();
        var gold = Shared.Gold;
        // In the first round the backend sells but its answers are lost, and in the second the
        // same three things are asked for again. Had the second round counted as new purchases,
        // gold, diamonds and chests would be there or gone twice.
        foreach (var isLost in (bool[])[true, false])
        {
            backend.Faults = _ => isLost ? new(IsDone: true) { Error = new BackendException(Reason.AccountNotFound) } : null;
            Assert.Equal(!isLost, game.Finish(Manager.CurrencyExchange.PurchaseItem("gold_01", 20)));
            Assert.Equal(!isLost, game.Finish(Manager.Chests.BuyPremiumChestsAsync(1, 20)) is not null);
            Assert.Equal(!isLost, game.Finish(Manager.Furniture.Purchase(GoodieManager.Instance!.GetGoodie("Armchair")!)));
        }

        // 20 for the gold and 20 for the chest.
        var spent = 40 + GoodieManager.Instance!.GetGoodie("Armchair")!.Price;
        Assert.Equal((gold + 1000, Diamonds - spent, Diamonds - spent), (Shared.Gold, Shared.HardCurrency, DiamondLedger.Current?.Balance));
        Assert.Single(SaveManager.Instance.Ledger.UnopenedChests);
    }

    private static string EndOfEvening(string trouble)
    {
        using var game = new TestGame { Expected = { "rror: ", "The backend broke down", "Failed to claim" } }.RollFreely();
        // A fixed date keeps whatever depends on the calendar the same from run to run, or the
        // texts could not be compared.
        game.Calendar.Start = new(2026, 12, 24, 12, 0, 0, TimeSpan.Zero);
        game.Scene.Provide<ISocialSignIn>(new Platform());
        game.Scene.Provide<IAdNetwork>(new Crier());
        var (folder, calls) = (game.NewFolder(), new List<string>());
        File.WriteAllText(Path.Combine(folder, GameConfiguration.FileName), "{}"); // so that there is a catalogue to fetch
        // This first FaultyBackend has no faults and serves to note the calls, from the start of
        // the game on. GoWrongOnce later puts a second one before it.
        game.StartGame(data: folder, before: () => calls = game.BreakBackend().Calls);
        GameManager.Instance.CreateNewGame(0);
        game.Advance(2);
        GameLibrary.Instance.GlobalBuffs.Clear(); // so that each chest holds a thing that can be counted
        Bag.Current.ItemInventory.Clear();
        Purse.Current.GainHardCurrency(Diamonds - Shared.HardCurrency);
        // Already completed, 1 of 1, so that a deed can claim it.
        Shared.ActiveDailyChallenges = [new() { Id = "snacks#1", TotalRequired = 1, CompletedSoFar = 1, RewardGold = 50, RewardItem = "Carrot:2::0" }];
        var late = new TaskCompletionSource();
        GoWrongOnce(game, trouble, late.Task);
        foreach (var deed in Deeds())
        {
            // The task is not awaited: a deed whose answer is late or never comes must not keep
            // the next ones from starting.
            _ = deed();
            GoOn(game, 1);
        }

        late.SetResult();
        Settle(game);
        // Compares the methods of IBackend with the calls noted in the smooth run, so a new method
        // without a deed fails the test instead of going untested.
        var untried = typeof(IBackend).GetMethods().Select(static method => method.Name).Except(calls).ToList();
        Assert.True(trouble != "none" || untried.Count == 0, $"Add something to Deeds() that calls {string.Join(", ", untried)}.");
        var (ledger, goods) = (SaveManager.Instance.Ledger, Shared.Goodies);
        // This text is what the tests compare, so it may hold nothing that differs between two
        // smooth runs. The articles are sorted for that reason, and prizes are counted, not named.
        return $"""
            {Shared.Gold} gold, {Shared.HardCurrency} diamonds ({DiamondLedger.Current?.Balance}), {Bag.Current.ItemInventory.Values.Sum()} things, {Bag.Current.ItemInventory.Where(static item => item.Key.Name == "Carrot").Sum(static item => item.Value)} carrots
            armchair {goods.GoodieLevels.GetValueOrDefault("Armchair")}, articles {string.Join(' ', Shared.MagazineContentUnlocked.Order())}, {Manager.Vip.Info}
            {Shared.ActiveDailyChallenges.Count} challenges, {ledger.RewardedAchievements.Count} achievements, gifts for {string.Join(' ', ledger.SeasonalGiftsClaimed)}, guests of level {string.Join(' ', ledger.SeasonalMonsterLevels)}, {ledger.ViewsLifetime} views
            waiting: {ledger.Rewards.Count} rewards, {ledger.UnopenedChests.Count} chests, {Shared.ReceivedRewards.Count} receipts
            """;
    }

    /// <summary>
    /// The lambdas read the game's state when their turn comes, not when the list is made, and a
    /// claim such as that of the first daily challenge relies on what EndOfEvening has set up. The
    /// prices named here add up to 200 and the armchair comes on top, far below the 2000 diamonds
    /// at hand.
    /// </summary>
    private static List<Func<Task>> Deeds() =>
    [
        static () => Manager.CurrencyExchange.PurchaseItem("gold_01", 20),
        static () => Manager.UnlocksStore.PurchaseItem("Mag1_Article3", 120),
        static () => Manager.BundleStore.PurchaseItem("starter_kit", 40),
        static () => Manager.Furniture.Purchase(GoodieManager.Instance!.GetGoodie("Armchair")!),
        static () => BundlesService.GetAvailableBundles(),
        static () => Manager.Ads.Show(AdPlacementIds.Battle, SpecialAdRewards.Gold, 7),
        static () => Open(new GachaChest.DailyFreeChest(Manager.Chests)),
        static () => Open(new GachaChest.PremiumChestPurchase(Manager.Chests, 1, 20, 0)),
        static async () => Purse.Current.GainHardCurrency(await Manager.BattleDiamonds.ClaimDiamondsAsync(100)),
        static async () => Purse.Current.GainHardCurrency(await Manager.DailyDungeon.OnDungeonCompleted(4, 3)),
        static () => Manager.DailyChallenge.Claim(Shared.ActiveDailyChallenges[0]),
        static () => Manager.Vip.FetchOrUpdate(),
        static () => Manager.Vip.ReportNewGamePlus(1),
        static () => Manager.Vip.ClaimReward(),
        static () =>
        {
            StatsCenter.SpentGold(1_000_000);
            return Task.CompletedTask;
        },
        static () => Task.FromResult(Manager.SeasonalEvents.TryClaimChristmasItems()),
        static () =>
        {
            Manager.SeasonalEvents.SetLevelToParty();
            return Task.CompletedTask;
        },
    ];

    private static async Task Open(GachaChest.PurchaseOperation chest)
    {
        // If paying fails, nothing is granted.
        if (!await chest.SpendCurrencyAsync())
            return;
        new GachaChest().GrantRewards(chest);
        // The chest is reported as opened after its things are in the bag, not before.
        chest.OnRewardsGranted();
    }

    private static void GoWrongOnce(TestGame game, string trouble, Task late)
    {
        // The set lives as long as the faults do, so "once" means once for each method name in
        // this game.
        var (backend, seen) = (game.BreakBackend(), new HashSet<string>());
        // IsDone parts the troubles in two: "refused", "broken", "busy" and "unreachable" stop a
        // call before it has done anything, while the others strike after the backend has acted,
        // when asking again could count twice. "unreachable" is the default, so a misspelt trouble
        // would run as that one. For "none" the set is not even asked.
        backend.Faults = name => trouble != "none" && seen.Add(name) ? trouble switch
        {
            "refused" => new() { Code = BackendError.ServerInternal },
            "broken" => new() { Error = new FormatException("odd") },
            "busy" => new() { Error = new BackendException(Reason.ConcurrentEditError) },
            "lost" => new(IsDone: true) { Error = new BackendException(Reason.ClientRequestRateLimitExceeded) },
            "doubled" => new(IsDone: true) { IsDoubled = true },
            "late" => new(IsDone: true) { Until = late },
            "never" => new(IsDone: true) { Until = Fault.Never },
            _ => new() { Error = new BackendException(Reason.ConnectionError) },
        } : null;
    }

    // Whoever is asked to try again does.
    private static void Settle(TestGame game)
    {
        // This makes 140 seconds, room for retries that come about once a minute.
        for (var i = 0; i < 70; i++)
            GoOn(game, 2);
    }

    private static void GoOn(TestGame game, float seconds)
    {
        game.Advance(seconds);
        // Enter is struck only at a popup, as elsewhere it would go to whatever is on the screen.
        if (ScreenHelper.Instance.CurrentPanelState == PanelStates.Popup)
            game.Strike(Key.Enter);
    }

    private sealed class Crier : IAdNetwork
    {
        public string Provider => "crier";

        public bool IsReady => true;

        public Task<ViewResult> Show(AdRewardInfo? reward, Action heard)
        {
            // The view is reported before the task is handed back, already completed, so no deed
            // has to wait for an advertisement.
            heard();
            return Task.FromResult(ViewResult.Completed);
        }
    }
}
