namespace FiveChairs.Game;

/// <summary>What it costs, and where it turns up.</summary>
public partial class Item
{
    private const int LowestSellPrice = 10;
    private const float SellPower = 0.75f;

    /// <summary>The travelling merchant asks for more.</summary>
    public int Price => GameManager.Current is { HasMobileShop: true } session ? price * session.saulpriceMultiplier : price;

    /// <summary>What the party pays. Its hagglers help each other, also from the tavern, but nobody is paid for buying.</summary>
    public int PriceWithDiscounts
    {
        get
        {
            var discount = 0f;
            foreach (var member in GameManager.Instance.allPlayers)
                discount += member.PassiveLessShopCost;
            return Math.Max(1, (int)MathF.Round((1 - discount) * Price));
        }
    }

    /// <summary>What the shop pays for it, in tens.</summary>
    public int SellPrice
    {
        get
        {
            var worth = price + (charmItem?.price ?? 0);
            if (enchantmentLevel > 0 && itemType != ItemType.CraftScroll)
                worth += GameLibrary.Instance.items.Find(item => item.itemType == ItemType.CraftScroll && item.enchantmentLevel == enchantmentLevel)?.price ?? 0;
            var value = (int)MathF.Round(MathF.Pow(worth, SellPower));
            value += (int)MathF.Round(GameManager.Instance.GetIncreasedSellingPrice() * value);
            return value < LowestSellPrice ? LowestSellPrice : 10 * (int)MathF.Round(value / 10f);
        }
    }

    /// <summary>For the game's statistics.</summary>
    public int TrackkingItemValue => price;

    public bool CanBeSold => !cannotBeSold;

    /// <summary>The shop doesn't offer it, or not yet.</summary>
    public bool HideOnStore
    {
        get
        {
            if (_unique || _instrument || _canOnlyBeCrafted || hideOnStore || !IsUnlocked)
                return true;
            return !ignoreLevelLimitStore && itemLevel > GameManager.Instance.MaxShopItemLevel;
        }
    }

    public bool AvailableInViruStore => soldInViruStore && IsUnlocked;

    public bool ExtraSpriteActive => true;

    /// <summary>The stash marks what is out of the ordinary.</summary>
    public bool ExtraSpriteActiveStash => _unique || IsCrafted || IsGreen || _instrument || _rare || _legendary;

    private bool IsUnlocked => newGameLevelUnlock <= GameManager.NewGamePlusRound;

    /// <param name="allowedTypes">None allows all.</param>
    public bool CanBeLoot(ICollection<ItemType>? allowedTypes, int maxLevel, bool allowUnique)
    {
        if (_canOnlyBeCrafted || _instrument || _legendary || IsGreen || cantBeDropped || (_unique && !allowUnique) || itemLevel > maxLevel)
            return false;
        return (seasonalEvent.Length == 0 || seasonalEvent == ISeasonalEvents.Current?.ActiveSeasonalEventId) && IsOneOf(allowedTypes);
    }

    public bool CanBeLootGreenItems(ICollection<ItemType>? allowedTypes) =>
        IsGreen && !_canOnlyBeCrafted && !_unique && !_instrument && !_legendary && !cantBeDropped && IsOneOf(allowedTypes);

    private bool IsOneOf(ICollection<ItemType>? types) => types is null || types.Contains(itemType);
}
