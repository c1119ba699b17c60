/*
 * Lists the rolled items of the current chest only to be looked at, so presses do nothing, buttons
 * have no label and bulk is refused.
 */
namespace FiveChairs.Screens;

/// <summary>Shows what the last loot chest held. It is the party's already.</summary>
public sealed class GachaChestSpecialization(IShopScreen shopRef) : ShopCustomization(shopRef)
{
    /// <summary>
    /// Without a current chest nothing is listed, but MinItemSlots still asks for 16 places.
    /// </summary>
    public override Dictionary<Item, int> Items => GachaChest.Current?.RolledItemList ?? [];

    public override int MinItemSlots => 16;

    public override int ExtraItemLines => 1;

    public override void PressedButton(Item item, ItemOrigin origin)
    {
    }

    public override void PressedBulkButton(Item item, ItemOrigin origin)
    {
    }

    public override string ButtonLabel(Item? item, ItemOrigin origin) => "";

    public override bool CanBulk(Item item, ItemOrigin origin) => false;
}
