/*
 * Keeps the daily and lifetime counts of listened-to offers in the ledger, and hands out what a
 * view earns. Both status and spending go through ViewLimits, which empties the counts once a new
 * day has begun, so it has to run before they are summed or raised. A view is checked against its
 * placement and limit, then counted, then paid.
 */
namespace FiveChairs.Game;

// Here: how often the merchant may be listened to in a day, what he pays, and his wheel.
public sealed partial class LocalBackend
{
    public Task<AdsStatusResponse> GetAdsStatus() => Answer(new AdsStatusResponse
    {
        Limits = ViewLimits(),
        CurrentRewards = Wheel(),
        WatchedToday = state.Views.Values.Sum(),
        WatchedLifetime = state.ViewsLifetime,
        StartShowingAds = new(SecondsUntil(Config.Ads.StartInterstitialBattles), SecondsUntil(Config.Ads.StartInterstitialQuests)),
    });

    public async Task<SpendAdViewResponse> SpendAdView(SpendAdViewRequest request, string requestId)
    {
        // The items are looked up outside Once by the request's id, so a repeated request shows
        // what still waits now, without counting or paying again.
        var answer = await Once(requestId, () => Spend(request, requestId));
        // Whoever asks again may have got it meanwhile.
        return answer with { Items = [.. state.Rewards.Where(reward => reward.Id.StartsWith($"{requestId}/", StringComparison.Ordinal)).Select(ToReward)] };
    }

    public Task<GetPlayerValueResponse> GetLifeTimeValue() => Answer(new GetPlayerValueResponse { PurchaseCount = state.PurchaseCount });

    private SpendAdViewResponse Spend(SpendAdViewRequest request, string requestId)
    {
        if (Config.Ads.GetPlacement(request.PlacementName) is not { } placement)
            return FunctionResponse.Error<SpendAdViewResponse>(BackendError.UnknownId, request.PlacementName);
        if (ViewLimits().GetValueOrDefault(placement.PlacementId) is { } limits && limits.SpentViews >= limits.TotalViews)
            return FunctionResponse.Error<SpendAdViewResponse>(BackendError.OutOfAdViews, request.PlacementName);
        // Counted only after both refusals: with a limit of 3 and 2 views spent, this one passes
        // and makes 3, and the next is refused.
        state.Views.AddOrIncrement(placement.PlacementId, 1);
        state.ViewsLifetime++;
        var reward = request.ExpectedReward;
        // On the wheel the draw replaces what the caller expected; the expectation stands only
        // when the wheel has no fields.
        if (placement.PlacementId == AdPlacementIds.Carousel && Wheel().Fields is { Count: > 0 } fields)
            reward = Dice.Looks.Pick(fields);
        if (reward is not null)
            Give(new("", KindOf(reward.Id), reward.Id, reward.Count), requestId);
        return new SpendAdViewResponse
        {
            Limits = ViewLimits(),
            CurrentRewards = Wheel(),
            WatchedToday = state.Views.Values.Sum(),
            WatchedLifetime = state.ViewsLifetime,
            Reward = reward,
        };
    }

    private static RewardKind KindOf(string reward) => reward switch
    {
        SpecialAdRewards.Gold => RewardKind.Gold,
        SpecialAdRewards.Diamonds => RewardKind.Diamonds,
        _ => SpecialAdRewards.IsOwed(reward) ? RewardKind.OwedByMerchant : RewardKind.Item,
    };

    // They end with the day. Whoever sets the clock back has listened today all the same.
    private Dictionary<string, AdViewLimits> ViewLimits()
    {
        if (state.ViewsDay < Now.Date)
            state.Views.Clear();
        state.ViewsDay = Now.Date;
        // Rounded up, so that half a second before midnight still gives 1.
        var left = (int)Math.Ceiling((Now.Date.AddDays(1) - Now).TotalSeconds);
        // ToDictionary throws on a repeated key, so the first placement with an id sets its limit.
        return Config.Ads.Placements.Where(static placement => placement.DailyLimit > 0).DistinctBy(static placement => placement.PlacementId)
            .ToDictionary(
                static placement => placement.PlacementId,
                placement => new AdViewLimits(left, placement.DailyLimit, state.Views.GetValueOrDefault(placement.PlacementId)));
    }

    /// <summary>
    /// Never below 0: two hours after the first sign-in, with one gone, gives 3600.
    /// </summary>
    private int SecondsUntil(TimeSpan afterFirstEvening) => (int)Math.Max(0, (state.Created + afterFirstEvening - Now).TotalSeconds);

    // The same for everybody on the same day.
    private static AdRouletteRewards Wheel() => new() { Fields = Config.AdRoulette.FieldsOf(Now) };
}
