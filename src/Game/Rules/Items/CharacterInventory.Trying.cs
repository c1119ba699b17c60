namespace FiveChairs.Game;

public sealed partial class CharacterInventory
{
    /// <summary>What would come off if this were put on, without putting it on.</summary>
    /// <param name="index">As for <see cref="EquipItem"/>; answers the slot it would take, -1 when it can't be worn.</param>
    public List<Item> WouldPushOut(Item item, ref int index)
    {
        if (!item.IsEquippable || !CanEquip(item))
        {
            index = -1;
            return [];
        }

        FitSlots();
        var slots = SlotsFor(item.ItemType);
        if (!FitsAt(index, item, slots))
            index = FirstEmptySlot(item, slots);
        index = Math.Max(0, index);
        List<Item?> changed = [.. slots];
        var displaced = Place(item, index, changed);
        PlaceElsewhere(displaced, changed);
        return displaced;
    }

    /// <summary>Lets somebody look at the owner with this on. Neither the party nor the owner's health notice.</summary>
    public void TryOn(Item item, int index, Action look)
    {
        if (!item.IsEquippable || !CanEquip(item))
            return;
        FitSlots();
        var slots = SlotsFor(item.ItemType);
        List<Item?> worn = [.. slots];
        List<Item?> changed = [.. slots];
        PlaceElsewhere(Place(item, FitsAt(index, item, slots) ? index : 0, changed), changed);
        Tidy(changed);
        Replace(slots, changed);
        EquipmentChanged(true);
        try
        {
            look();
        }
        finally
        {
            Replace(slots, worn);
            EquipmentChanged(true);
        }
    }

    /// <summary>Where a thing of this kind goes by itself: the first empty slot, else the first.</summary>
    public int FirstSlotFor(ItemType type)
    {
        FitSlots();
        return Math.Max(0, type is ItemType.Trinket or ItemType.Weapon or ItemType.Shield ? SlotsFor(type).IndexOf(null) : 0);
    }
}
