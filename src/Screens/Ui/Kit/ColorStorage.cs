namespace FiveChairs.Screens;

/// <summary>The slot of one kind of item, the band behind its name, and its highlight, which changes between two colours.</summary>
/// <param name="Slot">A frame that stretches; with "_selected" behind its name it has a golden ring.</param>
public sealed record ItemColours(string Slot, Colour Background, Colour BackgroundHighlight, Colour Highlight, Colour Highlight2)
{
    public ItemColours(string slot, string background, string backgroundHighlight, string highlight, string highlight2)
        : this(slot, Colour.Hex(background), Colour.Hex(backgroundHighlight), Colour.Hex(highlight), Colour.Hex(highlight2))
    {
    }
}

/// <summary>Which colours tell the kinds of items apart.</summary>
public static class ColorStorage
{
    public static readonly ItemColours Common = new("inventory_slot", "96603F", "F2BB3F00", "FFE384", "F2BB3F");
    public static readonly ItemColours Crafted = new("slot_crafted", "3C989B", "B9DDD0", "FFE384", "76CCB9");
    public static readonly ItemColours Premium = new("slot_premium", "82A850", "D3E0A4", "FFE384", "B3CF6C");
    public static readonly ItemColours Rare = new("slot_rare", "4A5CA2", "C6DADF", "FFE384", "A8D7E8");
    public static readonly ItemColours Legendary = new("slot_legendary", "8759A4", "DBC8E2", "FFE384", "B88ACA");
    public static readonly ItemColours Instrument = new("slot_instrument", "DD7B92", "F6D0CE", "FFE384", "F6B1B3");
    public static readonly ItemColours Unique = new("slot_unique", "F2BB3F", "FBE3A0", "FFF7E2", "F2BB3F");

    public static ItemColours Of(Item? item) => item?.Rarity switch
    {
        ItemRarity.Unique => Unique,
        ItemRarity.Instrument => Instrument,
        ItemRarity.Legendary => Legendary,
        ItemRarity.Epic => Rare, // named as in content: Item.IsRare
        ItemRarity.Rare => Premium, // Item.IsGreen
        ItemRarity.Uncommon => Crafted,
        _ => Common,
    };
}
