namespace FiveChairs.Game;

/// <summary>What the game master can offer.</summary>
public enum MasterOffer
{
    Quests,
    Dungeon,
    Battle,
    Map,
    Tavern,
    Crafting,
    Enchanter,
    Stash,
    Search,

    /// <summary>A night in beds.</summary>
    Inn,

    /// <summary>A night in tents.</summary>
    Rest,

    /// <summary>Back to what befalls the party.</summary>
    SecretEncounter,
    WinterEvent,
}
