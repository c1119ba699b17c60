namespace FiveChairs.Game;

/// <summary>What the party finds.</summary>
public sealed class Drops
{
    private static readonly ItemType[] EquipmentTypes = [ItemType.Weapon, ItemType.Armor, ItemType.Shield];

    public static Drops Current => Scene.Current.Find<Drops>() ?? Scene.Current.Provide(new Drops());

    /// <summary>Something of these kinds that fits the level, or is as little above it as possible; none when the catalogue has nothing.</summary>
    public Item? GetRandomRewardItem(DropType type, int maxItemLevel, bool includeUnique)
    {
        if (PossibleRewards(type, maxItemLevel, includeUnique) is not { Count: > 0 } possible)
        {
            Log.Warning($"There is nothing to be found of kind {type}");
            return null;
        }

        var found = Dice.Rules.Pick(possible);
        var green = GameConfiguration.Current.Loot.GreenDropChances;
        var greenChance = found.ItemType == ItemType.Usable ? green.GreenConsumableChance : green.GreenItemChance;
        return Dice.Rules.Next(0, 100) < greenChance ? CheckGreenItem(found) : found;
    }

    /// <summary>All of these kinds up to the level; if there is nothing, those that are as little above it as possible.</summary>
    public List<Item> PossibleRewards(DropType type, int maxItemLevel, bool includeUnique)
    {
        var types = TypesOf(type);
        var possible = GameLibrary.Instance.Items.FindAll(item => item.CanBeLoot(types, int.MaxValue, includeUnique));
        var level = Math.Max(maxItemLevel, possible.Select(static item => item.ItemLevel).DefaultIfEmpty().Min());
        return possible.FindAll(item => item.ItemLevel <= level);
    }

    /// <summary>Draws something and puts it into the inventory.</summary>
    public Item? GiveRandomRewardItem(DropType type, int maxItemLevel, bool includeUnique, bool ignoreNotice = false)
    {
        if (GetRandomRewardItem(type, maxItemLevel, includeUnique) is not { } item)
            return null;
        Bag.Current.AddItemToInventory(item, 1, ignoreNotice);
        StatsCenter.PartyGainedNewItem(item, 1);
        return item;
    }

    /// <summary>A green form of the item, or the item itself.</summary>
    public Item CheckGreenItem(Item item)
    {
        if (GameLibrary.Instance.GreenItems.FindRandomItem(other => other.Name.Contains(item.Name, StringComparison.Ordinal)) is not { } green)
            return item;
        Log.Info($"{item.Name} changed to {green.Name}");
        return green;
    }

    public Item? GetGreenEquipment() => RandomItem(static item => item.CanBeLootGreenItems([.. EquipmentTypes, ItemType.Trinket]));

    // What the loot chests show off with: one of the best, one plain or useful, one green.
    public List<Item?> RandomNormalChestItems() =>
    [
        RandomItem(static item => item is { AvailableInGachaChest: true, IsLegendary: true }),
        RandomItem(static item => item is { AvailableInGachaChest: true, IsGreen: false, IsLegendary: false }),
        RandomItem(static item => item is { AvailableInGachaChest: true, IsGreen: true }),
    ];

    public List<Item?> RandomDiamondChestItems() =>
    [
        RandomItem(static item => item is { AvailableInDiamondChest: true, IsLegendary: true, ItemType: not ItemType.Usable }),
        RandomItem(static item => item is { AvailableInDiamondChest: true, IsGreen: true }),
        RandomItem(static item => item is { AvailableInDiamondChest: true, IsRare: true, ItemType: ItemType.Usable }),
    ];

    public Item? RandomNormalChestItem() => RandomItem(static item => item.AvailableInGachaChest);

    public Item? RandomDiamondChestItem() => RandomItem(static item => item.AvailableInDiamondChest);

    private static Item? RandomItem(Func<Item, bool> which) => GameLibrary.Instance.Items.FindRandomItem(which);

    private List<ItemType> TypesOf(DropType type)
    {
        List<ItemType> types = type.HasFlag(DropType.Equipment) ? [.. EquipmentTypes] : [];
        if (type.HasFlag(DropType.Trinket))
            types.Add(ItemType.Trinket);
        if (type.HasFlag(DropType.Usable))
            types.Add(ItemType.Usable);
        if (type.HasFlag(DropType.Charm) && Party.Current.GetCharmsAsItemDrops())
            types.Add(ItemType.CraftGem);
        return types;
    }
}
