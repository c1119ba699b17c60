namespace FiveChairs.Game;

// Here: what is asked when the game starts, in this order, and what is asked again. The menu waits for none of it:
// until an answer comes, the game's own numbers hold.
public sealed partial class BackendManager
{
    private const double ReauthInterval = 3600;
    private const double CalendarSeconds = 60;
    private const double UntilNextFrame = 0.001;
    private const float MigrationPause = 2;
    private const float FirstSignInPause = 0.25f;
    private const float LongestSignInPause = 10;

    private ScheduledTask? _reauthentication;

    /// <summary>Everything was asked for once.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>Real seconds before which nothing is asked: the menu's first picture comes before all answers.</summary>
    public double QuietUntil { get; set; }

    /// <summary>Has the game learn anew what the backend knows, after other saves have taken the place of the last.</summary>
    public async Task Update()
    {
        await SignIn(isNew: true);
        await ChangeUser();
    }

    /// <summary>Greets the backend again. If it sees somebody else by now, he begins at the main menu.</summary>
    public async Task ReauthenticateAsync()
    {
        var before = Authentication.UserId;
        await SignIn(isNew: true);
        if (Authentication.UserId == before)
            return;
        Log.Info("User ID Changed!");
        IScreens.Current?.ShowBusy(this, true);
        try
        {
            GameManager.Current?.ExitGame(save: true);
            await After(Wait.NextFrame);
            await ChangeUser();
        }
        finally
        {
            IScreens.Current?.ShowBusy(this, false);
        }
    }

    /// <summary>The game's things may still be on their way from the disk while the menu is shown, and nobody waits for them there.</summary>
    /// <param name="job">How the scheduler calls it.</param>
    public void OnceLibraryIsRead(string job, Action work)
    {
        if (Scene.Current.IsMade<GameLibrary>())
            work();
        else
            Scheduler.ScheduleOnce(job, UntilNextFrame, () => OnceLibraryIsRead(job, work));
    }

    private async Task StartUp()
    {
        Scheduler.ScheduleRepeating("Follow the Calendar", CalendarSeconds, FollowTheCalendar);
        await After(Wait.Until(() => Clock.Current.Real >= QuietUntil && IDialogs.Current is not { IsConsentAwaited: true }));
        await SignIn();
        await Migrate();
        await FetchServices();
        IsInitialized = true;
    }

    // Whoever has played without the backend brings what he has. Until then it counts nothing.
    private async Task Migrate()
    {
        if (Authentication.Migration == MigrationStatus.Completed)
            return;
        var request = SaveManager.Instance.PrepareMigration();
        while (await Call(backend => backend.Migrate(request)) is { IsError: true } error)
        {
            Log.Error($"The backend can't take over what there is: {error.GetErrorReport()}");
            await After(Wait.RealSeconds(MigrationPause));
        }
    }

    private async Task SignIn(bool isNew = false)
    {
        if (isNew)
            Authentication.CancelPendingCalls(); // an answer that is still on its way may be for the last player
        _reauthentication?.Cancel();
        var pause = FirstSignInPause;
        await Authentication.Authenticate();
        while (!Authentication.IsAuthenticated)
        {
            await After(Wait.Seconds(pause));
            pause = Math.Min(2 * pause, LongestSignInPause);
            await Authentication.Authenticate();
        }

        _reauthentication?.Cancel(); // somebody else may have been waiting, too
        _reauthentication = Scheduler.ScheduleOnce("Reauthenticate", ReauthInterval, () => _ = ReauthenticateAsync());
    }

    private Task ChangeUser()
    {
        foreach (var service in _services)
            service.OnUserChanged();
        return FetchServices();
    }

    private async Task FetchServices()
    {
        var start = Clock.Current.Real;
        DataService[] first = [Configuration, Telemetry, Inventory, Items, CurrencyExchange, UnlocksStore, Furniture, BundleStore, Timers, SeasonalEvents];
        foreach (var service in first)
            await service.FetchOrUpdate();
        Log.Note($"Time spent fetching/updating data for Backend Services: {Clock.Current.Real - start:0.###}");
        foreach (var service in _services)
            Begin(service);
    }

    // One that can't begin doesn't keep the others from it.
    private static void Begin(BackendService service)
    {
        try
        {
            service.Begin();
        }
        catch (Exception error)
        {
            Log.Error($"{service.GetType().Name} can't begin", error);
        }
    }

    // Whoever changed them in his own file meanwhile plays on with that.
    private void ReadNumbers()
    {
        if (!IsInitialized)
            return;
        foreach (var service in (DataService[])[Configuration, Telemetry])
            _ = service.FetchOrUpdate();
        _ = Items.FetchOrUpdate(() =>
        {
            foreach (var store in (DataService[])[CurrencyExchange, UnlocksStore, Furniture, BundleStore])
                _ = store.FetchOrUpdate();
        });
    }

    private void FollowTheCalendar()
    {
        if (!Authentication.IsAuthenticated)
            return; // nobody is asked for anything before the player agrees
        foreach (var service in _services.OfType<DataService>().Where(static service => service.HasError))
            _ = service.FetchOrUpdate();
        _ = Timers.FetchOrUpdate(); // somebody may have set the clock back
        _ = SeasonalEvents.FetchOrUpdate();
        _ = Ads.Policy.FetchOrUpdate();
        _ = DailyChallenge.FetchDailyChallenges();
        _ = Achievements.Claim();
    }
}
