namespace FiveChairs.Game;

/// <param name="Reward">What the player got; none unless it was heard to its end.</param>
public sealed record AdViewResult(ViewResult Result, AdRewardInfo? Reward = null)
{
    public bool IsCompleted => Result == ViewResult.Completed;
}

/// <summary>
/// Lets the player listen to an advertisement, and sees to it that each one pays exactly once, whatever becomes of the game
/// meanwhile. What is paid waits at the backend until it is in the save. A journey, a chest or a member's life can't be put into a
/// purse: those are owed, and whoever gives them calls <see cref="Settle"/> in the same moment.
/// </summary>
public sealed class AdManager(AdPolicy policy, InventoryService inventory) : BackendService
{
    private const string Source = "ad";

    private bool _isShowing;

    /// <summary>None in games without a backend.</summary>
    public static AdManager? Current => BackendManager.Current?.Ads;

    public AdPolicy Policy => policy;

    /// <summary>There is somebody to listen to, and the backend has told how often.</summary>
    public bool IsInitialized => IAdNetwork.Current is not null && policy.HasData;

    /// <summary>Whether views are left may differ from now on.</summary>
    public event Action? AvailabilityChanged;

    private static AdsConfig Config => GameConfiguration.Current.Ads;

    private static Dictionary<string, int> Owed => SaveManager.Instance.SharedSave.OwedByMerchant;

    /// <summary>His wheel stands at the table.</summary>
    public bool HasWheel => IsInitialized && IAdNetwork.Current is { IsReady: true } && Config.GetPlacement(AdPlacementIds.Carousel) is not null;

    public override void Bind(BackendManager manager) => policy.Changed += () => AvailabilityChanged?.Invoke();

    /// <summary>Whether the placement's advertisement could begin now.</summary>
    public bool IsAvailable(string placement) => !_isShowing && IsInitialized && IAdNetwork.Current is { IsReady: true }
        && Config.GetPlacement(placement) is { } known && policy.Allows(known);

    /// <summary>The same for one that begins by itself.</summary>
    public bool BeginsByItself(string placement) => Config.GetPlacement(placement) is { Type: not AdPlacementTypes.Rewarded } && IsAvailable(placement);

    /// <summary>The player can have it for listening, or has listened for it.</summary>
    public static bool Offers(string placement, string reward) => IsOwed(reward) || Current?.IsAvailable(placement) == true;

    /// <summary>The player has listened for it already, and not got it yet.</summary>
    public static bool IsOwed(string reward) => SaveManager.Shared is not null && Owed.GetValueOrDefault(reward) > 0;

    /// <summary>Lets the player listen, unless he has done so before and got nothing for it.</summary>
    /// <param name="reward">An item, or one of <see cref="SpecialAdRewards"/>; none for a view that pays nothing.</param>
    public async Task<AdViewResult> Show(string placement, string? reward = null, int count = 1)
    {
        var offer = reward is null ? null : new AdRewardInfo(reward, count);
        if (reward is not null && IsOwed(reward))
            return new(ViewResult.Completed, offer);
        if (!IsAvailable(placement) || IAdNetwork.Current is not { } network)
            return new(ViewResult.NotStarted);
        _isShowing = true;
        try
        {
            var paid = Task.FromResult(new AdViewResult(ViewResult.Failed));
            var result = await network.Show(offer, () => paid = Pay(placement, offer));
            StatsCenter.AdAction(placement, result, policy.WatchedToday, policy.WatchedLifetime, network.Provider);
            return result == ViewResult.Completed ? await paid : new(result);
        }
        catch (Exception error)
        {
            Logger.LogNonFatalException(error, $"Failed to complete ad view for {placement}");
            return new(ViewResult.Failed);
        }
        finally
        {
            _isShowing = false;
            AvailabilityChanged?.Invoke();
        }
    }

    /// <summary>Turns the wheel. What it will stop at waits at the backend until <see cref="Collect"/> brings it.</summary>
    public Task<SpendAdViewResponse> Spin() => Report(AdPlacementIds.Carousel, null);

    public Task Collect(SpendAdViewResponse won) => Take(AdPlacementIds.Carousel, won);

    /// <summary>What was owed is given in this moment.</summary>
    /// <returns>False when somebody else has had it meanwhile.</returns>
    public static bool Settle(string reward)
    {
        if (!IsOwed(reward))
            return false;
        if (--Owed[reward] == 0)
            Owed.Remove(reward);
        return true;
    }

    private async Task<AdViewResult> Pay(string placement, AdRewardInfo? offer)
    {
        var response = await Report(placement, offer);
        if (response.IsError)
            return new(ViewResult.Failed);
        await Take(placement, response);
        return new(ViewResult.Completed, response.Reward);
    }

    private async Task<SpendAdViewResponse> Report(string placement, AdRewardInfo? offer)
    {
        var response = await BackendManager.Call((backend, id) => backend.SpendAdView(new(placement, offer), id));
        if (response.IsError)
            Logger.LogError($"Failed to report view. Error: {response.GetErrorReport()}");
        else
            policy.TakeStatus(response);
        return response;
    }

    private async Task Take(string placement, SpendAdViewResponse paid)
    {
        foreach (var taken in await inventory.Take(paid.Items))
        {
            var gain = new CurrencyEventData(taken.Count, Source, placement);
            if (taken.Kind == RewardKind.Gold)
                StatsCenter.PartyGainedGold(gain);
            else if (taken.Kind == RewardKind.Diamonds)
                StatsCenter.PartyGainedDiamonds(gain);
            else if (GameLibrary.Instance.FindItem(taken.ItemId) is { } item)
                inventory.TellLater(Bag.Current.NoticeOfStash([item]));
        }
    }
}
