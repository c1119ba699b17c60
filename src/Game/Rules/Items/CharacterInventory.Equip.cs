namespace FiveChairs.Game;

public sealed partial class CharacterInventory
{
    /// <summary>Puts an item on; what it pushes out goes to other slots, else to the party's inventory.</summary>
    /// <param name="index">The slot, or -1 for the first empty one.</param>
    /// <param name="load">A saved character is being dressed: the party's inventory isn't touched, and what finds no slot any more goes to the stash.</param>
    /// <param name="fromInventory">Takes the item from there. Else, as when it has just been bought, what finds no room goes to the stash.</param>
    public void EquipItem(Item? item, int index, bool load, bool fromInventory)
    {
        if (item is null)
            return;
        if (!item.IsEquippable || !CanEquip(item))
        {
            if (load || !fromInventory)
                Bag.Current.AddItemToStash(item, 1);
            return;
        }

        FitSlots();
        var slots = SlotsFor(item.ItemType);
        if (!FitsAt(index, item, slots))
            index = FirstEmptySlot(item, slots);
        if (!SetItemToSlot(item, index, slots, fromInventory, load) || load)
            return;
        EquipmentChanged(false);
        StatsCenter.EquippedItem(item, _owner);
    }

    /// <summary>Takes an item off into the party's inventory; forced, it may end up in the stash.</summary>
    public bool UnequipItem(Item? item, int index, bool forced, List<Item?>? itemList = null)
    {
        if (item is null)
            return false;
        if (!forced && !Bag.Current.CanAddItemToInventory(item))
        {
            TellInventoryFull();
            return false;
        }

        if (!TakeOut(item, index, itemList ?? SlotsFor(item.ItemType)))
            return false;
        Bag.Current.AddItemToInventory(item, 1);
        EquipmentChanged(false);
        return true;
    }

    /// <summary>Moves a worn item to another slot; it changes places with what is there.</summary>
    public void MoveEquipment(Item itemToMove, int itemIndex, int newIndex)
    {
        FitSlots();
        var slots = SlotsFor(itemToMove.ItemType);
        itemIndex = FirstPlaceOf(itemToMove, itemIndex, slots);
        if (itemIndex < 0 || newIndex < 0 || newIndex >= slots.Count || slots[newIndex] == itemToMove)
            return;
        List<Item?> moved = [.. slots];
        var other = moved[newIndex];
        if (other is not null)
            TakeOut(other, newIndex, moved);
        TakeOut(itemToMove, itemIndex, moved);
        var displaced = Place(itemToMove, newIndex, moved);
        displaced.AddRange(Place(other, itemIndex, moved));
        PlaceElsewhere(displaced, moved);
        Tidy(moved);
        Replace(slots, moved.Take(slots.Count)); // a big one may have stood over the end for a moment

        // With many hands, two big things may leave no room for a third.
        foreach (var item in displaced)
            Bag.Current.AddItemToInventory(item, 1);
        EquipmentChanged(false);
    }

    /// <returns>False when the inventory had no room for what would come off: then all stays as it was.</returns>
    private bool SetItemToSlot(Item item, int index, List<Item?> slots, bool fromInventory, bool load)
    {
        List<Item?> changed = [.. slots];
        var displaced = Place(item, Math.Max(0, index), changed);
        PlaceElsewhere(displaced, changed);
        if (load)
        {
            foreach (var old in displaced)
                Bag.Current.AddItemToStash(old, 1);
        }
        else if (IScreens.Current?.CurrentPanelState is not (PanelStates.LoadGame or PanelStates.NewGame))
        {
            var bag = Bag.Current;
            if (fromInventory)
                bag.RemoveItemFromInventory(item, 1);
            if (fromInventory && displaced.Find(old => !bag.CanAddItemToInventory(old)) is { } stuck)
            {
                bag.AddItemToInventory(item, 1);
                TellInventoryFull(item, stuck);
                return false;
            }

            var hasRoom = bag.CanAddMultipleItemsToInventory(displaced);
            foreach (var old in displaced)
            {
                if (hasRoom)
                    bag.AddItemToInventory(old, 1);
                else
                    bag.AddItemToStash(old, 1);
            }
        }

        Tidy(changed);
        Replace(slots, changed);
        return true;
    }

    private static void Replace(List<Item?> slots, IEnumerable<Item?> content)
    {
        List<Item?> copy = [.. content];
        slots.Clear();
        slots.AddRange(copy);
    }

    private static void TellInventoryFull(Item? toEquip = null, Item? toRemove = null)
    {
        var texts = Texts.Current;
        IDialogs.Current?.Tell(toEquip is null || toRemove is null
            ? new(texts.Get("Inventory_Full_Blocked_Title"), texts.Get("Inventory_Full_Blocked_Text"))
            : new(
                texts.Get("Inventory_Full_Equip_Title"),
                texts.Get("Inventory_Full_Equip_Text", Texts.DefaultSheet, toEquip.ItemName(1), toRemove.ItemName(1))));
    }
}
