/*
 * Checks a skill's content for settings that contradict each other or lack a partner, and
 * describes each problem in a sentence instead of throwing. Problems is an iterator: the checks
 * run only while the caller enumerates it, and one finding doesn't stop the next. It looks at this
 * skill's own settings first, then at its triggers, and last at the skills chained to it, which it
 * gets through the given lookup.
 */
namespace FiveChairs.Game;

public sealed partial class Skill
{
    /// <summary>What content must not ask of a skill; all that is found.</summary>
    /// <param name="find">Finds another skill of the content.</param>
    public IEnumerable<string> Problems(Func<string, Skill?> find)
    {
        if (IsLastingBuff && (PerformAttack || ConditionName.Length > 0 || Gives(SkillsEnum.HealPercentage) || Gives(SkillsEnum.ExtraAction)))
            yield return "it lasts (Duration, buffDeactivateCondition), so it can't attack, heal a share or inflict a condition; chain a second skill";
        if (PerformAttack && !Gives(SkillsEnum.Attack))
            yield return "performAttack without the effect Attack does no damage; 1 is a normal hit";
        // The damage of an ailment is its base times the skill's ConditionDamage, so without that
        // effect nothing is left to hurt.
        if (Condition.IsDamagingType(ConditionType(ConditionName)) && !Gives(SkillsEnum.ConditionDamage))
            yield return $"\"{ConditionName}\" does no damage without the effect ConditionDamage";
        if (AttributeRollDamage && AttributeRoll == AttributeRollType.None)
            yield return "attributeRollDamage needs an attributeRoll";
        if (TargetRandomEnemy && !Gives(SkillsEnum.Range))
            yield return "targetRandomEnemy needs the effect Range: the number of targets";
        if (Gives(SkillsEnum.ExtraAction) && TargetType != SkillTargetType.TargetOthers)
            yield return "ExtraAction needs the target TargetOthers: nobody can act within their own action";
        // The pattern wants exactly one effect: none at all, or Aggro beside another, is reported
        // as well.
        if (BuffDeactivateCondition == Buff.DeactivateCondition.DamageDepletesValue && ChildSkills is not [{ Skill: SkillsEnum.Aggro }])
            yield return "a shield that wears out (damageDepletesValue) has Aggro as its only effect";
        foreach (var child in ChildSkills)
        {
            // Looks at the first level only. The value is a share: 0.25 and 1 pass, 25 is
            // reported, and so is an empty list, which counts as 0.
            if (child is { Skill: SkillsEnum.TriggerChance } && child.SkillLevelValues.FirstOrDefault() is <= 0 or > 1)
                yield return $"TriggerChance begins with {child.SkillLevelValues.FirstOrDefault()}, must be above 0 and at most 1";
        }

        foreach (var problem in TriggerProblems())
            yield return problem;
        foreach (var name in (IEnumerable<string>)[.. CallbackSkillNames, PrefiredSkillName])
        {
            // A name that the lookup doesn't find is passed over here.
            if (find(name) is { ActivatedViaCallback: false })
                yield return $"\"{name}\" is chained, so it needs activatedViaCallback";
        }
    }

    /// <summary>
    /// A name that is no condition type becomes None, which does no damage, so the check for
    /// ConditionDamage stays silent about it.
    /// </summary>
    private static Condition.ConditionType ConditionType(string name) => Enum.TryParse<Condition.ConditionType>(name, out var type) ? type : default;

    /// <summary>
    /// Asks only whether the effect is listed, whatever its values are.
    /// </summary>
    private bool Gives(SkillsEnum kind) => ChildSkills.Exists(child => child.Skill == kind);
}
