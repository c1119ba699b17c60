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

    public Task<SpendAdViewResponse> SpendAdView(SpendAdViewRequest request, string requestId) => Once(requestId, () =>
    {
        if (Config.Ads.GetPlacement(request.PlacementName) is not { } placement)
            return FunctionResponse.Error<SpendAdViewResponse>(BackendError.UnknownId, request.PlacementName);
        if (ViewLimits().GetValueOrDefault(placement.PlacementId) is { } limits && limits.SpentViews >= limits.TotalViews)
            return FunctionResponse.Error<SpendAdViewResponse>(BackendError.OutOfAdViews, request.PlacementName);
        state.Views.AddOrIncrement(placement.PlacementId, 1);
        state.ViewsLifetime++;
        var reward = request.PlacementName == AdPlacementIds.Carousel && Wheel().Fields.Count > 0 ? Dice.Looks.Pick(Wheel().Fields) : request.ExpectedReward;
        return new SpendAdViewResponse
        {
            Limits = ViewLimits(),
            CurrentRewards = Wheel(),
            WatchedToday = state.Views.Values.Sum(),
            WatchedLifetime = state.ViewsLifetime,
            Reward = reward,
            Items = reward is null ? [] : Pay(reward, requestId),
        };
    });

    public Task<GetPlayerValueResponse> GetLifeTimeValue() => Answer(new GetPlayerValueResponse { PurchaseCount = state.PurchaseCount });

    // Diamonds are counted here; the rest waits until the game has it.
    private List<ExternalReward> Pay(AdRewardInfo reward, string requestId)
    {
        if (reward.Id == SpecialAdRewards.Diamonds)
        {
            ledger.Grant(reward.Count);
            return [];
        }

        var kind = reward.Id == SpecialAdRewards.Gold ? RewardKind.Gold : SpecialAdRewards.IsOwed(reward.Id) ? RewardKind.OwedByMerchant : RewardKind.Item;
        Give(new("", kind, reward.Id, reward.Count), requestId);
        return [ToReward(state.Rewards[^1])];
    }

    // They end with the day, whatever the clock said before.
    private Dictionary<string, AdViewLimits> ViewLimits()
    {
        if (state.ViewsDay != Now.Date)
        {
            state.ViewsDay = Now.Date;
            state.Views.Clear();
        }

        var left = (int)Math.Ceiling((Now.Date.AddDays(1) - Now).TotalSeconds);
        return Config.Ads.Placements.Where(static placement => placement.DailyLimit > 0).DistinctBy(static placement => placement.PlacementId)
            .ToDictionary(static placement => placement.PlacementId, placement => new AdViewLimits(left, placement.DailyLimit, state.Views.GetValueOrDefault(placement.PlacementId)));
    }

    private int SecondsUntil(TimeSpan afterFirstEvening) => (int)Math.Max(0, (state.Created + afterFirstEvening - Now).TotalSeconds);

    // The same for everybody on the same day.
    private static AdRouletteRewards Wheel() => new() { Fields = Config.AdRoulette.FieldsOf(Now) };
}
