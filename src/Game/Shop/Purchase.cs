namespace FiveChairs.Game;

/// <summary>Some of the shop's goods for the party's gold.</summary>
public sealed class Purchase(Item item, int count)
{
    /// <summary>In gold. What the player was told holds until he has answered, whatever becomes of the party's talents meanwhile.</summary>
    public int Cost { get; } = item.PriceWithDiscounts * count;

    public bool HasRoom => Bag.Current.CanAddItemToInventory(item);

    public bool IsPayable => Purse.Current.CanAfford(Cost);

    /// <summary>Gold, things and counted deeds change in one moment.</summary>
    /// <returns>False, and nothing is spent, when room or gold are gone.</returns>
    public bool Pay()
    {
        if (!HasRoom || !Purse.Current.SpendGold(Cost))
            return false;
        Bag.Current.AddItemToInventory(item, count);
        StatsCenter.PartyGainedNewItem(item, count);
        StatsCenter.BoughtItem(item);
        StatsCenter.Item(item, "vendor", false);
        StatsCenter.PartyUsedGold(new(Cost, "buy_from_vendor", item.Name, count));
        StatsCenter.MallStoreEvent("purchase_completed", item.ItemId, "gold", $"{Cost}");
        return true;
    }
}
