namespace FiveChairs.Screens;

/// <summary>Where a thing lies, or can be put, on a screen that shows a party member with its things.</summary>
public enum SlotType
{
    None = -1,

    /// <summary>A hand, by index.</summary>
    Weapon = 0,

    Armor = 1,
    OffHand = 2,

    /// <summary>By index.</summary>
    Trinket = 3,

    /// <summary>A place in the bag, by index.</summary>
    Stash = 4,

    Consumable = 5,

    /// <summary>The figure itself: it eats, drinks and dresses.</summary>
    WATC = 6,

    ThirdHand = 7,
}
