/*
 * Sorts attribute types by which value field counts, by whether they help the party as a whole,
 * and by icon. Value, ValueAsFloat, IsNegative, NameAlone and Merge go by GetValueType, and so
 * does ItemStats when it decides which JSON value to accept, so moving a type to another group
 * changes how content must write it. A type that no group lists counts as Int: a new share or flag
 * has to be added to its group, or 0.25 would be refused as no whole number. ExtraGold is listed
 * as Float, so a FloatValue of 0.1 is shown as +10.
 */
using static FiveChairs.Game.ItemAttributeType;

namespace FiveChairs.Game;

public sealed partial class ItemAttribute
{
    /// <summary>Which of its values counts.</summary>
    public static ValueType GetValueType(ItemAttributeType type) => type switch
    {
        ExtraXP or ExtraGold or ExtraHpPercentage or ExtraMpPercentage or HpSteal or ExtraPotionEffect
            or LessBlacksmithCost or LessResurrectCost or DamageRange or TravelCost or GroupGoldBonus
            or GroupXPBonus or IncreaseSellingPrice or ReplenishConsumable or SuperEffectiveBonus
            or BattleGoldXpBonusOnFirstRound or AttackBonusToCondition or AttackBonusToDragon
            or StartOfBattleConfusionBoth or DoubleBestiaryBonusDamage or DamagePercentage or DRPercentage
            or ConditionSoak or DamageRedirect or DamageNullify or CriticalPercentage or InitiativePercentage
            or SpellDamageBonusPercentage or ThreatPercentage or UseMpForBasicAttackDamagePercentage
            or ReduceConditionValues or ThrowSnowball
            => ValueType.Float,
        ImmuneToBurn or ImmuneToConfusion or ImmuneToPoison or ImmuneToRage or ImmuneToStun or ImmuneToWeakness
            or ImmuneToWound or AlwaysFullDamage or CanAttackBackRow or DoubleHp or DoubleMp or RandomHealth
            or RandomMana or ArmorPiercing or CharmsAsItemDrops or ImmuneToDelevel or ImmuneToFreeze
            or ImmuneToNerf or Nerf or AlwaysRollMax or SuperVulnerability or LifeSaver
            or PreventEnvironmentEffects or DungeonCamping or FearAll or Reroll or Mark or ImmuneToExhaust
            or ImmuneToToothache or ImmuneToTaunt
            => ValueType.Bool,
        GrantTimedBuff or TauntEnemyType or AddsTerrainEffect
            => ValueType.String,
        _ => ValueType.Int,
    };

    /// <summary>Some things help the party as a whole, and only once.</summary>
    public static bool TypeAffectsGroupAsWhole(ItemAttributeType type) =>
        type is IncreasedSecretEncounterChance
            or BonusToTravelRoll
            or ExtraEnemyCount
            or BetterItemDropBonus
            or SuddenDeathLessCondition
            or IncreaseSellingPrice
            or AdjancentEnemiesToAllEnemies
            or EnemyResistDamage
            or StartOfBattleConfusionBoth
            or CharmsAsItemDrops;

    /// <summary>Its sign on character sheets.</summary>
    public static string GetSprite(ItemAttributeType type) => type switch
    {
        CauseCondition => "get_passive_condition",
        ResistDamage or DRPercentage => "stat_armor",
        TauntEnemyType => "stat_threat",
        _ => $"stat_{Sign(type)}",
    };

    /// <summary>Its sign within a text.</summary>
    public static string GetFontSprite(ItemAttributeType type) => $"[icon_{Sign(type)}]";

    /// <summary>
    /// Shared by GetSprite and GetFontSprite, which put their own prefix before it. GetSprite
    /// answers for ResistDamage, DRPercentage, CauseCondition and TauntEnemyType before it asks
    /// here, so ResistDamage is "stat_armor" on a sheet but "[icon_damageresistance]" in a text. A
    /// type without an arm of its own gets "special", so a new type still yields a name.
    /// </summary>
    private static string Sign(ItemAttributeType type) => type switch
    {
        Heal or ExtraHP or ExtraHpPercentage or DealDamage => "health",
        RecoverMana or ExtraMp or ExtraMpPercentage => "energy",
        Threat or ThreatPercentage => "threat",
        Critical or CriticalPercentage => "critical",
        Damage or DamagePercentage => "damage",
        ResistDamage or DRPercentage => "damageresistance",
        Initiative or InitiativePercentage => "initiative",
        Body => "body",
        Mind => "mind",
        Senses => "senses",
        _ => "special",
    };
}
