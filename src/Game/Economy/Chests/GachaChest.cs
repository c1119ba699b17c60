namespace FiveChairs.Game;

/// <summary>A loot chest: draws what is in it and gives it to the party. Its last content is kept for the screen that shows it.</summary>
public sealed partial class GachaChest
{
    /// <summary>At these prices a thing's weight in the draw is 1.</summary>
    public const int DefaultPrice = 800;
    public const int DefaultPriceHc = 25;

    /// <summary>None before the first chest was opened.</summary>
    public static GachaChest? Current => Scene.Current.Find<GachaChest>();

    /// <summary>The rarest first.</summary>
    public Dictionary<Item, int> RolledItemList { get; } = [];

    public Dictionary<TimedGlobalBuff, int> RolledBuffs { get; } = [];

    /// <summary>Things that found no room in the bag and went to the stash.</summary>
    public int ItemsMovedToStash { get; set; }

    /// <summary>Fills the chests of a purchase and gives all of it to the party, within this moment: so it is saved with the payment.</summary>
    public List<WeightedRandomItem> GrantRewards(PurchaseOperation operation)
    {
        RolledItemList.Clear();
        RolledBuffs.Clear();
        ItemsMovedToStash = 0;
        var drawn = Draw(operation);
        if (ISeasonalEvents.ChristmasActive)
        {
            var gifts = new WeightedRandomizer(GatherSeasonalEventItems(ISeasonalEvents.Christmas, ItemType.Usable, DefaultPrice));
            foreach (var gift in Enumerable.Range(0, operation.Count).Select(_ => gifts.GetItem()).OfType<WeightedRandomItem>())
            {
                gift.IsPresent = true;
                drawn.Add(gift);
            }
        }

        foreach (var reward in drawn.OrderBy(static reward => reward.Commonness))
            Grant(reward);
        return drawn;
    }

    public static List<WeightedRandomItem> GatherItemsWithWeights(int defaultPrice) =>
        Pool(static item => item.AvailableInGachaChest, static buff => buff.AvailableInGachaChest, defaultPrice, hc: false);

    public static List<WeightedRandomItem> GatherHcItemsWithWeights(int defaultPrice) =>
        Pool(static item => item.AvailableInDiamondChest, static buff => buff.AvailableInDiamondChest, defaultPrice, hc: true);

    private static List<WeightedRandomItem> GatherSeasonalEventItems(string seasonalEvent, ItemType itemType, int defaultPrice) =>
        Pool(item => item.SeasonalEvent == seasonalEvent && item.ItemType == itemType, static _ => false, defaultPrice, hc: false);

    private static List<WeightedRandomItem> Pool(Predicate<Item> items, Predicate<TimedGlobalBuff> buffs, int defaultPrice, bool hc) =>
    [
        .. from item in GameLibrary.Instance.Items where items(item) && item.Price > 0 select new WeightedRandomItem(item, defaultPrice, hc),
        .. from buff in GameLibrary.Instance.GlobalBuffs where buffs(buff) && buff.Price > 0 select new WeightedRandomItem(buff, defaultPrice, hc),
    ];

    // Something special that comes by luck takes the place of one that is certain.
    private static List<WeightedRandomItem> Draw(PurchaseOperation operation)
    {
        var drawn = new List<WeightedRandomItem>();
        var randomizer = new WeightedRandomizer(operation.GetWeightedRewards());
        var certain = operation.ForcedSpecialCount;
        while (drawn.Count < operation.Count - certain && randomizer.GetItem() is { } reward)
        {
            drawn.Add(reward);
            if (certain > 0 && operation.IsSpecialReward(reward))
                certain--;
        }

        if (certain > 0)
            randomizer.ApplyIncludeFilter(operation.IsSpecialReward);
        while (certain-- > 0 && randomizer.GetItem() is { } reward)
            drawn.Add(reward);
        return drawn;
    }

    private void Grant(WeightedRandomItem reward)
    {
        if (reward.Thing is TimedGlobalBuff buff)
        {
            TimedGlobalBuffs.AddBuff(buff, "");
            RolledBuffs.AddOrIncrement(buff, 1);
        }
        else if (reward.Thing is Item item)
        {
            var bag = Bag.Current;
            if (!bag.CanAddItemToInventory(item))
                ItemsMovedToStash++;
            bag.AddItemToInventory(item, 1, ignoreNotice: true);
            StatsCenter.PartyGainedNewItem(item, 1);
            StatsCenter.Item(item, "gacha_chest", lost: false);
            RolledItemList.AddOrIncrement(item, 1);
        }
    }
}
