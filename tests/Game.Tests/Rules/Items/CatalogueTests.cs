namespace FiveChairs.Game.Tests;

/// <summary>What the backend's catalogue may do to an item.</summary>
public sealed class CatalogueTests
{
    [Fact]
    public void Entry_sets_price_picture_and_flags()
    {
        var item = new Item { price = 7, _rare = true };
        item.UpdateData(Entry() with { VirtualCurrencyPrices = new() { ["GP"] = 50 }, Tags = ["unique"] });
        Assert.Equal((50, "item-sword", ItemType.Weapon), (item.price, item.image, item.itemType));
        Assert.Equal((true, false, false), (item._unique, item._rare, item.availableInGachaChest));
        item.UpdateData(Entry());
        Assert.Equal((0, true), (item.price, item._unique)); // no price, and no tags to look at
    }

    [Fact]
    public void Further_values_come_as_data_and_unknown_ones_are_ignored()
    {
        var item = new Item();
        item.UpdateData(Entry() with
        {
            CustomData = """{ "itemLevel": 12, "Name": "Hacked", "charmItem": {}, "attributes": [{ "type": 6, "intValue": 4 }], "removeConditions": [2] }""",
        });
        Assert.Equal((12, "", 4), (item.itemLevel, item.Name, item.GetIntAttribute(ItemAttributeType.Damage)));
        Assert.Equal([Condition.ConditionType.Stun], item.removeConditions);
    }

    [Theory]
    [InlineData("Sward", "")]
    [InlineData("Weapon", """{ "itemLevel": "high" }""")]
    [InlineData("Weapon", "{")]
    public void Entry_with_a_mistake_changes_nothing(string type, string data)
    {
        var item = new Item { price = 7 };
        Assert.ThrowsAny<Exception>(() => item.UpdateData(Entry() with { ItemClass = type, CustomData = data }));
        Assert.Equal((7, ""), (item.price, item.itemId));
    }

    private static CatalogItem Entry() => new("sword", "item-sword", "Weapon");
}
