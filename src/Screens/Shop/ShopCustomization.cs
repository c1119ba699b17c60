namespace FiveChairs.Screens;

/// <summary>What a screen of goods is for: a shop, the party's stash, or a look into a chest.</summary>
public abstract class ShopCustomization(IShopScreen shopRef)
{
    protected const int Bulk = 10;

    /// <summary>From which side an item was chosen.</summary>
    public enum ItemOrigin
    {
        /// <summary>The party's bag.</summary>
        Stash = 0,

        /// <summary>The goods.</summary>
        ItemView = 1,
    }

    protected IShopScreen ShopRef => shopRef;

    /// <summary>The goods, and how many there are of each.</summary>
    public abstract Dictionary<Item, int> Items { get; }

    /// <summary>The goods have prices.</summary>
    public virtual bool HasPrices => false;

    /// <summary>Empty places are shown up to this number.</summary>
    public virtual int MinItemSlots => 0;

    /// <summary>Empty rows below the goods.</summary>
    public virtual int ExtraItemLines => 0;

    /// <summary>How many the quest still asks for.</summary>
    public virtual int CountWanted(Item item) => 0;

    public abstract void PressedButton(Item item, ItemOrigin origin);

    /// <summary>The same for ten.</summary>
    public abstract void PressedBulkButton(Item item, ItemOrigin origin);

    /// <summary>Markup; without an item the button is greyed.</summary>
    public abstract string ButtonLabel(Item? item, ItemOrigin origin);

    public virtual bool IsButtonActive(ItemOrigin origin, Item? item) => true;

    /// <summary>Why the button is greyed for this item; empty where there is nothing to say.</summary>
    public virtual string Refusal(ItemOrigin origin, Item item) => "";

    /// <summary>The party has enough gold for it.</summary>
    public virtual bool IsAffordable(ItemOrigin origin, Item item) => true;

    /// <summary>Whether there is a point in ten at once.</summary>
    public abstract bool CanBulk(Item item, ItemOrigin origin);

    protected static bool HasTen(Dictionary<Item, int> items, Item item) => item.ItemType == ItemType.Usable && items.GetValueOrDefault(item) >= Bulk;

    protected static void TellBagIsFull() =>
        PopupAlert.Show(new() { Title = Texts.Current.Get("Inventory_Full_Blocked_Title"), Message = Texts.Current.Get("Inventory_Full_Blocked_Text") });

    /// <summary>The party has given something away. The choice stays as near as it can.</summary>
    protected void ShowPartyAnew()
    {
        var bag = ShopRef.Inventory;
        if (bag.UpdateInventory() >= 0) // else it was worn
        {
            bag.CheckIfLastAndSelect();
            ShopRef.ShowStashInfo(bag.SelectedIndex);
        }

        ShopRef.UpdateScreen(); // and the goods: the party may be able to pay for more now
    }
}
