namespace FiveChairs.Game;

/// <summary>What starts a skill: the first two are chosen in battle, all others start by themselves.</summary>
public enum SkillTriggerType
{
    SelectTarget = 0,
    RandomTarget = 1,
    PassiveAlwaysOn = 2,
    TriggerOnAttack = 3,
    TriggerOnCritical = 4,
    TriggerByCallback = 5,
    TriggerOnDealingDamage = 6,

    /// <summary>After a hit that the owner survived; <see cref="TriggerOnReceivingDamage"/> comes before the loss.</summary>
    TriggerOnDamageReceived = 7,

    TriggerEveryTurn = 8,
    TriggerOnCondition = 9,
    TriggerOnSpendMana = 10,
    TriggerOnOutOfHealth = 11,
    TriggerOnOverSpendOfMana = 12,
    TriggerOnCover = 13,
    TriggerOnBeingAttacked = 14,
    TriggerStartOfBattle = 15,

    /// <summary>While a hit is being counted, before the loss: only to divide or share it. To react, use <see cref="TriggerOnDamageReceived"/>.</summary>
    TriggerOnReceivingDamage = 16,

    TriggerAfterTurn = 17,
    TriggerAfterResistedRoll = 18,
    TriggerOnDeath = 19,
    TriggerOnEveryTurnNotDamaged = 20,
}
