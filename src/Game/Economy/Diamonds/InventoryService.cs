namespace FiveChairs.Game;

/// <summary>The player's diamonds, and what waits at the backend to be taken into the game.</summary>
public sealed class InventoryService : DataService<InventoryResponse>
{
    private bool _claimingRewards;

    private static List<string> Received => SaveManager.Instance.SharedSave.ReceivedRewards;

    /// <summary>
    /// Takes what waits into the game, and tells the player. Things need a campaign; without one they go on waiting.
    /// </summary>
    public async Task ClaimExternalRewards()
    {
        if (_claimingRewards || SaveManager.Shared is null)
            return;
        _claimingRewards = true;
        try
        {
            var response = await BackendManager.Call(static backend => backend.GetExternalRewards());
            if (response.IsError)
                Log.Error($"Failed to fetch rewards. Error: {response.GetErrorReport()}");
            else if (response.Items.Count > 0)
                ShowPopups(await Take(response.Items));
        }
        finally
        {
            _claimingRewards = false;
        }
    }

    /// <summary>
    /// Puts them into the game, each once. The save remembers what it has until the backend has heard of it, so it doesn't matter
    /// when the game ends, or how often something is offered.
    /// </summary>
    public async Task<List<ExternalReward>> Take(IReadOnlyList<ExternalReward> rewards)
    {
        var taken = new List<ExternalReward>();
        foreach (var reward in rewards)
        {
            if (Received.Contains(reward.Id) || !Grant(reward))
                continue;
            taken.Add(reward);
            if (reward.Id.Length > 0) // what is owned for good never waits, and has none
                Received.AddOnce(reward.Id);
        }

        List<string> ids = [.. rewards.Select(static reward => reward.Id).Where(Received.Contains)];
        if (ids.Count > 0 && !(await BackendManager.Call(backend => backend.ClaimExternalRewards(ids))).IsError)
            Received.RemoveAll(ids.Contains);
        return taken;
    }

    protected override Task<InventoryResponse> Ask(IBackend backend) => backend.GetInventory();

    protected override void Take(InventoryResponse answer) => SaveManager.Shared?.HardCurrency = answer.Diamonds;

    private static bool Grant(ExternalReward reward)
    {
        var shared = SaveManager.Instance.SharedSave;
        switch (reward.Kind)
        {
            case RewardKind.Gold:
                Purse.Current.GainGold(reward.Count);
                return true;
            case RewardKind.OwedByMerchant:
                shared.OwedByMerchant.AddOrIncrement(reward.ItemId, reward.Count);
                return true;
            case RewardKind.MagazineUnlock:
                return MagazineInfo.AddMagazineContentUnlocked(reward.ItemId);
            case RewardKind.CharacterRace:
                return shared.UnlockedRaces.AddOnce(reward.ItemId);
            case RewardKind.Furniture when GoodieManager.Instance?.GetGoodie(reward.ItemId) is { } piece:
                shared.Goodies.GoodieLevels.TryAdd(piece.Name, 1);
                if (shared.Goodies.UnlockedGoodies.AddOnce(piece.Name))
                    StatsCenter.UnlockedGoodie(piece);
                return true;
            case RewardKind.Item when GameManager.Instance.AllowCampaignPopups && GameLibrary.Instance.FindItem(reward.ItemId) is { } item:
                Bag.Current.AddItemToInventory(item, reward.Count, ignoreNotice: true);
                return true;
            default:
                return false;
        }
    }

    /// <param name="message">What it is for, if there is something to say.</param>
    internal static void ShowPopups(List<ExternalReward> taken, string? message = null)
    {
        if (taken.Count == 0 || IDialogs.Current is not { } dialogs)
            return;
        var lines = taken.Select(static reward => reward.Kind switch
        {
            RewardKind.Gold => $"[icon_gold] {Helper.NumberToHuman(reward.Count)}",
            RewardKind.Item => $"{Helper.NumberToHuman(reward.Count)} x {GameLibrary.Instance.FindItem(reward.ItemId)?.ItemName(reward.Count)}",
            RewardKind.Furniture => GoodieManager.Instance?.GetGoodie(reward.ItemId)?.TranslatedName,
            RewardKind.CharacterRace => Texts.Current.Get(reward.ItemId, "Characters"),
            _ => Texts.Current.Get($"{reward.ItemId}_Title", "MagazineContent"),
        });
        dialogs.Reward(new(Texts.Current.Get("Reward_Popup_Title"), string.Join('\n', message is null ? lines : lines.Prepend(message))));
    }
}
