/*
 * Feeds catalogue entries to Item.UpdateData and checks what arrives in the item from the plain
 * fields, the tags and the JSON in CustomData. The tests vary one small valid entry.
 */
namespace FiveChairs.Game.Tests;

/// <summary>What the backend's catalogue may do to an item.</summary>
public sealed class CatalogueTests
{
    [Fact]
    public void Entry_sets_price_picture_and_flags()
    {
        var item = new Item { BasePrice = 7, IsRare = true };
        item.UpdateData(Entry() with { VirtualCurrencyPrices = new() { ["GP"] = 50 }, Tags = ["unique"] });
        Assert.Equal((50, "item-sword", ItemType.Weapon), (item.BasePrice, item.Image, item.ItemType));
        // Tags that are present also clear the flags they do not name: IsRare was true before.
        Assert.Equal((true, false, false), (item.IsUnique, item.IsRare, item.AvailableInGachaChest));
        item.UpdateData(Entry());
        Assert.Equal((0, true), (item.BasePrice, item.IsUnique)); // no price, and no tags to look at
    }

    [Fact]
    public void Further_values_come_as_data_and_unknown_ones_are_ignored()
    {
        var item = new Item();
        item.UpdateData(Entry() with
        {
            CustomData = """{ "itemLevel": 12, "Name": "Hacked", "charmItem": {}, "attributes": [{ "type": 6, "intValue": 4 }], "removeConditions": [2] }""",
        });
        // The numbers in the data are enum values: 6 reads back as Damage, and 2 as Stun below.
        // Name is ignored although the item has such a property.
        Assert.Equal((12, "", 4), (item.ItemLevel, item.Name, item.GetIntAttribute(ItemAttributeType.Damage)));
        Assert.Equal([Condition.ConditionType.Stun], item.RemoveConditions);
    }

    [Theory]
    [InlineData("Sward", "")]
    [InlineData("Weapon", """{ "itemLevel": "high" }""")]
    [InlineData("Weapon", "{")]
    public void Entry_with_a_mistake_changes_nothing(string type, string data)
    {
        var item = new Item { BasePrice = 7 };
        // An unknown class, a value of the wrong type and broken JSON must each throw before
        // anything is written, so the price stays 7.
        Assert.ThrowsAny<Exception>(() => item.UpdateData(Entry() with { ItemClass = type, CustomData = data }));
        Assert.Equal((7, ""), (item.BasePrice, item.ItemId));
    }

    private static CatalogItem Entry() => new("sword", "item-sword", "Weapon");
}
