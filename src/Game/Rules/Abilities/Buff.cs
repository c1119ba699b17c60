namespace FiveChairs.Game;

/// <summary>Changes of stats that sit on a character for a while. Its name tells where it comes from: one of a name at a time.</summary>
public sealed partial class Buff : INamed
{
    public string Name { get; set; } = "";

    public Character? Target { get; set; }

    /// <summary>Turns left; only counted when nothing else ends it.</summary>
    [Authored]
    public int Timer { get; set; }

    [Authored]
    public int Damage { get; set; }

    [Authored]
    public int Attack { get; set; }

    [Authored]
    public int Heal { get; set; }

    [Authored]
    public int RecoverMana { get; set; }

    [Authored]
    public int Hp { get; set; }

    [Authored]
    public int Mp { get; set; }

    [Authored("luck")]
    public int Sp { get; set; }

    [Authored]
    public float HpSteal { get; set; }

    [Authored]
    public float MpSteal { get; set; }

    [Authored]
    public int Initiative { get; set; }

    [Authored]
    public int Aggro { get; set; }

    [Authored]
    public int Critical { get; set; }

    [Authored]
    public int DamagePerformAttack { get; set; }

    [Authored]
    public float HpPercentage { get; set; }

    [Authored]
    public float MpPercentage { get; set; }

    [Authored]
    public int ExtraSkillDuration { get; set; }

    [Authored("attackbonusPercentage")]
    public float AttackBonusPercentage { get; set; }

    [Authored("healbonusPercentage")]
    public float HealBonusPercentage { get; set; }

    [Authored]
    public int BurnRollBonus { get; set; }

    [Authored]
    public int BodyRollBonus { get; set; }

    [Authored]
    public int MindRollBonus { get; set; }

    [Authored]
    public int SensesRollBonus { get; set; }

    [Authored]
    public int Body { get; set; }

    [Authored]
    public int Senses { get; set; }

    [Authored]
    public int Mind { get; set; }

    [Authored]
    public int DamageResistance { get; set; }

    [Authored]
    public int BonusToSkillCosts { get; set; }

    [Authored("sound"), Refers("audio")]
    public string AudioEffect { get; set; } = "";

    /// <summary>Shown while it lasts.</summary>
    public ShownEffect? Effect { get; set; }

    [Authored]
    public DeactivateCondition EndsOn { get; set; }

    public Skill? Skill { get; set; }

    public Buff Copy() => (Buff)MemberwiseClone();

    /// <summary>What ends a buff.</summary>
    public enum DeactivateCondition
    {
        /// <summary>Its timer.</summary>
        None = 0,
        WaitForHeal = 1,
        WaitForPhysicalDamage = 2,
        Never = 3,
        WaitForAnyDamage = 4,

        /// <summary>A shield: hits use up its value.</summary>
        DamageDepletesValue = 5,
        NoConditions = 6,
        CasterNextTurn = 7,
    }
}
