namespace FiveChairs.Game;

/// <summary>One candidate of a draw that favours cheap things.</summary>
public sealed class WeightedRandomItem
{
    private const float GoldPower = 0.75f;
    private const float DiamondPower = 0.6f;

    /// <param name="item">An item, a piece of furniture or a timed buff.</param>
    /// <param name="defaultPrice">At this price the weight is 1.</param>
    /// <param name="hc">The draw was paid with diamonds: dear things come more easily.</param>
    public WeightedRandomItem(object item, float defaultPrice, bool hc)
    {
        Thing = item;
        Weight = MathF.Pow(defaultPrice / Math.Max(1, GetPrice()), hc ? DiamondPower : GoldPower);
    }

    public object Thing { get; }

    /// <summary>It comes on top of what was paid for.</summary>
    public bool IsPresent { get; set; }

    public float Weight { get; }

    /// <summary>Orders rewards with the rarest first, by their frames and then by their chance in the draw.</summary>
    public (int Frame, float Chance) Commonness => (-(int)((Thing as Item)?.Rarity ?? ItemRarity.Common), Weight);

    public ItemType Type => Thing switch
    {
        Item => ItemType.Item,
        Goodie => ItemType.Goodie,
        TimedGlobalBuff => ItemType.Buff,
        _ => throw new InvalidOperationException($"{Thing} can't be drawn."),
    };

    public string GetName() => Thing switch
    {
        Goodie furniture => furniture.Name,
        TimedGlobalBuff buff => buff.GetName,
        _ => ((Item)Thing).ItemName(1),
    };

    public int GetPrice() => Thing switch
    {
        Goodie furniture => furniture.Price,
        TimedGlobalBuff buff => buff.Price,
        _ => ((Item)Thing).Price,
    };

    public string? GetDescription() => Thing switch
    {
        Goodie furniture => furniture.TranslatedDescription,
        TimedGlobalBuff buff => buff.GetDescription,
        _ => ((Item)Thing).Description,
    };

    public enum ItemType
    {
        Item = 0,
        Goodie = 1,
        Buff = 2,
    }
}
