namespace FiveChairs.Game;

/// <summary>What the frames of things tell apart, the rarest last.</summary>
public enum ItemRarity
{
    Common = 0,
    Uncommon = 1,
    Rare = 2,
    Epic = 3,
    Legendary = 4,
    Instrument = 5,
    Unique = 6,
}
