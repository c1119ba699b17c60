namespace FiveChairs.Game;

/// <summary>The merchant who travels after the party. Dear, but he has things that no shop sells.</summary>
public sealed class Merchant
{
    public static Merchant Current => Scene.Current.Find<Merchant>() ?? Scene.Current.Provide(new Merchant());

    /// <summary>What he carries now, one of each.</summary>
    public Dictionary<Item, int> MerchantItems { get; } = [];

    /// <summary>How many times the usual price he asks.</summary>
    public int MerchantPriceMultiplier { get; set; } = 3;

    /// <summary>When he last packed his bags; UTC.</summary>
    public DateTime LastMerchantInventoryResetTime { get; set; } = DateTime.MinValue;

    /// <summary>He is at this place.</summary>
    public bool HasMobileShop => Journey.Current.CurrentPlace is { Elements.HaveMobileShop: true };

    /// <summary>The best item level that shops offer this party.</summary>
    public int MaxShopItemLevel => Party.Current.TopLevel + Party.Current.ShopLevelBonus;

    /// <summary>Shows what he carries. After a while he has packed other things.</summary>
    public Dictionary<Item, int> Unpack()
    {
        var interval = TimeSpan.FromMinutes(GameConfiguration.Current.ItemShop.ResetIntervalMin);
        var now = Clock.Current.UtcNow;
        if (LastMerchantInventoryResetTime > now)
            LastMerchantInventoryResetTime = now; // the clock was ahead
        if (MerchantItems.Count == 0 || LastMerchantInventoryResetTime + interval < now)
        {
            GenerateMerchantItemList();
            LastMerchantInventoryResetTime = now;
        }

        return MerchantItems;
    }

    public void GenerateMerchantItemList()
    {
        var stock = GameConfiguration.Current.ItemShop;
        MerchantPriceMultiplier = Between(stock.PriceMultiplierMin, stock.PriceMultiplierMax);
        MerchantItems.Clear();
        AddMerchantItems(ItemType.Weapon, () => stock.WeaponCount);
        AddMerchantItems(ItemType.Armor, () => stock.ArmorCount);
        AddMerchantItems(ItemType.Shield, () => stock.ShieldCount);
        AddMerchantItems(ItemType.Trinket, () => Between(stock.TrinketCountMin, stock.TrinketCountMax));
        AddMerchantItems(ItemType.Usable, () => Between(stock.ConsumableCountMin, stock.ConsumableCountMax));
        if (Dice.Rules.Next(0, 2) == 1)
            AddMerchantItems(ItemType.CraftGem, () => stock.CharmCount);
        if (Dice.Rules.Next(0, 2) == 1)
            AddMerchantItems(ItemType.CraftScroll, () => stock.ScrollCount);
        AddMerchantItems(ItemType.Ingredient, () => Between(stock.IngredientCountMin, stock.IngredientCountMax));
        AddMerchantItems(ItemType.Weapon, () => stock.GreenWeaponCount, green: true);
        AddMerchantItems(ItemType.Armor, () => stock.GreenArmorCount, green: true);
        AddMerchantItems(ItemType.Shield, () => stock.GreenShieldCount, green: true);
        AddMerchantItems(ItemType.Trinket, () => stock.GreenTrinketCount, green: true);
        AddMerchantItems(ItemType.Usable, () => stock.GreenConsumableCount, green: true);
    }

    private static int Between(int min, int max) => Dice.Rules.Next(min, max + 1);

    private void AddMerchantItems(ItemType type, Func<int> count, bool green = false)
    {
        var goods = GameLibrary.Instance.Items.FindAll(item => item is { IsUnique: false, IsInstrument: false, AvailableAtMerchant: true }
            && item.ItemType == type && item.IsGreen == green);
        for (var left = goods.Count > 0 ? count() : 0; left > 0 && goods.Count > 0; left--)
        {
            var index = goods.GetRandomIndex();
            if (!MerchantItems.TryAdd(goods[index], 1))
                Log.Error($"Item allready in: {goods[index].Name}");
            goods.RemoveAt(index);
        }
    }
}
