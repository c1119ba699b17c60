/*
 * Holds a fixed set of four colours for each kind of item. The sets are written as hex strings,
 * which the second constructor parses when the static fields are initialised, and readers share
 * the same records.
 */
namespace FiveChairs.Game;

/// <summary>The colours of an item's slot and of its highlight, which changes between two.</summary>
public sealed record ItemColours(Colour Background, Colour BackgroundHighlight, Colour Highlight, Colour Highlight2)
{
    public ItemColours(string background, string backgroundHighlight, string highlight, string highlight2)
        : this(Colour.Hex(background), Colour.Hex(backgroundHighlight), Colour.Hex(highlight), Colour.Hex(highlight2))
    {
    }
}

/// <summary>Which colours tell the kinds of items apart.</summary>
public static class ColorStorage
{
    public static readonly ItemColours Common = new("DCC193", "F6E6C6", "F6E6C6", "F2BB3F");
    /// <summary>
    /// Here Highlight differs from BackgroundHighlight, FBB060 against E5B07C; in the other sets
    /// the two are equal.
    /// </summary>
    public static readonly ItemColours Crafted = new("C48D57", "E5B07C", "FBB060", "E6813A");
    public static readonly ItemColours Premium = new("7488CA", "A8D7E8", "A8D7E8", "69A6D0");
    /// <summary>
    /// Highlight2 repeats Background, so the highlight changes between the slot's own two colours.
    /// </summary>
    public static readonly ItemColours Rare = new("82A850", "B3CF6C", "B3CF6C", "82A850");
    public static readonly ItemColours Legendary = new("F2BB3F", "FFE384", "FFE384", "E6813A");
    public static readonly ItemColours Instrument = new("DD7B92", "F6B1B3", "F6B1B3", "DD7B92");
    public static readonly ItemColours Unique = new("8759A4", "B88ACA", "B88ACA", "8759A4");
}
