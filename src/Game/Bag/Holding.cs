namespace FiveChairs.Game;

/// <summary>Things that the party can part with: all of a kind in its bag, or the one that a member wears.</summary>
/// <param name="Slot">Where the wearer has it.</param>
public sealed record Holding(Item Item, PlayerCharacter? Wearer = null, int Slot = -1)
{
    public int Count => Wearer is null ? Bag.Current.ItemInventory.GetValueOrDefault(Item)
        : Wearer.EquippedItemsFiltered.Contains(Item) ? 1
        : 0;

    /// <summary>The party has them no more.</summary>
    /// <returns>False, and all stay, when there are too few.</returns>
    public bool GiveAway(int count)
    {
        if (count < 1 || Count < count)
            return false;
        if (Wearer is null)
        {
            Bag.Current.RemoveItemFromInventory(Item, count);
            return true;
        }

        Wearer.Equipment.TempUnequipItem(Item, Slot);
        if (Wearer.Equipment.TempUnequippedItem is null)
            return false;
        Wearer.Equipment.RemoveTempItem();
        return true;
    }

    /// <summary>Puts them into the stash; fewer than wished when there are no more.</summary>
    public bool PutAway(int count)
    {
        count = Math.Min(count, Count);
        if (!GiveAway(count))
            return false;
        Bag.Current.AddItemToStash(Item, count);
        return true;
    }
}
