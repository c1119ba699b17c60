namespace FiveChairs.Game;

public sealed partial class Skill
{
    private const float SuperEffectiveAttack = 0.5f;
    private const float SuperEffectiveDamage = 1.5f;

    /// <summary>Before each hit of its weapon attacks; a scripted effect may ask for time to strike.</summary>
    public event Action? DamageDealt;

    /// <summary>Whether its damage got past the saving throw.</summary>
    public event Action<bool>? DamageThroughSavingThrow;

    /// <summary>Who gets what it steals.</summary>
    public Character BuffTarget => SecondaryTarget ?? User;

    /// <summary>Its attacks with the caster's weapon.</summary>
    public IEnumerator<Wait> AttackTarget(Character target, bool effectPlayed)
    {
        if (!PerformAttack || !AllowPassiveAttacks)
            yield break;
        var user = User;
        for (var left = ExtraAttack; left >= 0 && target.HpTarget > 0; left--)
        {
            // A counter-attack may have felled it, or the battle was left.
            if (!user.IsActiveInScene || (user.HpTarget == 0 && TriggerType != SkillTriggerType.TriggerOnDeath))
                yield break;
            if (AttackBonus <= -1)
                Log.Error($"{Name} attack bonus <= -1 must be an error!");
            if (DamageDealt is not null)
            {
                DamageDealt();
                yield return Pause(CallbackDamageDelay);
            }

            var factor = AttackBonus;
            if (IsSuperEffectiveAgainst(target))
            {
                factor += SuperEffectiveAttack + user.SuperEffectiveBonus;
                MonsterManual.Current?.LearnWeakness(target, RuleName);
                yield return Run(ShowSuperEffective(target));
            }

            yield return user.Run(user.AttackTarget(target, factor, CriticalBonus, effectPlayed ? "" : EffectName, ActivatedViaCallback ? "" : AudioEffect, false));
            effectPlayed |= PlayEffectOnlyOnce;
            yield return Pause(TimeBetweenAttack);
        }
    }

    /// <summary>What it takes from the target by itself, without a weapon.</summary>
    /// <param name="dodge">The skill with which the target escapes it.</param>
    public IEnumerator<Wait> DealDamage(Character target, Skill? dodge)
    {
        var (damage, manaDamage) = (Damage, DamageMP);
        if (damage == 0 && manaDamage == 0)
            yield break;
        var user = User;
        if (dodge is not null)
        {
            yield return target.Run(target.Sidestep(dodge));
            damage = manaDamage = 0;
        }

        if (AttributeRollDamage)
        {
            var resisted = false;
            yield return Run(DoSavingThrow(target, result => resisted = result, RollBonus));
            DamageThroughSavingThrow?.Invoke(!resisted);
            if (resisted)
                yield break;
            yield return Run(PlayEffectAt(target, true));
        }

        var isCritical = damage > 0 && user.IsCritical(0); // never for the weak
        if (user.HasCondition(Condition.ConditionType.Weakness))
            damage /= 2;
        else if (isCritical)
            damage *= 2;
        if (IsSuperEffectiveAgainst(target))
        {
            MonsterManual.Current?.LearnWeakness(target, RuleName);
            yield return Run(ShowSuperEffective(target));
            (damage, manaDamage) = (WhenSuperEffective(damage), WhenSuperEffective(manaDamage));
        }

        DamageTarget(user, target, damage, false);
        if (isCritical)
            ShowFloater(target, "Battle_Floater_Critical", Colour.White);
        DamageTarget(user, target, manaDamage, true);
    }

    public void DamageTarget(Character caster, Character target, int damage, bool damageMP)
    {
        if (damage == 0 || target.IsDead)
            return;
        var amount = WithBonuses(damage, caster, target);
        if (damageMP)
        {
            target.DamageMP((int)amount);
            StealMp(damage);
        }
        else
        {
            caster.DamageTarget(target, (int)amount, "", this);
            StealHp(damage);
        }
    }

    /// <param name="target">Nobody in particular when null.</param>
    private float WithBonuses(float damage, Character caster, Character? target)
    {
        if (target is { HasAilment: true } && GetChildSkillValue(SkillsEnum.DamageBonusOnConditions, false, true) is > 0 and var factor)
            damage *= factor;
        return IsSpell ? (damage + caster.SpellDamageBonus) * (1 + caster.SpellDamageBonusPercentage) : damage;
    }

    public void StealHp(int damage)
    {
        if (HpSteal is > 0 and var share && BuffTarget is { IsDead: false } thief)
            thief.Heal((int)(share * damage));
    }

    public void StealMp(int damage)
    {
        if (MpSteal is > 0 and var share && BuffTarget is { IsDead: false } thief)
            thief.RecoverMana((int)(share * damage));
    }

    /// <summary>Hands on the damage that its caster shared.</summary>
    public void DealPureDamage(Character target)
    {
        if (ReflectDamage is var damage and not 0)
            User.PureDamageTarget(target, damage, "", this);
    }

    /// <summary>The target suffers more than usual from this skill.</summary>
    private bool IsSuperEffectiveAgainst(Character target) => target is MonsterCharacter monster
        && (monster.Vulnerabilities.Exists(weakness => weakness.RuleName == RuleName) || FindsEveryWeakness);

    private static bool FindsEveryWeakness => BattleManager.Instance?.ActiveCharacter is { SuperVulnerability: true };

    /// <summary>And the party can know it.</summary>
    private bool IsKnownSuperEffectiveAgainst(Character? target) => target is not null && IsSuperEffectiveAgainst(target)
        && (FindsEveryWeakness || MonsterManual.Current?.KnowsWeakness(target, RuleName) == true);

    private int WhenSuperEffective(int damage) => (int)MathF.Round(damage * (SuperEffectiveDamage + User.SuperEffectiveBonus));

    private static IEnumerator<Wait> ShowSuperEffective(Character target)
    {
        ShowFloater(target, "Battle_Floater_SuperEffective", Colour.White, tweenColour: true);
        yield return Pause(DelayManager.Instance.CharacterCriticalEffectDelay);
    }

    private static void ShowFloater(Character target, string key, Colour colour, bool tweenColour = false)
    {
        if (ICombatLabels.Current is not null)
            target.ShowFloater(Texts.Current.Get(key), 0, colour, false, tweenColour);
    }
}
