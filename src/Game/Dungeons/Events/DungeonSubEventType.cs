namespace FiveChairs.Game;

/// <summary>What an outcome leads to.</summary>
public enum DungeonSubEventType
{
    Entrance,

    /// <summary>The daily dungeon's reward.</summary>
    EndRoom,
    Chat,

    /// <summary>The reward that its text names, if any.</summary>
    DungeonEvent,
    Battle,
    Trap,
    Treasure,
}
