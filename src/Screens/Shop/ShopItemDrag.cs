namespace FiveChairs.Screens;

/// <summary>On the selected one of the goods: let go over the bag, it is bought or taken; from the stash it goes straight on a member.</summary>
public sealed class ShopItemDrag(IShopScreen screen, GoodsList goods) : ThingDrag
{
    protected override object? Thing => goods.SelectedItem;

    protected override bool Give(SceneObject surface)
    {
        if (goods.SelectedItem is { } item && surface.Find<StashItemDrag>() is { } place && screen.PutOn(item, place))
            return false; // it has left the stash
        if (surface.Name is "Button-Buy" or "Button-Inventory" || Helper.CheckParentRecursively(surface, "Bag") || Helper.CheckParentRecursively(surface, "Member"))
            screen.BuyButtonPressed();
        return false;
    }
}
