namespace FiveChairs.Game;

/// <summary>What is known of the player's tokens, and the rewards for them in the campaign in play.</summary>
public static class VIPLocalCache
{
    private static VipInfo? Status => BackendManager.Current?.Vip.Info;

    /// <summary>-1 while nobody knows.</summary>
    public static int Count => Status?.Tokens ?? -1;

    /// <summary>The item that comes next; empty after the last.</summary>
    public static string CurrentReward => Status?.CurrentReward ?? "";

    public static int Required => GameConfiguration.Current.Vip.RewardCost;

    public static bool ShouldShowVIP => Count >= 0 && CurrentReward.Length > 0;

    public static bool CanClaim => ShouldShowVIP && Count >= Required;

    /// <summary>A campaign that was begun again so often, for the first time, brings tokens.</summary>
    public static bool BringsTokens(int newGamePlus) =>
        Status is { } status && newGamePlus > status.NGPlusLevel && status.NGPlusLevel < GameConfiguration.Current.Vip.MaxNGPlusLevel;

    /// <summary>Whatever was claimed is in the campaign in play, also if the party has lost it.</summary>
    public static void RestoreClaimedItems()
    {
        if (Status is not { } status || GameManager.Current is not { CurrentCampaign: not null } session)
            return;
        foreach (var reward in status.ClaimedRewards.Select(GameLibrary.Instance.FindItem).OfType<Item>().Where(reward => !Bag.Current.PlayerHasItem(reward)))
        {
            Bag.Current.AddItemToInventory(reward, 1, ignoreNotice: true);
            StatsCenter.PartyGainedNewItem(reward, 1);
        }
    }
}
