namespace FiveChairs.Game;

// Here: what is asked when the game starts, in this order, and what is asked again. The menu waits for none of it: until an answer comes, the game's own numbers hold.
public sealed partial class BackendManager
{
    private const double ReauthInterval = 3600;
    private const double CalendarSeconds = 60;
    private const double ConfigurationSeconds = 21600;
    private const float FirstSignInPause = 0.25f;
    private const float LongestSignInPause = 10;

    private ScheduledTask? _reauthentication;

    public Scheduler Scheduler { get; } = new();

    public Authentication Authentication { get; } = new();

    /// <summary>Everything was asked for once.</summary>
    public bool IsInitialized { get; private set; }

    private IEnumerable<DataService> DataServices => [Configuration, Inventory, Items, CurrencyExchange, UnlocksStore, Furniture, Bundles, Timers, SeasonalEvents, Chests, Vip, Unlocks];

    /// <summary>Has the game learn anew what the backend knows, after other saves have taken the place of the last.</summary>
    public async Task Update()
    {
        await SignIn();
        await ChangeUser();
    }

    /// <summary>Greets the backend again. If it sees somebody else by now, he begins at the main menu.</summary>
    public async Task ReauthenticateAsync()
    {
        var before = Authentication.UserId;
        await SignIn();
        if (Authentication.UserId == before)
            return;
        Log.Info("User ID Changed!");
        GameManager.Current?.ExitGame(save: true);
        await After(Wait.NextFrame);
        await ChangeUser();
    }

    private async Task StartUp()
    {
        Scheduler.ScheduleRepeating("Follow the Calendar", CalendarSeconds, FollowTheCalendar);
        Scheduler.ScheduleRepeating("Update Config", ConfigurationSeconds, () => _ = Configuration.FetchOrUpdate());
        await After(Wait.Until(static () => IDialogs.Current is not { IsConsentAwaited: true }));
        await SignIn();
        await FetchServices();
        IsInitialized = true;
    }

    private async Task SignIn()
    {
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
        foreach (var service in DataServices)
            service.OnUserChanged();
        return FetchServices();
    }

    private async Task FetchServices()
    {
        DataService[] first = [Configuration, Inventory, Items, CurrencyExchange, UnlocksStore, Furniture, Bundles, Timers, SeasonalEvents];
        foreach (var service in first)
            await service.FetchOrUpdate();
        _ = DailyChallenge.FetchDailyChallenges();
        _ = Chests.FetchOrUpdate();
        _ = Unlocks.FetchOrUpdate();
        _ = Achievements.Claim();
    }

    private void FollowTheCalendar()
    {
        if (!Authentication.IsAuthenticated)
            return; // nobody is asked for anything before the player agrees
        foreach (var service in DataServices.Where(static service => service.HasError))
            _ = service.FetchOrUpdate();
        _ = Timers.FetchOrUpdate(); // somebody may have set the clock back
        _ = SeasonalEvents.FetchOrUpdate();
        _ = DailyChallenge.FetchDailyChallenges();
        _ = Achievements.Claim();
    }
}
