namespace FiveChairs.Game;

/// <summary>The player's diamonds, and what waits at the backend to be taken into the game.</summary>
public sealed class InventoryService : DataService<InventoryResponse>
{
    private readonly List<string> _news = [];

    // The backend has heard of these, but an answer that comes late may still name them.
    private readonly HashSet<string> _settled = [];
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
            ShowPopups(response.Items.Count > 0 ? await Take(response.Items) : []);
        }
        finally
        {
            _claimingRewards = false;
        }
    }

    /// <summary>The player reads it with his next presents, as soon as a menu leaves him the time.</summary>
    public void TellLater(string news)
    {
        if (news.Length > 0)
            _news.Add(news);
    }

    /// <summary>The same of those among the things that have just come in for which the bag had no room.</summary>
    public void TellOfStash(IReadOnlyList<Item> things)
    {
        if (Bag.Current.NoticeOfStash(things) is not { Length: > 0 } notice)
            return;
        TellLater(Helper.Listed(Bag.Current.WithoutRoom(things).Select(static item => item.ItemName(1))));
        TellLater(notice);
    }

    /// <summary>
    /// Puts them into the game, each once. The save remembers what it has until the backend has heard of it, so it doesn't matter
    /// when the game ends, or how often something is offered.
    /// </summary>
    public async Task<List<ExternalReward>> Take(IReadOnlyList<ExternalReward> rewards)
    {
        var taken = new List<ExternalReward>();
        foreach (var reward in rewards.Where(reward => !Received.Contains(reward.Id) && !_settled.Contains(reward.Id) && CanTake(reward)))
        {
            if (Grant(reward))
                taken.Add(reward);
            if (reward.Id.Length > 0) // what is owned for good never waits, and has none
                Received.AddOnce(reward.Id); // also what the player had already: it needn't wait any longer
        }

        List<string> ids = [.. rewards.Select(static reward => reward.Id).Where(Received.Contains)];
        if (ids.Count > 0 && !(await BackendManager.Call(backend => backend.ClaimExternalRewards(ids))).IsError)
        {
            _settled.UnionWith(ids);
            Received.RemoveAll(ids.Contains);
        }

        return taken;
    }

    /// <summary>Other saves may lack what the last ones had.</summary>
    public override void OnUserChanged()
    {
        base.OnUserChanged();
        _settled.Clear();
    }

    protected override Task<InventoryResponse> Ask(IBackend backend) => backend.GetInventory();

    protected override void Take(InventoryResponse answer) => SaveManager.Shared?.HardCurrency = answer.Diamonds;

    // What the game doesn't know, and things without a campaign, go on waiting.
    private bool CanTake(ExternalReward reward)
    {
        if (!GameManager.Instance.AllowCampaignPopups && reward.Kind is RewardKind.Item or RewardKind.Bundle)
            return false;
        var isKnown = reward.Kind switch
        {
            RewardKind.MagazineUnlock => !Texts.IsMissing(TitleOf(reward)),
            RewardKind.Furniture => PieceOf(reward) is not null,
            RewardKind.CharacterRace => RaceOf(reward) is not null,
            RewardKind.Item or RewardKind.Bundle => ThingsIn(reward).Count > 0,
            _ => true,
        };
        if (!isKnown)
            Logger.LogError($"Nobody knows the reward \"{reward.ItemId}\" ({reward.Kind})");
        return isKnown;
    }

    /// <returns>False when the player had it already.</returns>
    private static bool Grant(ExternalReward reward)
    {
        switch (reward.Kind)
        {
            case RewardKind.Gold:
                Purse.Current.GainGold(reward.Count);
                return true;
            case RewardKind.OwedByMerchant:
                SaveManager.Instance.SharedSave.OwedByMerchant.AddOrIncrement(reward.ItemId, reward.Count);
                return true;
            case RewardKind.Diamonds:
                Purse.Current.GainHardCurrency(reward.Count);
                return true;
            case RewardKind.MagazineUnlock:
                return MagazineInfo.AddMagazineContentUnlocked(reward.ItemId);
            case RewardKind.CharacterRace:
                return SaveManager.Instance.SharedSave.UnlockedRaces.AddOnce(reward.ItemId);
            case RewardKind.Furniture:
                return Grant(PieceOf(reward)!, reward); // CanTake has seen it, like those below
            case RewardKind.Bundle:
                BoughtBundles.Give(BundleOf(reward)!);
                return true;
            default:
                foreach (var (item, howMany) in ThingsIn(reward))
                {
                    Bag.Current.AddItemToInventory(item, howMany, ignoreNotice: true);
                    StatsCenter.PartyGainedNewItem(item, howMany);
                }

                return true;
        }
    }

    // What has waited brings its levels; what was just bought tells which one it has by now.
    private static bool Grant(Goodie piece, ExternalReward reward)
    {
        var owned = SaveManager.Instance.SharedSave.Goodies;
        var level = Math.Min(piece.MaxLevel, reward.Count + (reward.Id.Length > 0 ? piece.GetLevel : 0));
        if (level <= piece.GetLevel)
            return false;
        owned.GoodieLevels[piece.Name] = level;
        if (owned.UnlockedGoodies.AddOnce(piece.Name))
            StatsCenter.UnlockedGoodie(piece);
        return true;
    }

    private static List<(Item Item, int HowMany)> ThingsIn(ExternalReward reward) => reward.Kind switch
    {
        RewardKind.Item when GameLibrary.Instance.FindItem(reward.ItemId) is { } item => [(item, reward.Count)],
        RewardKind.Bundle when BundleOf(reward) is { } bundle => bundle.BundledItems,
        _ => [],
    };

    private static Goodie? PieceOf(ExternalReward reward) =>
        GoodieManager.Instance?.GetGoodie(reward.ItemId) ?? GoodieManager.Instance?.GetWithId(reward.ItemId);

    private static CharacterRace? RaceOf(ExternalReward reward) => MenuLibrary.Instance.PlayerRaces.Find(race => race.RaceName == reward.ItemId);

    private static string TitleOf(ExternalReward article) => Texts.Current.Get($"{article.ItemId}_Title", "MagazineContent");

    private static StoreOffer? BundleOf(ExternalReward reward) => MenuLibrary.Instance.Offers.Find(offer => offer.Name == reward.ItemId);

    /// <param name="message">What it is for, if there is something to say.</param>
    internal void ShowPopups(List<ExternalReward> taken, string? message = null)
    {
        if (taken.Count + _news.Count == 0 || IDialogs.Current is not { } dialogs)
            return;
        var lines = taken.Select(static reward => reward.Kind switch
        {
            RewardKind.Gold => $"[icon_gold] {Helper.NumberToHuman(reward.Count)}",
            RewardKind.Diamonds => $"[icon_diamond] {Helper.NumberToHuman(reward.Count)}",
            RewardKind.Item or RewardKind.Bundle => string.Join('\n', ThingsIn(reward).Select(static entry => entry.Item.CountedName(entry.HowMany))),
            RewardKind.OwedByMerchant => new AdRewardInfo(reward.ItemId, reward.Count).Caption,
            RewardKind.Furniture => PieceOf(reward)?.TranslatedName,
            RewardKind.CharacterRace => Texts.Current.Get(reward.ItemId, "Characters"),
            _ => TitleOf(reward),
        }).Append(Bag.Current.NoticeOfStash(taken.SelectMany(ThingsIn).Select(static entry => entry.Item))).Concat(_news);
        dialogs.Reward(new(Texts.Current.Get("Reward_Popup_Title"), string.Join('\n', lines.Prepend(message).Where(static line => line is { Length: > 0 }))));
        _news.Clear();
    }
}
