/*
 * Passes on news about friends, notices, advertisements, the language and a new player's progress.
 * The static methods hand their arguments to the listeners of one event each, synchronously and in
 * the order of subscription. Two of them decide something first: NotificationClicked turns a
 * number into a name, and StartProcess reads and updates the saves. StartProcess is also the one
 * whose result depends on earlier calls, because it remembers the last stage in the campaign save.
 */
namespace FiveChairs.Game;

// Here: friends, notices, advertisements and the world outside.
public sealed partial class StatsCenter
{
    public event Action<string>? TwitterLinkOpenedEvent;

    public event Action? VideoShareEvent;

    public event Action<bool>? UAEvent;

    /// <summary>The party wrote itself into the innkeeper's book, with these words.</summary>
    public event Action<string>? RegisteredForOrvantaAccountEvent;

    /// <summary>The innkeeper knows the party already.</summary>
    public event Action? LoggedInToOrvantaAccountEvent;

    /// <summary>With the code of the language.</summary>
    public event Action<string>? GameLanguageEvent;

    /// <summary>
    /// Three of the four arguments are texts, so a swapped pair would still compile: code, friend's
    /// id, whether it was sent, source.
    /// </summary>
    public event Action<string, string, bool, string>? FriendCodeRedeemedEvent;

    public event Action? ClickedFriendOnMapEvent;

    public event Action? BuffYourFriendPressedEvent;

    public event Action<string, string>? ConfirmChoiceOfFriendEvent;

    /// <summary>-1 as the window opens, then the answer.</summary>
    public event Action<int, string>? RateWindowEvent;

    public event Action<int>? ShareWindowEvent;

    public event Action<string, string>? LoginGreetingEvent;

    public event Action<string, ViewResult, int, int, string>? AdActionEvent;

    public event Action<string, string, long, string>? AdRevenueEvent;

    public event Action<string, string, int, string, string, string>? AdSuspiciousClickEvent;

    public event Action<bool>? TelemetrySentEvent;

    /// <summary>With the name of the notice that the player followed.</summary>
    public event Action<string>? NotificationClickEvent;

    /// <summary>A new player's next stage, and the one before it.</summary>
    public event Action<string, string?>? StartProcessEvent;

    public static void TwitterLinkOpened(string link) => Events.TwitterLinkOpenedEvent.Tell(h => h(link));

    /// <summary>
    /// The lambda is static because it captures nothing, so no new delegate is needed at each call.
    /// The methods with arguments capture them and do make one.
    /// </summary>
    public static void VideoShare() => Events.VideoShareEvent.Tell(static h => h());

    public static void UAEventSent(bool newAccount) => Events.UAEvent.Tell(h => h(newAccount));

    public static void RegisteredForOrvantaAccount(string words) => Events.RegisteredForOrvantaAccountEvent.Tell(h => h(words));

    public static void LoggedInToOrvantaAccount() => Events.LoggedInToOrvantaAccountEvent.Tell(static h => h());

    /// <summary>
    /// Helper.ReportLanguage calls this with a two-letter code, such as "pt" for
    /// "Portuguese_Brazil", and "en" for a preference that it doesn't list.
    /// </summary>
    public static void LanguageSet(string language) => Events.GameLanguageEvent.Tell(h => h(language));

    public static void FriendCode(string code, string friendId, bool sent, string source) =>
        Events.FriendCodeRedeemedEvent.Tell(h => h(code, friendId, sent, source));

    public static void ClickedFriendLocationOnMap() => Events.ClickedFriendOnMapEvent.Tell(static h => h());

    public static void BuffYourFriendPressed() => Events.BuffYourFriendPressedEvent.Tell(static h => h());

    public static void ConfirmChoiceOfFriend(string friendId, string friendName) =>
        Events.ConfirmChoiceOfFriendEvent.Tell(h => h(friendId, friendName));

    public static void RateWindow(int button, string stars) => Events.RateWindowEvent.Tell(h => h(button, stars));

    public static void ShareWindow(int button) => Events.ShareWindowEvent.Tell(h => h(button));

    public static void LoginGreeting(string screen, string action) => Events.LoginGreetingEvent.Tell(h => h(screen, action));

    public static void AdAction(string placement, ViewResult result, int totalToday, int totalLifetime, string provider) =>
        Events.AdActionEvent.Tell(h => h(placement, result, totalToday, totalLifetime, provider));

    /// <summary>
    /// The value is passed on as it comes, a long without scaling, and means little without the
    /// currency code beside it.
    /// </summary>
    public static void AdRevenue(string placement, string provider, long valueMicros, string currencyCode) =>
        Events.AdRevenueEvent.Tell(h => h(placement, provider, valueMicros, currencyCode));

    public static void AdSuspiciousClick(
        string placement, string provider, int clickCount, string responseId, string adSourceName, string mediationAdapterClassName) =>
        Events.AdSuspiciousClickEvent.Tell(h => h(placement, provider, clickCount, responseId, adSourceName, mediationAdapterClassName));

    public static void TelemetrySent(bool success) => Events.TelemetrySentEvent.Tell(h => h(success));

    public static void NotificationClicked(int id)
    {
        // The name is chosen once, before the listeners run, so they all get the same text. Id 2
        // gives "comeback_short_notification"; an id outside 1 to 4 is still announced, as
        // "unknown".
        var name = id switch
        {
            1 => "dungeon_notification",
            2 => "comeback_short_notification",
            3 => "comeback_long_notification",
            4 => "gachachest_notification",
            _ => "unknown",
        };
        Events.NotificationClickEvent.Tell(h => h(name));
    }

    /// <summary>A new player reached this stage of the first hours. The next save of the campaign keeps it.</summary>
    public static void StartProcess(string stage)
    {
        // Needs a save manager that is ready and has a campaign; the pattern also binds both for
        // the lines below.
        if (SaveManager.Current is not { IsReady: true, CampaignSave: { } campaign } saves)
        {
            // The stage is dropped here, neither told nor kept for later, so a caller that comes
            // before the saves are loaded must call again.
            Log.Info("Save not initialized");
            return;
        }

        // Once the funnel is completed, further stages end here silently: no event, no log line,
        // and the stored stage stays as it was.
        if (saves.SharedSave.FTUEFunnelCompleted)
            return;
        // Read before it is overwritten below; otherwise each stage would be reported as its own
        // predecessor. If "a" is stored and "b" arrives, listeners get ("b", "a"), and the next
        // stage gets "b" as the one before. Repeating a stage isn't filtered out: a second "b" is
        // told as ("b", "b").
        var last = campaign.LastFunnelStage;
        // While listeners run, the campaign still holds the previous stage. Tell catches their
        // exceptions, so a failing one doesn't keep the new stage from being stored.
        Events.StartProcessEvent.Tell(h => h(stage, last));
        campaign.LastFunnelStage = stage;
        Log.Info(stage);
    }
}
