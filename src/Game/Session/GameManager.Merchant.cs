namespace FiveChairs.Game;

/// <summary>The merchant who travels after the party. Dear, but he has things that no shop sells.</summary>
public sealed partial class GameManager
{
    /// <summary>What he carries now, one of each.</summary>
    public Dictionary<Item, int> viruItemCache { get; } = [];

    /// <summary>How many times the usual price he asks.</summary>
    public int saulpriceMultiplier { get; set; } = 3;

    /// <summary>When he last packed his bags; local time.</summary>
    public DateTime lastViruInvetoryResetTime { get; set; } = DateTime.MinValue;

    /// <summary>He is at this place.</summary>
    public bool HasMobileShop => placeGO is { elements.haveMobileShop: true };

    /// <summary>The best item level that shops offer this party.</summary>
    public int MaxShopItemLevel => topLevel + allPlayers.Sum(static member => member.ShopLevelBonus);

    public void GenerateViruItemList()
    {
        var stock = IRemoteConfiguration.Current.ItemShop;
        saulpriceMultiplier = Between(stock.priceMultiplierMin, stock.priceMultiplierMax);
        viruItemCache.Clear();
        Pack(ItemType.Weapon, () => stock.weaponCount);
        Pack(ItemType.Armor, () => stock.armorCount);
        Pack(ItemType.Shield, () => stock.shieldCount);
        Pack(ItemType.Trinket, () => Between(stock.trinketCountMin, stock.trinketCountMax));
        Pack(ItemType.Usable, () => Between(stock.consumableCountMin, stock.consumableCountMax));
        if (Dice.Rules.Next(0, 2) == 1)
            Pack(ItemType.CraftGem, () => stock.charmCount);
        if (Dice.Rules.Next(0, 2) == 1)
            Pack(ItemType.CraftScroll, () => stock.scrollCount);
        Pack(ItemType.Ingredient, () => Between(stock.ingredientCountMin, stock.ingredientCountMax));
        Pack(ItemType.Weapon, () => stock.greenWeaponCount, green: true);
        Pack(ItemType.Armor, () => stock.greenArmorCount, green: true);
        Pack(ItemType.Shield, () => stock.greenShieldCount, green: true);
        Pack(ItemType.Trinket, () => stock.greenTrinketCount, green: true);
        Pack(ItemType.Usable, () => stock.greenConsumableCount, green: true);
    }

    private static int Between(int min, int max) => Dice.Rules.Next(min, max + 1);

    private void Pack(ItemType type, Func<int> count, bool green = false)
    {
        var goods = GameLibrary.Instance.items.FindAll(item => item is { IsUnique: false, IsInstrument: false, AvailableInViruStore: true }
            && item.itemType == type && item.IsGreen == green);
        for (var left = goods.Count > 0 ? count() : 0; left > 0 && goods.Count > 0; left--)
        {
            var index = goods.GetRandomIndex();
            if (!viruItemCache.TryAdd(goods[index], 1))
                Log.Error($"Item allready in: {goods[index].Name}");
            goods.RemoveAt(index);
        }
    }
}
