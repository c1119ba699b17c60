namespace FiveChairs.Screens;

/// <summary>On the selected one of the goods: let go over the party's side, it is bought or taken into the bag.</summary>
public sealed class ShopItemDrag(IShopScreen screen, GoodsList goods) : ThingDrag
{
    protected override object? Thing => goods.SelectedItem;

    protected override bool Give(SceneObject surface)
    {
        if (surface.Name is "Button-Buy" or "Button-Inventory"
            || Helper.CheckParentRecursively(surface, "Bag") || Helper.CheckParentRecursively(surface, "Member"))
            screen.BuyButtonPressed();
        return false;
    }
}
