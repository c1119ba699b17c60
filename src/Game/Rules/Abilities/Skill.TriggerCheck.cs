/*
 * Finds effects and triggers that don't go together and yields a sentence for each mismatch,
 * changing nothing in the skill. TriggerProblems asks in both directions: first whether each
 * effect works at the skill's trigger, by TriggerOfEffect and OneTimeEffects, then whether the
 * trigger finds an effect that it reads, by EffectsReadAt. The two tables of events overlap, so an
 * effect tied to one event may need an entry in both.
 */
namespace FiveChairs.Game;

// Some events read a few effects only, and some effects are read at one event only.
public sealed partial class Skill
{
    private static readonly Dictionary<SkillsEnum, SkillTriggerType> TriggerOfEffect = new()
    {
        [SkillsEnum.DivideIncomingDamageHpMp] = SkillTriggerType.TriggerOnReceivingDamage,
        [SkillsEnum.DivideDamageParty] = SkillTriggerType.TriggerOnReceivingDamage,
        [SkillsEnum.ShareDamageParty] = SkillTriggerType.TriggerOnReceivingDamage,
        [SkillsEnum.DodgeDamageFromEnemiesWithConditions] = SkillTriggerType.TriggerOnBeingAttacked,
        [SkillsEnum.UseHpAsMp] = SkillTriggerType.TriggerOnOverSpendOfMana,
        [SkillsEnum.UseMpAsHp] = SkillTriggerType.TriggerOnOutOfHealth,
    };

    // What happens once can't be a lasting bonus.
    private static readonly SkillsEnum[] OneTimeEffects =
    [
        SkillsEnum.Attack, SkillsEnum.Damage, SkillsEnum.DamageMP, SkillsEnum.Heal, SkillsEnum.HealPercentage,
        SkillsEnum.ConditionRemove, SkillsEnum.Fear, SkillsEnum.ExtraAction, SkillsEnum.ShufflePositions, SkillsEnum.PullFromBackRow,
    ];

    private IEnumerable<string> TriggerProblems()
    {
        if (Counter)
            yield break; // answers blows, whatever its trigger
        foreach (var child in ChildSkills)
        {
            // Effects missing from the table pass this test at any trigger. UseHpAsMp at
            // TriggerOnAttack is reported here, and once more below unless the skill also has
            // ExtraDamageToFullHP.
            if (TriggerOfEffect.TryGetValue(child.Skill, out var trigger) && trigger != TriggerType)
                yield return $"{child.Skill} does nothing at {TriggerType}; its trigger is {trigger}";
            else if (TriggerType == SkillTriggerType.PassiveAlwaysOn && OneTimeEffects.Contains(child.Skill))
                yield return $"{child.Skill} does nothing at {TriggerType}, which only gives bonuses; choose a trigger that starts the skill";
        }

        // One of the listed effects is enough. Null skips the check, while an empty list always
        // reports: only a counter, which has left above, passes with such a trigger.
        if (EffectsReadAt(TriggerType) is { } read && !read.Any(Gives))
            yield return $"{TriggerType} starts only skills with {(read.Length > 0 ? string.Join(" or ", read) : "counter")}";
    }

    /// <summary>Nothing for events that start any skill.</summary>
    private static SkillsEnum[]? EffectsReadAt(SkillTriggerType trigger) => trigger switch
    {
        SkillTriggerType.TriggerOnAttack => [SkillsEnum.ExtraDamageToFullHP],
        SkillTriggerType.TriggerOnBeingAttacked => [SkillsEnum.DodgeDamageFromEnemiesWithConditions],
        SkillTriggerType.TriggerOnReceivingDamage =>
            [SkillsEnum.DivideIncomingDamageHpMp, SkillsEnum.SummonDivideCasterCurrentHp, SkillsEnum.DivideDamageParty, SkillsEnum.ShareDamageParty],
        SkillTriggerType.TriggerOnDealingDamage or SkillTriggerType.TriggerOnSpendMana => [],
        _ => null,
    };
}
