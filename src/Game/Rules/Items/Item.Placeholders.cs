namespace FiveChairs.Game;

/// <summary>Two things that only stand for a result which isn't known yet.</summary>
public partial class Item
{
    public static Item MysteryResult { get; } = Placeholder("MysteryItem", "crafting_unknownresult");

    public static Item RandomCharm { get; } = Placeholder("Random Charm", "enchant_recipes_random_charm");

    private static Item Placeholder(string name, string image)
    {
        var item = new Item { Name = name, Image = image, AlwaysHideOnStore = true, ItemType = ItemType.Unknown };
        item.AddEnchantAttribute(ItemAttributeType.MysteryItem);
        return item;
    }
}
