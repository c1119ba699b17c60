namespace FiveChairs.Game;

public sealed partial class Skill
{
    public bool IsLastingBuff => Duration > 0 || BuffDeactivateCondition != Buff.DeactivateCondition.None;

    // Most skills just do something: the target needs no buff while they do.
    private bool ChangesStats => ChildSkills.Exists(static child => child.Skill
        is not (SkillsEnum.Attack or SkillsEnum.ExtraAttack or SkillsEnum.Damage or SkillsEnum.DamageMP or SkillsEnum.Range or SkillsEnum.RollBonus
            or SkillsEnum.Heal or SkillsEnum.HealPercentage or SkillsEnum.ManaRecover or SkillsEnum.HpSteal or SkillsEnum.MpSteal
            or SkillsEnum.ConditionDamage or SkillsEnum.ConditionRemove or SkillsEnum.RandomCondition or SkillsEnum.RandomDamagingCondition
            or SkillsEnum.DamageBonusOnConditions or SkillsEnum.DamageToShuffled or SkillsEnum.TriggerChance));

    /// <summary>Puts the skill's stat changes on the target; they last, or hold just while the use works on it.</summary>
    public Buff ApplyBuffs(Character target, bool hasEffect)
    {
        var buff = Buff.Create(this, target);
        if (hasEffect && IsLastingBuff)
            buff.Effect = LatestEffect;
        target.AddBuff(buff, CanStack);
        return buff;
    }
}
