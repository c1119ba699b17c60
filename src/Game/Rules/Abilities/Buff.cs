namespace FiveChairs.Game;

/// <summary>Changes of stats that sit on a character for a while. Its name tells where it comes from: one of a name at a time.</summary>
public sealed partial class Buff : INamed
{
    public string Name { get; set; } = "";

    public Character? target { get; set; }

    /// <summary>Turns left; only counted when nothing else ends it.</summary>
    [Authored]
    public int timer { get; set; }

    [Authored]
    public int damage { get; set; }

    [Authored]
    public int attack { get; set; }

    [Authored]
    public int heal { get; set; }

    [Authored]
    public int recoverMana { get; set; }

    [Authored]
    public int hp { get; set; }

    [Authored]
    public int mp { get; set; }

    [Authored("luck")]
    public int sp { get; set; }

    [Authored]
    public float hpSteal { get; set; }

    [Authored]
    public float mpSteal { get; set; }

    [Authored]
    public int initiative { get; set; }

    [Authored]
    public int aggro { get; set; }

    [Authored]
    public int critical { get; set; }

    [Authored]
    public int damagePerformAttack { get; set; }

    [Authored]
    public float hpPercentage { get; set; }

    [Authored]
    public float mpPercentage { get; set; }

    [Authored]
    public int extraSkillDuration { get; set; }

    [Authored]
    public float attackbonusPercentage { get; set; }

    [Authored]
    public float healbonusPercentage { get; set; }

    [Authored]
    public int burnRollBonus { get; set; }

    [Authored]
    public int bodyRollBonus { get; set; }

    [Authored]
    public int mindRollBonus { get; set; }

    [Authored]
    public int sensesRollBonus { get; set; }

    [Authored]
    public int body { get; set; }

    [Authored]
    public int senses { get; set; }

    [Authored]
    public int mind { get; set; }

    [Authored]
    public int damageResistance { get; set; }

    [Authored]
    public int bonusToSkillCosts { get; set; }

    [Authored("sound"), Refers("sounds")]
    public string audioEffect { get; set; } = "";

    /// <summary>Shown while it lasts.</summary>
    public Effect? effect { get; set; }

    [Authored("endsOn")]
    public DeactivateCondition deactivateCondition { get; set; }

    public Skill? _skill { get; set; }

    public Skill? Skill => _skill;

    public Buff Copy() => (Buff)MemberwiseClone();

    /// <summary>What ends a buff.</summary>
    public enum DeactivateCondition
    {
        /// <summary>Its timer.</summary>
        none = 0,
        waitForHeal = 1,
        waitForPhysicalDamage = 2,
        never = 3,
        waitForAnyDamage = 4,

        /// <summary>A shield: hits use up its value.</summary>
        damageDepletesValue = 5,
        noConditions = 6,
        casterNextTurn = 7,
    }
}
