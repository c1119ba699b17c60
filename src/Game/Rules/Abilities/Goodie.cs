namespace FiveChairs.Game;

/// <summary>A piece of furniture for the game room; shown in its slot it gives the party a bonus.</summary>
public sealed partial class Goodie : INamed
{
    public string Name { get; set; } = "";

    /// <summary>Its id in the furniture store.</summary>
    [Authored("id")]
    public string sparkID { get; set; } = "";

    [Authored]
    public GoodieSlot slot { get; set; }

    [Authored("sprite")]
    public string spriteName { get; set; } = "";

    [Authored("icon")]
    public string iconName { get; set; } = "";

    /// <summary>The bonus; of type Nothing it marks the empty look of the slot.</summary>
    [Authored("bonus")]
    public ItemAttribute stats { get; set; } = new() { type = ItemAttributeType.Nothing };

    [Authored]
    public int price { get; set; }

    [Authored]
    public CAMPAIGN availability { get; set; }

    [Authored]
    public bool availableInGachaChest { get; set; } = true;

    /// <summary>Added to the bonus for each level above the first.</summary>
    [Authored]
    public float perLevelValue { get; set; }

    [Authored]
    public int perLevelPrice { get; set; } = 100;

    [Authored]
    public int maxLevel { get; set; } = 1;

    [Authored]
    public bool purchasable { get; set; } = true;
}
