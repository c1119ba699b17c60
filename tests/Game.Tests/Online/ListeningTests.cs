/*
 * Checks what a view of an advertisement pays, how many are allowed, and what stays owed until it
 * is used. Each test has a fresh campaign with 1000 gold and a Merchant in place of the real
 * network, which decides how a talk ends and counts the talks. A test begins a view with Ads.Show
 * and lets the game run through Finish or Advance until it is dealt with. Days and limits follow
 * the game's calendar, which the tests move by hand.
 */
namespace FiveChairs.Game.Tests;

/// <summary>What listening to an advertisement brings, and how often.</summary>
public sealed class ListeningTests : IDisposable
{
    private readonly TestGame _game = new TestGame().RollFreely().StartCampaignWith(1000);
    private readonly Merchant _merchant = new();

    public ListeningTests() => _game.Scene.Provide<IAdNetwork>(_merchant);

    private static AdManager Ads => BackendManager.Current!.Ads; // the whole game has one

    private static int Gold => SaveManager.Instance.SharedSave.Gold;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(ViewResult.Completed, 120)]
    [InlineData(ViewResult.Skipped, 0)]
    public void Only_who_listens_to_the_end_is_paid(ViewResult result, int paid)
    {
        _merchant.Result = result;
        // Noted before the view, because a completed one uses it up: 120 paid means 1120 gold and
        // one view fewer, while a skipped talk changes neither.
        var views = Ads.Policy.Limits[AdPlacementIds.Battle].RemainingViews;
        Assert.Equal(result, _game.Finish(Ads.Show(AdPlacementIds.Battle, SpecialAdRewards.Gold, 120)).Result);
        Assert.Equal((1000 + paid, views - (paid > 0 ? 1 : 0)), (Gold, Ads.Policy.Limits[AdPlacementIds.Battle].RemainingViews));
    }

    [Fact]
    public void Views_are_limited_until_midnight()
    {
        var limit = Ads.Policy.Limits[AdPlacementIds.Battle].TotalViews;
        for (var i = 0; i < limit; i++)
            Assert.True(Listen());
        Assert.False(Ads.IsAvailable(AdPlacementIds.Battle));
        // A view beyond the limit is refused and pays nothing, so the gold stops at 10 for each
        // allowed view.
        Assert.False(Listen());
        Assert.Equal(1000 + (10 * limit), Gold);
        // The span leaves six minutes for the game time that the views themselves took.
        Assert.InRange(Ads.Policy.Limits[AdPlacementIds.Battle].TimeToReset.TotalHours, 11.9, 12); // each test begins at noon
        // Setting the clock back brings none.
        foreach (var (hours, isThere) in new[] { (-24, false), (36, true) })
        {
            _game.Calendar.Pass(TimeSpan.FromHours(hours));
            _game.Advance(61);
            // The hours stand on both sides so that a failure tells which step it was.
            Assert.Equal((hours, isThere), (hours, Ads.IsAvailable(AdPlacementIds.Battle)));
        }

        bool Listen() => _game.Finish(Ads.Show(AdPlacementIds.Battle, SpecialAdRewards.Gold, 10)).IsCompleted;
    }

    /// <summary>While the answer to the talk is on its way, somebody else is told that the gold waits.</summary>
    [Fact]
    public void An_old_answer_brings_nothing_twice()
    {
        var (paid, told) = (new TaskCompletionSource(), new TaskCompletionSource());
        // Both calls are carried out at once, but their answers are held back until the test
        // releases them, which fixes the order of arrival.
        _game.BreakBackend().Faults = name => name switch
        {
            nameof(IBackend.SpendAdView) => new(IsDone: true) { Until = paid.Task },
            nameof(IBackend.GetExternalRewards) => new(IsDone: true) { Until = told.Task },
            _ => null,
        };
        var talk = Ads.Show(AdPlacementIds.Battle, SpecialAdRewards.Gold, 120);
        // Can't be awaited here, since its answer comes with told, further down.
        _ = BackendManager.Current!.Inventory.ClaimExternalRewards();
        _game.Advance(0.1f);
        paid.SetResult();
        Assert.True(_game.Finish(talk).IsCompleted);
        // This answer dates from before the payment was settled and still lists the 120 gold.
        // Taking it at its word would give 1240 instead of 1120.
        told.SetResult();
        _game.Advance(0.1f);
        Assert.Equal(1120, Gold);
    }

    /// <summary>A journey or a chest is given later than it was listened for: until then it stays owed, and nobody has to listen again.</summary>
    [Fact]
    public void What_is_not_used_yet_stays_owed()
    {
        Assert.True(_game.Finish(Ads.Show(AdPlacementIds.GachaChest, SpecialAdRewards.BasicChest)).IsCompleted);
        Assert.True(AdManager.IsOwed(SpecialAdRewards.BasicChest));
        // While a chest is owed, no further view is offered for it.
        Assert.False(Ads.IsAvailable(AdPlacementIds.GachaChest));
        // Completes from what is owed without a new talk, which is why Talks is still 1 at the
        // end.
        Assert.True(_game.Finish(Ads.Show(AdPlacementIds.GachaChest, SpecialAdRewards.BasicChest)).IsCompleted);
        // Settling uses up the debt, so the second call finds nothing and returns false.
        Assert.True(AdManager.Settle(SpecialAdRewards.BasicChest));
        Assert.False(AdManager.Settle(SpecialAdRewards.BasicChest));
        Assert.Equal((false, 1), (AdManager.IsOwed(SpecialAdRewards.BasicChest), _merchant.Talks));
    }

    /// <summary>Somebody who has bought something isn't talked into more, and a new player not at all.</summary>
    [Fact]
    public void Talks_that_begin_by_themselves_wait_for_their_time()
    {
        var unasked = new AdsConfig.Placement { PlacementId = AdPlacementIds.Quest, Type = AdPlacementTypes.Interstitial };
        Assert.False(Ads.Policy.Allows(unasked));
        // Moves past the waiting time set for new players; until then the same placement is
        // refused.
        _game.Calendar.Pass(GameConfiguration.Current.Ads.StartInterstitialQuests);
        Assert.True(Ads.Policy.Allows(unasked));
        SaveManager.Instance.Ledger.PurchaseCount = 1;
        // Lets the policy take up the changed count; the next line relies on that having happened
        // by the time the call returns.
        _ = Ads.Policy.RefreshPurchaseStatus();
        Assert.False(Ads.Policy.Allows(unasked));
        // A purchase stops the talks that begin by themselves, while those a player asks for stay
        // allowed.
        Assert.True(Ads.Policy.Allows(unasked with { Type = AdPlacementTypes.Rewarded }));
    }

    [Fact]
    public void Limits_that_are_over_are_asked_for_at_once()
    {
        var backend = _game.BreakBackend();
        Ads.Policy.TakeStatus(new AdsStatusResponse { Limits = { [AdPlacementIds.Battle] = new(0, 5, 5) } });
        Assert.False(Ads.IsAvailable(AdPlacementIds.Battle));
        _game.Advance(0.1f);
        // Exactly one request within a tenth of a second: the used-up limit is renewed at once,
        // but not asked for again and again.
        Assert.Equal(1, backend.Calls.Count(static call => call == nameof(IBackend.GetAdsStatus)));
        Assert.True(Ads.IsAvailable(AdPlacementIds.Battle));
    }

    [Fact]
    public void The_wheel_holds_things_that_exist()
    {
        // The fields can change with the day, so 40 days are looked at, each after a new fetch.
        for (var day = 0; day < 40; day++)
        {
            var fields = Ads.Policy.CurrentRewards.Fields;
            Assert.Equal(8, fields.Count);
            // A field must hold a positive count of gold, diamonds, a chest or an item the library
            // knows; the id is passed along to name the culprit.
            Assert.All(fields, static field => Assert.True(field.Count > 0 && (field.Id is SpecialAdRewards.Gold or SpecialAdRewards.Diamonds or SpecialAdRewards.BasicChest || GameLibrary.Instance.FindItem(field.Id) is not null), field.Id));
            _game.Calendar.Pass(TimeSpan.FromDays(1));
            _game.Finish(Fetch());
        }

        // Gives the fetch a result, because Finish is used here with tasks that return one.
        static async Task<bool> Fetch()
        {
            await Ads.Policy.FetchOrUpdate();
            return true;
        }
    }

    private sealed class Merchant : IAdNetwork
    {
        public ViewResult Result { get; set; } = ViewResult.Completed;

        /// <summary>
        /// Counts every call of Show, also those that end in a skip.
        /// </summary>
        public int Talks { get; private set; }

        public string Provider => "test";

        public bool IsReady => true;

        public Task<ViewResult> Show(AdRewardInfo? reward, Action heard)
        {
            Talks++;
            // A skipped talk doesn't report itself as heard, and so nothing is paid for it.
            if (Result == ViewResult.Completed)
                heard();
            return Task.FromResult(Result);
        }
    }
}
