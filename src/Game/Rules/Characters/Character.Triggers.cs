/*
 * Gives the character's skills grouped by what sets them off, one property for each trigger type.
 * Nothing is kept here: each read calls FindSkillsWithTrigger again. PlayCharacterTurn reads some
 * of the lists at fixed points of a turn and TriggerStartOfBattle reads another; both hand them on
 * to be used.
 */
namespace FiveChairs.Game;

public abstract partial class Character
{
    public List<Skill> PassiveAlwaysOn => FindSkillsWithTrigger(SkillTriggerType.PassiveAlwaysOn);

    public List<Skill> PassiveTriggerOnAttack => FindSkillsWithTrigger(SkillTriggerType.TriggerOnAttack);

    /// <summary>
    /// Run before the check for a stun, so these act even in a turn that is then lost.
    /// </summary>
    public List<Skill> PassiveTriggerEveryTurn => FindSkillsWithTrigger(SkillTriggerType.TriggerEveryTurn);

    public List<Skill> PassiveTriggerByCallback => FindSkillsWithTrigger(SkillTriggerType.TriggerByCallback);

    public List<Skill> PassiveTriggerOnCritical => FindSkillsWithTrigger(SkillTriggerType.TriggerOnCritical);

    public List<Skill> PassiveTriggerOnDealingDamage => FindSkillsWithTrigger(SkillTriggerType.TriggerOnDealingDamage);

    public List<Skill> PassiveTriggerOnSpendMana => FindSkillsWithTrigger(SkillTriggerType.TriggerOnSpendMana);

    public List<Skill> PassiveTriggerOnOverSpendOfMana => FindSkillsWithTrigger(SkillTriggerType.TriggerOnOverSpendOfMana);

    /// <summary>
    /// Used only while LastDamageReceived is still 0, and before PassiveTriggerEveryTurn.
    /// </summary>
    public List<Skill> PassiveTriggerOnEveryTurnNotDamaged => FindSkillsWithTrigger(SkillTriggerType.TriggerOnEveryTurnNotDamaged);

    public List<Skill> PassiveTriggerOnCondition => FindSkillsWithTrigger(SkillTriggerType.TriggerOnCondition);

    public List<Skill> PassiveTriggerOnOutOfHealth => FindSkillsWithTrigger(SkillTriggerType.TriggerOnOutOfHealth);

    public List<Skill> SkillsTriggerOnReceivingDamage => FindSkillsWithTrigger(SkillTriggerType.TriggerOnReceivingDamage);

    public List<Skill> SkillsTriggerOnDamageReceived => FindSkillsWithTrigger(SkillTriggerType.TriggerOnDamageReceived);

    public List<Skill> SkillsTriggerOnBeingAttacked => FindSkillsWithTrigger(SkillTriggerType.TriggerOnBeingAttacked);

    /// <summary>
    /// Run after Action while MyTurn is still set; a stunned or dead character doesn't get this
    /// far.
    /// </summary>
    public List<Skill> SkillsTriggerAfterTurn => FindSkillsWithTrigger(SkillTriggerType.TriggerAfterTurn);

    public List<Skill> SkillsTriggerOnDeath => FindSkillsWithTrigger(SkillTriggerType.TriggerOnDeath);

    public List<Skill> SkillsTriggerStartOfBattle => FindSkillsWithTrigger(SkillTriggerType.TriggerStartOfBattle);
}
