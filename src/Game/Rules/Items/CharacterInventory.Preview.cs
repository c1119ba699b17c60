namespace FiveChairs.Game;

/// <summary>Screens take an item off for a while, to show what would be without it.</summary>
public sealed partial class CharacterInventory
{
    private int _previewSlot = -1;

    public Item? TempUnequippedItem { get; private set; }

    /// <summary>Its owner is told nothing, so a save made meanwhile still has it.</summary>
    public void TempUnequipItem(Item item, int index)
    {
        TempEquipItem(); // only one at a time is remembered
        if (!TakeOut(item, index, SlotsFor(item.ItemType)))
            return;
        TempUnequippedItem = item;
        _previewSlot = index;
    }

    /// <summary>Puts it back, where it was if that is still free.</summary>
    public void TempEquipItem()
    {
        if (TempUnequippedItem is not { } item)
            return;
        FitSlots();
        var slots = SlotsFor(item.ItemType);
        var index = FitsAt(_previewSlot, item, slots) ? _previewSlot : FirstEmptySlot(item, slots);
        SetItemToSlot(item, index, slots, fromInventory: false, load: false);
        RemoveTempItem();
    }

    /// <summary>Forgets it, for instance because it was sold.</summary>
    public void RemoveTempItem()
    {
        TempUnequippedItem = null;
        _previewSlot = -1;
        EquipmentChanged(false);
    }
}
