/*
 * Starts games against a backend that works, fails, answers late or loses its answers, and checks
 * what the BackendManager knows afterwards and when it asks again. Most of these tests put a
 * FaultyBackend in between with BreakBackend and change its Faults as they go; a null from Faults
 * lets a call through. Time passes only through the TestGame, so retries and hourly jobs happen in
 * Advance, Until or Finish. Tests about a second start hand the same MemoryDisk to a new TestGame
 * after closing the window of the first.
 */
using static FiveChairs.Game.BackendException;

namespace FiveChairs.Game.Tests;

/// <summary>What the game learns from its backend at the start, and what it does when that goes wrong.</summary>
public sealed class StartUpTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Expected = { "Error: ", "new daily challenges", "lifetime value", "ad view limits" } }.RollFreely();

    private static BackendManager Manager => BackendManager.Current!; // the whole game has one

    [Fact]
    public void All_is_known_within_the_first_frame()
    {
        var disk = new MemoryDisk();
        _game.StartGame(disk);
        Assert.True(Manager.IsInitialized);
        // The cast gives the list a common type, DataService, which the compiler would not find
        // among the different services.
        Assert.All([Manager.Inventory, Manager.Timers, Manager.Furniture, Manager.BundleStore, Manager.Unlocks, (DataService)Manager.Chests], static service => Assert.Equal(FetchStatus.Fetched, service.Status));
        Assert.Contains(Manager.Scheduler.Tasks, static task => task.Id == "Reauthenticate");
        var player = Manager.Authentication.UserId;
        Assert.Equal(12, player?.Length);
        Devices.Current.Window.Close();
        using var next = new TestGame().StartGame(disk);
        // The second game runs on the same disk and must find the same player, not make a new one.
        Assert.Equal(player, Manager.Authentication.UserId);
    }

    /// <summary>Once this left a chest or a store shut until the next start.</summary>
    [Fact]
    public void What_fails_at_the_start_is_asked_for_again()
    {
        _game.StartGame();
        var backend = _game.BreakBackend();
        var isBroken = true;
        // The lambda reads isBroken at each call, so setting the variable later heals the backend
        // without a new lambda.
        backend.Faults = _ => isBroken ? new() { Code = BackendError.ServerInternal } : null;
        _ = Manager.Update();
        _game.Advance(5);
        Assert.False(Manager.Authentication.IsAuthenticated);
        Assert.Equal(PanelStates.MainMenu, ScreenHelper.Instance.CurrentPanelState); // nobody waits for it
        // Now the sign-in gets through and the rest still fails, so that the fetches themselves
        // are put to the test.
        backend.Faults = name => isBroken && name != nameof(IBackend.SignIn) ? new() { Code = BackendError.ServerInternal } : null;
        _game.Until(static () => Manager.Chests.HasError, "the fetches");
        // Without any data a failure is FetchFailed; a service that had data before would say
        // UpdateFailed.
        Assert.Equal((FetchStatus.FetchFailed, false), (Manager.CurrencyExchange.Status, Manager.CurrencyExchange.HasData));
        isBroken = false;
        // Nobody asks here: the services have to try again by themselves within this time.
        _game.Advance(61);
        Assert.All([Manager.Timers, Manager.CurrencyExchange, (DataService)Manager.Chests], static service => Assert.True(service.Complete));
    }

    [Fact]
    public void An_answer_for_somebody_else_counts_for_nothing()
    {
        _game.StartGame();
        var late = new TaskCompletionSource();
        var backend = _game.BreakBackend();
        // The backend does its work, but the answer is held back until late is set.
        backend.Faults = _ => new(IsDone: true) { Until = late.Task };
        var timers = Manager.Timers;
        var fetch = timers.FetchOrUpdate();
        Assert.Equal((FetchStatus.Updating, true), (timers.Status, timers.HasData));
        // Whoever asks while a fetch is under way gets the running task, not a second call.
        Assert.Same(fetch, timers.FetchOrUpdate());
        // The player changes while the answer is on its way. When it comes, it must not be stored
        // as the new player's data, so the status stays at NotFetched.
        timers.OnUserChanged();
        late.SetResult();
        _game.Advance(0.1f);
        Assert.Equal(FetchStatus.NotFetched, timers.Status);
        backend.Faults = static _ => null;
        _ = timers.FetchOrUpdate();
        // Without a fault the answer is there before FetchOrUpdate returns, so no time has to
        // pass.
        Assert.Equal(FetchStatus.Fetched, timers.Status);
    }

    /// <summary>The backend is greeted once an hour. The same player notices nothing; another one begins at the main menu.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Somebody_else_begins_at_the_main_menu(bool isOther)
    {
        _game.StartGame();
        GameManager.Instance.CreateNewGame(0);
        _game.Advance(2);
        var greeting = Manager.Scheduler.Tasks.Single(static task => task.Id == "Reauthenticate");
        // The job was set an hour ahead at the start, and a few seconds of that have gone by.
        Assert.InRange(greeting.RemainingDelay, 3500, 3600);
        // The ledger names the player whom the next greeting signs in, so this makes him somebody
        // else.
        if (isOther)
            SaveManager.Instance.Ledger.PlayerId = "SOMEBODYELSE";
        // Brings the greeting forward, so the test need not wait for an hour.
        greeting.RescheduleNext(0);
        _game.Advance(1);
        // For the same player the campaign stays loaded; for another one it is closed, as it isn't
        // his.
        Assert.Equal((isOther, !isOther), (Manager.Authentication.UserId == "SOMEBODYELSE", GameManager.Instance.IsCampaignLoaded));
        Assert.True(Manager.Timers.Complete);
        // Being brought forward once has not changed the rhythm: the next greeting is an hour away
        // again.
        Assert.InRange(Manager.Scheduler.Tasks.Single(static task => task.Id == "Reauthenticate").RemainingDelay, 3500, 3600);
    }

    [Fact]
    public void Whoever_waits_for_data_is_told_once_with_the_answer_that_comes()
    {
        _game.StartGame();
        var backend = _game.BreakBackend();
        var (late, told) = (new TaskCompletionSource(), new List<string>());
        // Not done and without an error of its own, the call still ends as a failure once late is
        // set.
        backend.Faults = _ => new() { Until = late.Task };
        var store = Manager.CurrencyExchange;
        _ = store.FetchOrUpdate(() => told.Add("first"));
        _ = store.FetchOrUpdate(() => told.Add("second"));
        var waiting = _game.Run(WaitForStore());
        late.SetResult();
        _game.Advance(0.1f);
        Assert.Equal(["first", "second"], told);
        // The callbacks run at any answer, but WaitForCompletion holds out for data, so the
        // coroutine goes on waiting.
        Assert.Equal((FetchStatus.UpdateFailed, false), (store.Status, waiting.IsDone)); // a failure is an answer, but no data
        backend.Faults = static _ => null;
        _ = store.FetchOrUpdate();
        _game.Advance(0.1f);
        // The later success ends the wait, and the count stays at 2, as the callbacks are dropped
        // once they have been told.
        Assert.Equal((2, true), (told.Count, waiting.IsDone));

        IEnumerator<Wait> WaitForStore()
        {
            yield return store.WaitForCompletion;
        }
    }

    /// <summary>A player of a game that had no ledger yet.</summary>
    [Fact]
    public void Old_saves_are_kept_aside_before_the_backend_counts_for_the_first_time()
    {
        var disk = new MemoryDisk();
        _game.StartGame(disk);
        GameManager.Instance.CreateNewGame(0);
        Purse.Current.GainHardCurrency(70);
        _game.Advance(2);
        Devices.Current.Window.Close();
        // A game that had its ledger from the beginning makes no such copies.
        Assert.DoesNotContain("shared.sav.bak", disk.Files.Keys);
        // With the ledger, its copy and the other folder emptied, the disk looks like one from
        // before there was a ledger. ToList collects the names first, as the loop removes entries
        // from what it reads.
        foreach (var name in disk.Files.Keys.Where(static name => name.StartsWith("ledger", StringComparison.Ordinal)).ToList())
            disk.Files.Remove(name);
        ((MemoryDisk)disk.Below("copies")).Files.Clear(); // in which it is, too
        var (shared, campaign) = (disk.Files["shared.sav"], disk.Files["slot-0.sav"]);
        for (var i = 0; i < 2; i++) // the second time there is nothing to do
        {
            using var next = new TestGame().RollFreely();
            next.StartGame(disk);
            // The ledger is gone, so its 70 diamonds can come only from the shared save.
            Assert.Equal((MigrationStatus.Completed, 70), (SaveManager.Instance.Ledger.Migration, DiamondLedger.Current?.Balance));
            next.Frame();
            Devices.Current.Window.Close();
            // The second round compares with the files from before the first, so a start that
            // wrote the copies anew from later saves would show.
            Assert.Equal((shared, campaign), (disk.Files["shared.sav.bak"], disk.Files["slot-0.sav.bak"]));
        }
    }

    /// <summary>First on this computer, then known by the platform on any other.</summary>
    [Fact]
    public void An_account_at_a_platform_finds_the_player_again()
    {
        var platform = new Platform();
        _game.Scene.Provide<ISocialSignIn>(platform);
        var disk = new MemoryDisk();
        _game.StartGame(disk);
        var player = Manager.Authentication.UserId;
        Assert.Equal(SocialLoginStatus.Enabled, Manager.Authentication.SocialStatus);
        Assert.Equal(2, SaveManager.Instance.Ledger.CustomIds.Count);
        Devices.Current.Window.Close();
        using var next = new TestGame();
        next.Scene.Provide<ISocialSignIn>(platform);
        next.StartGame(disk); // other preferences: it might be another computer
        // The platform's account leads to the same player, and signing in again adds no third id.
        Assert.Equal((player, 2), (Manager.Authentication.UserId, SaveManager.Instance.Ledger.CustomIds.Count));
    }

    [Fact]
    public void A_sign_in_that_is_given_up_tells_so()
    {
        _game.StartGame();
        var late = new TaskCompletionSource();
        _game.BreakBackend().Faults = _ => new(IsDone: true) { Until = late.Task };
        var authentication = Manager.Authentication;
        var attempt = authentication.Authenticate();
        Assert.Same(attempt, authentication.Authenticate());
        // Given up while the answer is still on its way; its arrival afterwards must not turn the
        // attempt into a success.
        authentication.CancelPendingCalls();
        late.SetResult();
        _game.Advance(0.1f);
        Assert.Equal((AuthenticationStatus.AuthenticationFailed, true), (authentication.Status, authentication.AuthenticationCanceled));
    }

    /// <summary>It was done, but the game heard of it only when it asked a second time.</summary>
    [Fact]
    public void A_lost_answer_costs_neither_chest_nor_diamonds()
    {
        _game.StartGame();
        GameManager.Instance.CreateNewGame(0);
        var backend = _game.BreakBackend();
        var asked = new HashSet<string>();
        // Add answers true for a name it has not seen, so the first call of each method is carried
        // out but its answer is lost, and the second one gets through.
        backend.Faults = name => asked.Add(name) ? new(IsDone: true) { Error = new BackendException(Reason.ClientRequestRateLimitExceeded) } : null;
        Assert.True(_game.Finish(Manager.Chests.OpenFreeChestAsync()));
        Assert.Equal(5, _game.Finish(IBattleDiamonds.Current!.ClaimDiamondsAsync(100)));
        Assert.Equal(15, _game.Finish(IDailyDungeonService.Current!.OnDungeonCompleted(4, 3)));

        // This one stays lost until the player tries again.
        _game.Calendar.Pass(TimeSpan.FromHours(9));
        backend.Faults = static _ => new(IsDone: true) { Error = new BackendException(Reason.AccountNotFound) };
        Assert.False(_game.Finish(Manager.Chests.OpenFreeChestAsync()));
        backend.Faults = static _ => null;
        Assert.True(_game.Finish(Manager.Chests.OpenFreeChestAsync()));
        // The attempt that failed and the one that succeeded were for one chest; a second would
        // have been given away here.
        Assert.False(_game.Finish(Manager.Chests.OpenFreeChestAsync()));
    }

    /// <summary>The backend thinks that they were given out.</summary>
    [Fact]
    public void Daily_challenges_that_got_lost_are_asked_for_again()
    {
        _game.StartGame();
        var challenges = SaveManager.Instance.SharedSave.ActiveDailyChallenges;
        challenges.Clear();
        _game.Calendar.Pass(TimeSpan.FromDays(1));
        var backend = _game.BreakBackend();
        // IsDone lets the backend note the challenges as given out, though the game gets an error.
        // Later calls must bring them all the same.
        backend.Faults = static name => name == nameof(IBackend.GetDailyChallenges) ? new(IsDone: true) { Error = new BackendException(Reason.AccountNotFound) } : null;
        _game.Advance(61);
        // A minute of attempts has brought nothing, so what comes below is owed to the healed
        // backend.
        Assert.Empty(challenges);
        backend.Faults = static _ => null;
        _game.Advance(61);
        Assert.Equal(4, challenges.Count);
    }

    public void Dispose() => _game.Dispose();
}
