namespace FiveChairs.Players;

// What it keeps at home.
public sealed partial class Robot
{
    /// <summary>Something that only takes up room on the way: for the workbench, or a keepsake that nobody wears.</summary>
    private static Item? Clutter => Carried.FirstOrDefault(static item => Quest?.Item != item && !Missing().Contains(item)
        && (item.ItemType == ItemType.Ingredient ? !IsOnlyWorthGold(item) : item is { CanBeSold: false, IsEquippable: true } && IsGoodForNobody(item)));

    /// <summary>Something at home that the party should have with it.</summary>
    private static Item? Missed => FreeSlots <= SlotsFree ? null : Bag.Current.ItemStash.Keys.FirstOrDefault(static item =>
        IsOnlyWorthGold(item) || (item.ItemType == ItemType.Usable ? !Bag.Current.ItemInventory.ContainsKey(item) : item.IsEquippable && IsWanted(item)));

    private bool OpenStash() => ((FreeSlots <= SlotsFree && Clutter is not null) || Missed is not null) && Press("Button-Stash");

    private bool Tidy()
    {
        if (Seen<NewShopScreen>() is { Custom: StashSpecialization } stash)
        {
            if (Clutter is { } clutter && stash.Inventory.GetItemIndex(clutter) is >= 0 and var slot)
                return stash.Inventory.SelectedIndex == slot ? Press("Button-Buy") : Press(stash.Inventory.InventorySlots[slot].Button);
            if (Missed is { } missed && Seen<GoodsList>() is { } kept && kept.IndexOf(missed) is >= 0 and var index
                && (kept.SelectedIndex == index && stash.Inventory.SelectedIndex < 0 ? Press("Button-Buy") : PressInList(kept.ButtonOf(index))))
            {
                return true;
            }
        }

        return Strike(Key.Escape, "close the stash");
    }
}
