namespace FiveChairs.Game;

/// <summary>What each answer about advertisements tells of the player's day.</summary>
public interface IAdsStatusResponse
{
    /// <summary>By placement; one without limits isn't there.</summary>
    Dictionary<string, AdViewLimits> Limits { get; }

    AdRouletteRewards CurrentRewards { get; }

    int WatchedToday { get; }

    int WatchedLifetime { get; }
}

public sealed record AdsStatusResponse : FunctionResponse, IAdsStatusResponse
{
    public Dictionary<string, AdViewLimits> Limits { get; init; } = [];

    public AdRouletteRewards CurrentRewards { get; init; } = new();

    public int WatchedToday { get; init; }

    public int WatchedLifetime { get; init; }

    public StartShowingAds StartShowingAds { get; init; } = new(0, 0);
}

/// <param name="ResetInSeconds">From now until the views are counted anew.</param>
/// <param name="TotalViews">Until then.</param>
public sealed record AdViewLimits(int ResetInSeconds, int TotalViews, int SpentViews);

/// <summary>When advertisements that begin by themselves may do so: seconds from now; below 1 at once.</summary>
public sealed record StartShowingAds(int BattleInterstitialAfterSeconds, int QuestInterstitialAfterSeconds);

/// <summary>What the wheel has today: one of these, each as likely as the others.</summary>
public sealed record AdRouletteRewards
{
    public List<AdRewardInfo> Fields { get; init; } = [];
}

/// <param name="Id">An item, or one of <see cref="SpecialAdRewards"/>.</param>
public sealed record AdRewardInfo(string Id, int Count = 1)
{
    public string Caption => Id switch
    {
        SpecialAdRewards.Gold => Texts.Current.Get("Merchant_Gold", Texts.DefaultSheet, Helper.NumberToHuman(Count)),
        SpecialAdRewards.Diamonds => Texts.Current.Get("Merchant_Diamonds", Texts.DefaultSheet, Count),
        SpecialAdRewards.FreeTravel => Texts.Current.Get("Merchant_Journey"),
        SpecialAdRewards.Resurrect => Texts.Current.Get("Merchant_Revival"),
        SpecialAdRewards.BasicChest => Texts.Current.Get("Gacha_Chest_Basic"),
        _ => GameLibrary.Instance.FindItem(Id)?.CountedName(Count) ?? Id,
    };
}

/// <param name="PlacementName">Where the game offered what was watched to its end.</param>
/// <param name="ExpectedReward">What it offered for that; none where the backend decides.</param>
public sealed record SpendAdViewRequest(string PlacementName, AdRewardInfo? ExpectedReward);

public sealed record SpendAdViewResponse : FunctionResponse, IAdsStatusResponse
{
    public Dictionary<string, AdViewLimits> Limits { get; init; } = [];

    public AdRouletteRewards CurrentRewards { get; init; } = new();

    public int WatchedToday { get; init; }

    public int WatchedLifetime { get; init; }

    public AdRewardInfo? Reward { get; init; }

    /// <summary>The same among the external rewards, where it waits until the game has taken it.</summary>
    public List<ExternalReward> Items { get; init; } = [];
}

public sealed record GetPlayerValueResponse : FunctionResponse
{
    /// <summary>Nothing costs money here: in diamonds.</summary>
    public float LifeTimeValue { get; init; }

    public int PurchaseCount { get; init; }
}
