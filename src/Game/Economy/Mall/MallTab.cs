namespace FiveChairs.Game;

/// <summary>The buttons of the mall: four at the top, and below each its own row.</summary>
public enum MallTab
{
    Premium = 0,
    Unlocks = 1,
    Exchange = 2,
    Items = 3,
    Featured = 4,
    Diamonds = 5,
    Bundles = 6,
    Characters = 7,
    UnlockItems = 8,
    Adventures = 9,
    Furniture = 10,
    Gold = 11,
    Equipment = 12,
    Trinkets = 13,
    Consumables = 14,

    /// <summary>The mall is closed.</summary>
    Invalid = 15,
}
