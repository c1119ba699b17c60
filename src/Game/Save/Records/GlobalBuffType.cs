namespace FiveChairs.Game;

/// <summary>The kinds of party-wide timed buffs. Saved by number: add at the end only.</summary>
public enum GlobalBuffType
{
    Invalid = 0,
    ExtraXp = 1,
    ExtraDamage = 2,
    ExtraCriticalChance = 3,
    ExtraHp = 4,
    FreeTravels = 5,
    DungeonCamping = 6,
    ExtraInitiative = 7,
    MassConsumables = 8,
    SkillCostDown = 9,
    ReplenishConsumable = 10,
    ExtraDamageRange = 11,
    ExtraInvestigate = 12,
    FullHealAfterBattles = 13,
    ExtraXpStackable = 14,
}
