namespace FiveChairs.Game;

public sealed partial class CharacterInventory
{
    private List<Item?> _trinkets = [];
    private List<Item?> _armors = [];

    private static Item? ItemAt(int index, List<Item?> slots) => index >= 0 && index < slots.Count ? slots[index] : null;

    private static bool FitsAt(int index, Item item, List<Item?> slots) => index >= 0 && index + item.SlotRequirement <= slots.Count;

    /// <returns>-1 when there is none, or too little room from there on.</returns>
    private static int FirstEmptySlot(Item item, List<Item?> slots) => slots.IndexOf(null) is var index && FitsAt(index, item, slots) ? index : -1;

    /// <summary>The first place of the one that stands there; a big one may be anywhere else. -1 when there is none.</summary>
    private static int FirstPlaceOf(Item item, int index, List<Item?> slots)
    {
        var first = -1;
        for (var (start, next) = (0, 0); start < slots.Count; start = next)
        {
            next = start + (slots[start]?.SlotRequirement ?? 1);
            if (slots[start] != item)
                continue;
            if (index >= start && index < next)
                return start;
            if (first < 0 && (index < 0 || item.SlotRequirement > 1))
                first = start;
        }

        return first;
    }

    private static bool TakeOut(Item item, int index, List<Item?> slots)
    {
        index = FirstPlaceOf(item, index, slots);
        if (index < 0)
            return false;
        for (var end = Math.Min(slots.Count, index + item.SlotRequirement); index < end; index++)
            slots[index] = null;
        return true;
    }

    /// <summary>Puts an item in its places; answers whom it pushed out.</summary>
    private static List<Item> Place(Item? item, int index, List<Item?> slots)
    {
        List<Item> displaced = [];
        if (item is null)
            return displaced;
        var end = index + item.SlotRequirement;
        while (slots.Count < end)
            slots.Add(null);
        for (var i = index; i < end; i++)
        {
            if (slots[i] is not { } old)
                continue;
            displaced.Add(old);
            TakeOut(old, i, slots);
        }

        for (; index < end; index++)
            slots[index] = item;
        return displaced;
    }

    /// <summary>Finds other slots for those pushed out; whoever remains in the list has none.</summary>
    private static void PlaceElsewhere(List<Item> displaced, List<Item?> slots)
    {
        while (displaced is [{ SlotRequirement: 1 } first, ..] && FirstEmptySlot(first, slots) is >= 0 and var index)
        {
            slots[index] = first;
            displaced.RemoveAt(0);
        }
    }

    /// <summary>Moves everything together, big things first, where one needs several slots.</summary>
    private static void Tidy(List<Item?> slots)
    {
        if (!slots.Exists(static item => item is { SlotRequirement: > 1 }))
            return;
        var sorted = slots.OfType<Item>()
            .OrderByDescending(static item => item.SlotRequirement)
            .ThenByDescending(static item => item.Name, StringComparer.Ordinal)
            .ToList();
        for (var i = 0; i < slots.Count; i++)
            slots[i] = i < sorted.Count ? sorted[i] : null;
    }

    private static List<Item?> WithoutRepeats(List<Item?> slots)
    {
        List<Item?> once = [];
        for (var i = 0; i < slots.Count; i += slots[i]?.SlotRequirement ?? 1)
            once.Add(slots[i]);
        return once;
    }

    private List<Item?> SlotsFor(ItemType type) => type switch
    {
        ItemType.Trinket => _trinkets,
        ItemType.Weapon or ItemType.Shield => Weapons,
        ItemType.Armor => _armors,
        _ => throw new ArgumentException($"NO LIST IMPLEMENTED FOR TYPE '{type}'!", nameof(type)),
    };

    /// <summary>Skills that brought slots were forgotten: what has none any more goes to the party's inventory, or to the stash.</summary>
    public void GiveUpLostSlots()
    {
        Shrink(Weapons, HandSlotCount);
        Shrink(_trinkets, TrinketSlotCount);
        EquipmentChanged(false);

        void Shrink(List<Item?> slots, int count)
        {
            while (slots.Count > count)
            {
                if (!slots.Remove(null))
                    UnequipItem(slots[^1], slots.Count - 1, forced: true);
            }
        }
    }

    /// <summary>Skills may have brought further slots since.</summary>
    private void FitSlots()
    {
        Grow(Weapons, HandSlotCount);
        Grow(_trinkets, TrinketSlotCount);
        Grow(_armors, ArmorSlots);

        static void Grow(List<Item?> slots, int count)
        {
            while (slots.Count < count)
                slots.Add(null);
        }
    }
}
