namespace FiveChairs.Game;

/// <summary>What an outcome gives, or takes.</summary>
public enum DungeonRewardType
{
    None,
    Gold,
    XP,
    Item,
    Heal,
    HealEnergy,
    Damage,
    DamageEnergy,
    ShowMap,
    Battle,
    Trap,
    RemoveTraps,
    ExitDungeon,
    Diamond,
}
