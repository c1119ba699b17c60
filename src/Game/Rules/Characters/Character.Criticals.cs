/*
 * Carries out what follows a critical hit. FollowCritical heals the attacker, then inflicts
 * conditions in a fixed order: from trinkets, for a player from a weapon or else the unarmed one,
 * and last from the character's own list. They go through ApplyCriticalToTarget, which passes over
 * the dead and credits a kill. ApplyOnCriticalSkills is a separate path for follow-up skills and
 * needs Target set beforehand.
 */
namespace FiveChairs.Game;

public abstract partial class Character
{
    /// <summary>Every condition that this weapon's critical hits inflict comes at once.</summary>
    private const string InflictsAll = "Nerfbat";

    public IEnumerator<Wait> ApplyWeaponCriticalEffects(Item weapon, Character victim)
    {
        // The one weapon gets its whole list, without the check for learnt skills; others get one
        // random condition, or none if nothing qualifies.
        var inflicted = weapon.ItemId == InflictsAll
            ? [.. weapon.CriticalConditions]
            : GetRandomCriticalCondition(weapon.CriticalConditions) is { } one ? new List<Condition> { one } : [];
        foreach (var condition in inflicted)
        {
            yield return Wait.Seconds(DelayManager.Instance.CharacterConditionDelay);
            ApplyCriticalToTarget(victim, condition, weapon.CriticalLevel);
        }
    }

    /// <summary>Skills that follow a critical hit.</summary>
    public IEnumerator<Wait> ApplyOnCriticalSkills(bool basicAttack)
    {
        foreach (var skill in PassiveTriggerOnCritical)
        {
            if (!CanUseSkill(skill))
                continue;
            // Looked at anew for each skill, because the one before may have killed the target.
            if (Target is null or { IsDead: true } || (skill.ExcludeSkillCritical && !basicAttack))
                yield break;
            yield return Wait.Seconds(DelayManager.Instance.CharacterCounterDelay);
            if (IsPlayer)
                SpendMana(skill.ManaCost);
            // Keeps a caster that is already set, unlike CounterWith, which overwrites it.
            skill.Caster ??= this;
            yield return Wait.For(skill.ActivatedViaCallback ? UseCallbackSkill(InvokerOf(skill), skill, Target) : skill.UseSkill());
        }
    }

    public void ApplyCriticalToTarget(Character victim, Condition cond, int level)
    {
        if (victim.IsDead)
            return;
        victim.Catch(cond, level);
        Condition.CreateByTerrain(victim);
        // A condition can kill at once: AddCondition calls DieSuddenly when there are too many
        // ailments. The victim was alive at the top, so a death seen here belongs to this
        // character.
        if (victim.IsDead)
            StatsCenter.KillerCharacter(this);
    }

    /// <summary>One of the list; those of skills only when the skill is learnt.</summary>
    public static Condition? GetRandomCriticalCondition(List<Condition> conditionList) => conditionList.Count == 0
        ? null
        : conditionList.FindRandomItem(static condition => condition.Skill is null or { LearntLevel: > 0 });

    protected Skill? InvokerOf(Skill callback) => AllSkills.Find(skill => skill.CallbackSkills.Contains(callback));

    private IEnumerator<Wait> FollowCritical(Character victim)
    {
        var delays = DelayManager.Instance;
        // Before the check for death, so a killing hit heals as well.
        Heal(HealHpOnCritical);
        victim.ShowFloaterText("Battle_Floater_Critical");
        victim.CreateEffect("critical", caster: this);
        yield return Wait.Seconds(delays.CharacterCriticalEffectDelay);
        if (victim.IsDead)
            yield break;

        foreach (var trinket in Trinkets)
        {
            foreach (var condition in trinket?.CriticalConditions ?? [])
            {
                yield return Wait.Seconds(delays.CharacterConditionDelay);
                ApplyCriticalToTarget(victim, condition, trinket!.CriticalLevel); // it has conditions, so it is there
            }
        }

        if (IsPlayer)
        {
            // One random weapon among those with critical conditions. The unarmed condition is
            // tried whenever none is found, even if weapons are held.
            if (Equipment.Weapons.FindRandomItem(static weapon => weapon is { CriticalConditions.Count: > 0 }) is { } weapon)
            {
                yield return Wait.For(ApplyWeaponCriticalEffects(weapon, victim));
            }
            else if (ConditionUnarmed is not null)
            {
                yield return Wait.Seconds(delays.CharacterConditionDelay);
                ApplyCriticalToTarget(victim, ConditionUnarmed, 1);
            }
        }

        if (GetRandomCriticalCondition(CriticalConditions) is { } own)
        {
            yield return Wait.Seconds(delays.CharacterConditionDelay);
            // Level 1 keeps a fixed damage as it is: AddCondition can multiply base damage by
            // level, so 12 stays 12, where level 3 would make it 36.
            ApplyCriticalToTarget(victim, CriticalConditionDamages.TryGetValue(own, out var damage) ? WithDamage(own, damage) : own, 1);
        }
    }

    // A monster's damage has its level counted in already.
    private static Condition WithDamage(Condition template, int damage)
    {
        // Works on a copy, so that the template in CriticalConditions keeps its own damage and
        // skill for the next hit.
        var exact = template.Copy();
        exact.BaseDamage = damage;
        exact.Skill = null;
        return exact;
    }
}
