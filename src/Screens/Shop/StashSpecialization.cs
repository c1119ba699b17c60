/*
 * Moves items between the bag's inventory and its stash, one per press or a bulk amount. Both
 * kinds of press go through Move, where the origin picks the direction: ItemView takes out of the
 * stash, any other origin puts away. The view is drawn anew only when the step went ahead.
 */
namespace FiveChairs.Screens;

/// <summary>The party's stash: things go in and out without a question.</summary>
public sealed class StashSpecialization(IShopScreen shopRef) : ShopCustomization(shopRef)
{
    public override Dictionary<Item, int> Items => Bag.Current.ItemStash;

    public override int MinItemSlots => 16;

    public override int ExtraItemLines => 1;

    public override void PressedButton(Item item, ItemOrigin origin) => Move(item, origin, 1);

    public override void PressedBulkButton(Item item, ItemOrigin origin) => Move(item, origin, Bulk);

    public override string ButtonLabel(Item? item, ItemOrigin origin) => Texts.Current.Get(origin == ItemOrigin.ItemView ? "System_Take" : "System_Stash");

    /// <summary>
    /// Counts on the side the item would leave: the stash for ItemView, otherwise the inventory.
    /// </summary>
    public override bool CanBulk(Item item, ItemOrigin origin) =>
        HasTen(origin == ItemOrigin.ItemView ? Bag.Current.ItemStash : Bag.Current.ItemInventory, item);

    private void Move(Item item, ItemOrigin origin, int count)
    {
        if (origin == ItemOrigin.ItemView)
            WithdrawItem(item, count);
        else
            StoreItem(item, count);
    }

    private void StoreItem(Item item, int count)
    {
        if (ShopRef.HoldingOf(item).PutAway(count))
            ShowPartyAnew();
    }

    private void WithdrawItem(Item item, int count)
    {
        // Asked before the fetch, so a full bag leaves the stash as it was.
        if (!Bag.Current.CanAddItemToInventory(item))
        {
            TellBagIsFull();
            return;
        }

        Bag.Current.FetchFromStash(item, count);
        ShopRef.UpdateScreen();
    }
}
