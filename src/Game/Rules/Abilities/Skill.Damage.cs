namespace FiveChairs.Game;

public sealed partial class Skill
{
    private const float SuperEffectiveAttack = 0.5f;

    /// <summary>Before each hit of its weapon attacks; a scripted effect may ask for time to strike.</summary>
    public event Action? DamageDealt;

    /// <summary>Whether its damage got past the saving throw.</summary>
    public event Action<bool>? DamageThroughSavingThrow;

    /// <summary>Who gets what it steals.</summary>
    public Character BuffTarget => SecondaryTarget ?? User;

    /// <summary>Its attacks with the caster's weapon.</summary>
    /// <param name="dodge">The skill with which the target escapes them.</param>
    public IEnumerator<Wait> AttackTarget(Character target, bool effectPlayed, Skill? dodge)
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

            var weakSpot = 0f;
            if (IsSuperEffectiveAgainst(target))
            {
                weakSpot = WeakSpotOfAttack;
                MonsterManual.Current?.LearnWeakness(target, RuleName);
                yield return Run(ShowSuperEffective(target));
            }

            if (!user.IsActiveInScene)
                yield break; // somebody has left the game since
            var (effect, sound) = (effectPlayed ? "" : EffectName, ActivatedViaCallback ? "" : AudioEffect);
            yield return user.Run(user.AttackTarget(target, AttackBonus, CriticalBonus, effect, sound, false, weakSpot, dodge));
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
            if (!IsShownForAllAtOnce)
                MediaLibrary.PlayAudio(AudioEffect);
        }

        var blow = Blow.OfSkill(this, user, target, damage);
        var drain = Blow.Of(manaDamage, target, this, isPiercing: true);
        if (IsSuperEffectiveAgainst(target))
        {
            MonsterManual.Current?.LearnWeakness(target, RuleName);
            yield return Run(ShowSuperEffective(target));
            blow.HitWeakSpot(user);
            drain.HitWeakSpot(user);
        }

        DamageTarget(target, blow, damageMP: false);
        if (blow.IsCritical)
            ShowFloater(target, "Battle_Floater_Critical", Colour.White);
        DamageTarget(target, drain, damageMP: true);
    }

    private void DamageTarget(Character target, Blow blow, bool damageMP)
    {
        if (blow.Damage == 0)
            return;
        var basis = blow.Damage; // what is stolen is measured by
        blow.AddMagic(this, User);
        if (damageMP)
        {
            if (!target.IsDead)
                target.DamageMP(blow.Damage);
            StealMp(basis);
        }
        else
        {
            User.DamageTarget(target, blow);
            StealHp(basis);
        }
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

    /// <summary>What its weapon attacks gain from that.</summary>
    private float WeakSpotOfAttack => SuperEffectiveAttack + User.SuperEffectiveBonus;

    private static bool FindsEveryWeakness => BattleManager.Instance?.ActiveCharacter is { SuperVulnerability: true };

    /// <summary>And the party can know it.</summary>
    private bool IsKnownSuperEffectiveAgainst(Character? target) => target is not null && IsSuperEffectiveAgainst(target)
        && (FindsEveryWeakness || MonsterManual.Current?.KnowsWeakness(target, RuleName) == true);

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
