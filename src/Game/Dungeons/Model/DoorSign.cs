namespace FiveChairs.Game;

/// <summary>What hangs on the door of a room that nobody has entered.</summary>
public enum DoorSign
{
    /// <summary>A trap, a talk, nothing, or whoever lives there has taken the sign down.</summary>
    Unknown,
    Fight,
    Treasure,
    Stairs,

    /// <summary>The dungeon ends there.</summary>
    Boss,
}
