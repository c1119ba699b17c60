namespace FiveChairs.Game;

/// <summary>A screen with goods on one side and the party's bag on the other.</summary>
public interface IShopScreen
{
    /// <summary>The game master's friends have something to say when the party leaves.</summary>
    bool SomethingWasBought { get; set; }

    PartyInventory Inventory { get; }

    ShopCustomization? Custom { get; }

    void BuyButtonPressed();

    /// <summary>0 equipment, 1 trinkets, 2 all that is used up.</summary>
    int ItemBelongsToTab(Item item);

    bool ItemMatchesTab(Item item);

    /// <summary>Gives the item's place among the goods the focus.</summary>
    void SelectItem(Item item);

    /// <summary>Selects a slot of the bag.</summary>
    void ShowStashInfo(int index);

    /// <summary>Selects one of the goods.</summary>
    void ShowInfo(int index);

    void UpdateScreen();

    void ChangeTab(int i);

    /// <summary>How many of a chosen thing the party could give away: those in the bag, or the worn one.</summary>
    int Held(Item item);

    /// <summary>Takes them out of the bag, or the worn one off.</summary>
    void TakeAway(Item item, int count);
}
