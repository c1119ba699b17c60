namespace FiveChairs.Game;

/// <summary>What a room event asks of the party. Rooms play their events in this order, and saves hold the numbers.</summary>
public enum DungeonEventType
{
    Trap,
    Battle,
    Option,
    Roll,
    RandomRoll,
    Treasure,
    None,
    MultilineOption,
    ChangeFloor,
}
