namespace FiveChairs.Game;

/// <summary>How many cells a room of a dungeon covers. Saves hold the numbers.</summary>
public enum RoomSize
{
    /// <summary>Two by two.</summary>
    Big,

    /// <summary>Two, across or down.</summary>
    Medium,
    Small,
}
