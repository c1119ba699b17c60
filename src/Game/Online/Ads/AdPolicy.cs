/*
 * Decides whether an advertisement placement may be used now, from view limits and start times
 * that the backend sends. Begin asks for both the status and the purchase history. Take sets the
 * start times and hands the rest to TakeStatus, which also accepts a status from other answers,
 * replaces the limits, raises Changed and schedules the next fetch for the earliest reset. Bind
 * must come before Begin, as without a scheduler nothing is fetched again at a reset.
 */
namespace FiveChairs.Game;

/// <summary>How many views are left, and until when.</summary>
public sealed record ViewLimits(int TotalViews, int SpentViews, DateTime ResetUtc)
{
    /// <summary>
    /// Never below zero, since Allows looks for exactly 0: 7 spent of 5 gives 0, not -2.
    /// </summary>
    public int RemainingViews => Math.Max(0, TotalViews - SpentViews);

    public TimeSpan TimeToReset => ResetUtc > Clock.Current.UtcNow ? ResetUtc - Clock.Current.UtcNow : TimeSpan.Zero;
}

/// <summary>Knows which advertisements may be shown: how often today, and those that begin by themselves not before their time.</summary>
public sealed class AdPolicy : DataService<AdsStatusResponse>
{
    private const double SoonestUpdateSeconds = 0.01; // "at once" is the next frame

    /// <summary>
    /// Only Battle and Quest get an entry. A missing one reads as the earliest DateTime, so it
    /// holds nothing back.
    /// </summary>
    private readonly Dictionary<string, DateTime> _beginsUtc = [];
    private Scheduler? _scheduler;
    private ScheduledTask? _update;
    private bool _hasPurchased;

    public event Action? Changed;

    /// <summary>By placement; one without limits isn't there.</summary>
    public Dictionary<string, ViewLimits> Limits { get; } = [];

    public AdRouletteRewards CurrentRewards { get; private set; } = new();

    public int WatchedToday { get; private set; }

    public int WatchedLifetime { get; private set; }

    protected override string FailureText => "Failed to update ad view limits: ";

    public override void Bind(BackendManager manager) => _scheduler = manager.Scheduler;

    public override void Begin()
    {
        _ = FetchOrUpdate();
        _ = RefreshPurchaseStatus();
    }

    public bool Allows(AdsConfig.Placement placement)
    {
        // A placement without limits gives null, which doesn't match, so it counts as unlimited.
        if (Limits.GetValueOrDefault(placement.PlacementId) is { RemainingViews: 0 })
            return false;
        // Whoever has bought something isn't talked into more.
        return placement.Type == AdPlacementTypes.Rewarded
            || (!_hasPurchased && _beginsUtc.GetValueOrDefault(placement.PlacementId) <= Clock.Current.UtcNow);
    }

    /// <summary>Asks whether the player has ever bought something.</summary>
    public async Task RefreshPurchaseStatus()
    {
        var answer = await BackendManager.Call(static backend => backend.GetLifeTimeValue());
        // After an error the last known value stays, which is false at first. Changed isn't raised
        // here in either case.
        if (answer.IsError)
            Logger.LogError($"Failed to fetch lifetime value: {answer.GetErrorReport()}");
        else
            _hasPurchased = answer.PurchaseCount > 0;
    }

    /// <summary>For every answer that brings a new status.</summary>
    public void TakeStatus(IAdsStatusResponse status)
    {
        var now = Clock.Current.UtcNow;
        Limits.Clear();
        foreach (var (placement, limits) in status.Limits)
            Limits[placement] = new(limits.TotalViews, limits.SpentViews, now.AddSeconds(limits.ResetInSeconds));
        (CurrentRewards, WatchedToday, WatchedLifetime) = (status.CurrentRewards, status.WatchedToday, status.WatchedLifetime);
        // A status can arrive while an update is still pending; without this, both would fetch.
        _update?.Cancel();
        if (status.Limits.Count > 0)
        {
            // The earliest reset decides: 3600 and 600 seconds give 600. Min would throw on an
            // empty collection, hence the check before it.
            var seconds = Math.Max(SoonestUpdateSeconds, status.Limits.Values.Min(static limits => limits.ResetInSeconds));
            _update = _scheduler?.ScheduleOnce("UpdateAdViews", seconds, () => _ = FetchOrUpdate());
        }

        Changed?.Invoke();
    }

    protected override Task<AdsStatusResponse> Ask(IBackend backend) => backend.GetAdsStatus();

    protected override void Take(AdsStatusResponse answer)
    {
        var (now, start) = (Clock.Current.UtcNow, answer.StartShowingAds);
        _beginsUtc[AdPlacementIds.Battle] = now.AddSeconds(start.BattleInterstitialAfterSeconds);
        _beginsUtc[AdPlacementIds.Quest] = now.AddSeconds(start.QuestInterstitialAfterSeconds);
        // Last, so that listeners to Changed already find the new start times.
        TakeStatus(answer);
    }
}
