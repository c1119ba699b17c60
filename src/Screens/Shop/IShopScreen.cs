namespace FiveChairs.Screens;

/// <summary>A screen with goods on one side and the party's bag on the other.</summary>
public interface IShopScreen
{
    /// <summary>The game master's friends have something to say when the party leaves.</summary>
    bool SomethingWasBought { get; set; }

    PartyInventory Inventory { get; }

    void BuyButtonPressed();

    /// <summary>The same for ten.</summary>
    void BuyBulkButtonPressed();

    /// <summary>Gives the item's place among the goods the focus.</summary>
    void SelectItem(Item item);

    /// <summary>Selects a slot of the bag.</summary>
    void ShowStashInfo(int index);

    /// <summary>The player pressed one of the goods.</summary>
    void ShowInfoButton(int index);

    /// <summary>The mouse points at one of the goods. It is described, and unless it is the chosen one, the buttons for that are away.</summary>
    void HighlightItemLocal(int index);

    void RemoveHighlight();

    void UpdateScreen();

    /// <summary>A chosen thing of the party: those in the bag, or the worn one.</summary>
    Holding HoldingOf(Item item);

    /// <summary>Shows how one of the goods gets into the bag.</summary>
    void ShowGain(Item item);
}
