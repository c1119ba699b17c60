namespace FiveChairs.Screens;

/// <summary>On a slot of the bag: let go over the goods, the thing is sold or put away.</summary>
public sealed class ShopInventoryDrag(NewShopScreen screen, int itemIndex) : ThingDrag
{
    protected override object? Thing => screen.Inventory.GetItem(itemIndex);

    protected override void OnDragDropStart()
    {
        screen.ShowStashInfo(itemIndex);
        base.OnDragDropStart();
    }

    protected override bool Give(SceneObject surface)
    {
        if (!(surface.Name is "Button-Buy" or "Button-Inventory" || Helper.CheckParentRecursively(surface, "ItemList")))
            return false;
        screen.BuyButtonPressed();
        return false; // it lies in the bag until the question is answered
    }
}
