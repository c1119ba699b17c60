namespace FiveChairs.Game;

/// <summary>What happens in one step of a secret encounter.</summary>
public enum SecretEncounterType
{
    Dialog,
    Battle,
    Treasure,
    AttributeRoll,

    /// <summary>Only one answer is right.</summary>
    Riddle,
    Dungeon,

    /// <summary>Every answer goes on, and one of them pays.</summary>
    Options,
}
