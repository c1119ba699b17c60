/*
 * Sorts items by kind, which Usefulness passes on to count equipment slots.
 */
namespace FiveChairs.Game;

/// <summary>The kinds of item.</summary>
public enum ItemType
{
    Trinket = 0,
    Usable = 1,
    Weapon = 2,
    Unused = 3,
    Shield = 4,
    Armor = 5,
    CraftScroll = 6,
    CraftGem = 7,
    Ingredient = 8,
    Unknown = 9,
}
