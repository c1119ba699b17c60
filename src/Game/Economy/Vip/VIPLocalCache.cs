namespace FiveChairs.Game;

/// <summary>What is known of the player's tokens, and the rewards for them in the campaign in play.</summary>
public static class VIPLocalCache
{
    private static VipInfo? Status => BackendManager.Current?.Vip.Info;

    /// <summary>-1 while nobody knows.</summary>
    public static int Count => Status?.Tokens ?? -1;

    /// <summary>The item that comes next: nobody is offered what the party has found itself. Empty after the last.</summary>
    public static string CurrentReward => Status?.OpenRewards.Find(static reward => GameLibrary.Instance.FindItem(reward) is { } item
        && (SaveManager.Campaign is null || !Bag.Current.PlayerHasItem(item))) ?? "";

    public static int Required => GameConfiguration.Current.Vip.RewardCost;

    public static bool ShouldShowVIP => Count >= 0 && CurrentReward.Length > 0;

    public static bool CanClaim => ShouldShowVIP && Count >= Required;

    /// <summary>A campaign that was begun again so often, for the first time, brings tokens.</summary>
    public static bool BringsTokens(int newGamePlus) =>
        Status is { } status && newGamePlus > status.NGPlusLevel && status.NGPlusLevel < GameConfiguration.Current.Vip.MaxNGPlusLevel;

    /// <summary>Whatever was claimed is in the campaign in play, also if the party has lost it.</summary>
    public static void RestoreClaimedItems()
    {
        if (GameManager.Current is not { CurrentCampaign: not null })
            return;
        RemoveDuplicatedItems();
        if (Status is not { } status)
            return;
        var restored = new List<Item>();
        foreach (var reward in status.ClaimedRewards.Select(GameLibrary.Instance.FindItem).OfType<Item>().Where(reward => !Bag.Current.PlayerHasItem(reward)))
        {
            Bag.Current.AddItemToInventory(reward, 1, ignoreNotice: true);
            StatsCenter.PartyGainedNewItem(reward, 1);
            restored.Add(reward);
        }

        BackendManager.Current?.Inventory.TellOfStash(restored);
    }

    /// <summary>The party loses all its instruments. Those that were claimed come back with the next evening.</summary>
    public static void RemoveItemsFromSave()
    {
        foreach (var member in Party.Current.AllPlayers)
        {
            foreach (var item in member.EquippedItemsFiltered.Where(static item => item.IsInstrument).ToList())
                member.Equipment.UnequipItem(item, -1, forced: true);
        }

        foreach (var pile in (Dictionary<Item, int>[])[Bag.Current.ItemInventory, Bag.Current.ItemStash])
        {
            foreach (var item in pile.Keys.Where(static item => item.IsInstrument).ToList())
                pile.Remove(item);
        }
    }

    /// <summary>Of each instrument the party keeps one, the one that somebody plays if anybody does. The music shop pays for the others.</summary>
    public static void RemoveDuplicatedItems()
    {
        var sold = new List<Item>();
        foreach (var instrument in GameLibrary.Instance.Items.Where(static item => item.IsInstrument))
        {
            var worn = (from member in Party.Current.AllPlayers
                        from item in member.EquippedItemsFiltered
                        where item.Name == instrument.Name
                        select (member, item)).ToList();
            foreach (var (member, item) in worn.Skip(1))
                member.Equipment.UnequipItem(item, -1, forced: true);
            var isKept = worn.Count > 0;
            foreach (var pile in (Dictionary<Item, int>[])[Bag.Current.ItemInventory, Bag.Current.ItemStash])
            {
                foreach (var (item, count) in pile.Where(held => held.Key.Name == instrument.Name).ToList())
                {
                    sold.AddRange(Enumerable.Repeat(instrument, isKept ? count : count - 1));
                    if (isKept)
                        pile.Remove(item);
                    else
                        pile[item] = 1;
                    isKept = true;
                }
            }
        }

        if (sold.Count == 0)
            return;
        var gold = sold.Sum(static item => item.BasePrice);
        Purse.Current.GainGold(gold);
        var names = Helper.Listed(sold.Select(static item => item.ItemName(1)));
        BackendManager.Current?.Inventory.TellLater(Texts.Current.Get("VIP_Duplicate", Texts.DefaultSheet, names, Helper.NumberToHuman(gold)));
    }
}
