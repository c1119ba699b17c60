namespace FiveChairs.Screens;

/// <summary>On a slot of the bag: let go over a place of the workbench, the thing is put there.</summary>
public sealed class CraftingDragItem(CraftingScreen screen, int inventoryIndex) : ThingDrag
{
    protected override object? Thing => screen.InBag(inventoryIndex);

    protected override bool Give(SceneObject surface) =>
        surface.Find<CraftingDragItemAway>() is { } place && screen.SetIngredientSlotItem(inventoryIndex, place.SlotIndex);
}

/// <summary>On a place of the workbench: let go over the bag, the thing goes back.</summary>
/// <param name="slotIndex">-1 for the result.</param>
public sealed class CraftingDragItemAway(CraftingScreen screen, int slotIndex) : ThingDrag
{
    public int SlotIndex => slotIndex;

    protected override object? Thing => screen.OnBench(slotIndex);

    protected override bool Give(SceneObject surface)
    {
        if (!Helper.CheckParentRecursively(surface, "Bag"))
            return false;
        screen.ReturnToInventory(slotIndex);
        return true;
    }
}
