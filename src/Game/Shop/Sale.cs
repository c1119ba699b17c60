namespace FiveChairs.Game;

/// <summary>Some of the party's things for the shop's gold.</summary>
public sealed class Sale
{
    private readonly Holding _things;

    public Sale(Holding things, int count)
    {
        _things = things;
        Count = Math.Min(count, things.Count);
        Price = things.Item.SellPrice * Count;
    }

    /// <summary>Fewer than wished when there are no more.</summary>
    public int Count { get; }

    /// <summary>In gold; it holds like a purchase's.</summary>
    public int Price { get; }

    public bool IsPossible => Count > 0 && _things.Item.CanBeSold;

    /// <summary>Gold, things and counted deeds change in one moment.</summary>
    /// <returns>False, and nothing is paid, when the things have gone another way.</returns>
    public bool Close()
    {
        if (!IsPossible || !_things.GiveAway(Count))
            return false;
        var item = _things.Item;
        Purse.Current.GainGold(Price);
        StatsCenter.SoldItem(item);
        StatsCenter.Item(item, "vendor", true);
        StatsCenter.PartyGainedGold(new(Price, "sold_item", item.Name, Count));
        return true;
    }
}
