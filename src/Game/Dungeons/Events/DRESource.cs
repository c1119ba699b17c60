namespace FiveChairs.Game;

/// <summary>Where a room event came from, so that a saved dungeon finds it again. Saves hold the numbers.</summary>
public enum DRESource
{
    /// <summary>Made by the rules, such as stairs.</summary>
    Generated,

    /// <summary>From the catalogue.</summary>
    DEC,

    /// <summary>The end of one of the dungeon's floors.</summary>
    EndEvents,

    /// <summary>The end of a floor while a quest leads here.</summary>
    Quest,
}
