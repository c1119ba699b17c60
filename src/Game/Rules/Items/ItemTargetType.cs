namespace FiveChairs.Game;

/// <summary>Whom a consumable affects.</summary>
public enum ItemTargetType
{
    None = 0,
    TargetSelf = 1,
    TargetParty = 2,
    TargetEnemies = 3,
}
