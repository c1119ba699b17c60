namespace FiveChairs.Game;

public sealed partial class Skill
{
    /// <summary>The daily challenges ask who was healed by this one.</summary>
    private const string RegeneratingSkill = "Regen";

    /// <summary>Ends the work on a target: cures, health and mana.</summary>
    public void ApplyHealingAndStatEffects(Character target)
    {
        if (HealedConditions.Remove(target, out var cured))
            cured.ForEach(target.RemoveCondition);
        if (target.IsDead)
            return;

        // The swap goes by what the bars show now.
        var (hp, mp) = (target.ShownHp, target.ShownMp);
        if (Heal > 0 && hp < target.MaxHP && RuleName == RegeneratingSkill)
            target.HealedFromRegenSkill = true;
        target.Heal(Heal + GetHealPercentage(target));
        target.RecoverMana(RecoverMana);
        if (GetChildSkillValueInt(SkillsEnum.SwapHpMp) < 1 || target.MaxHP == 0 || target.MaxMP == 0)
            return;
        var health = (int)MathF.Round(mp / (float)target.MaxMP * target.MaxHP);
        target.SetHealth(Math.Max(1, health), instant: true);
        target.SetMana((int)MathF.Round(hp / (float)target.MaxHP * target.MaxMP), instant: true);
    }

    /// <summary>Friends get health from it, though they needn't have fallen.</summary>
    public bool HealsOthers => TargetsParty && !Resurrect && (Heal > 0 || HealPercentage > 0 || PrefiredSkill is { HpSteal: > 0 });

    /// <summary>It can't be aimed at this one, reaches nobody from there, or only heals and raises and nobody there needs that.</summary>
    public bool IsWastedOn(Character target)
    {
        if ((target.IsDead && !CanTargetDead) || (ExtraAction && !target.CanTriggerExtraAction))
            return true;
        var reached = TargetsInReach(target).FindAll(member => !IsForOthersThan(member));
        return reached.Count == 0 || (OnlyHeals && !reached.Exists(Helps));
    }

    /// <summary>It only heals, and at the moment nobody needs that.</summary>
    public bool HelpsNobody => OnlyHeals && (TargetsSelf ? IsWastedOn(User) : Party.Current.Players.Values.All(IsWastedOn));

    /// <summary>It is for others, and nobody else is left standing.</summary>
    public bool LacksFriends => TargetType == SkillTargetType.TargetOthers && !CanTargetDead && Party.Current.GetAlivePlayers().TrueForAll(IsForOthersThan);

    private bool OnlyHeals => !TargetsEnemies && !PerformAttack && !HasSummon && !IsLastingBuff && Condition is null
        && CallbackSkills.Count == 0 && PrefiredSkill is null && PassiveCallBackSkill is null && ChildSkills.Count > 0
        && ChildSkills.TrueForAll(static child => child.Skill
            is SkillsEnum.Heal or SkillsEnum.HealPercentage or SkillsEnum.ManaRecover or SkillsEnum.ConditionRemove or SkillsEnum.Range or SkillsEnum.ManaCost);

    // The price in health or mana is paid first, so its caster may need some by then.
    private bool Helps(Character member) => member.IsDead ? Resurrect
        : (((Heal > 0 || HealPercentage > 0) && (member.GainsFromHealing || (member == Caster && member.HealthCostOf(ManaCost) > 0)))
            || (RecoverMana > 0 && (member.GainsFromMana || (member == Caster && ManaCost > 0)))
            || (GetChildSkillValueInt(SkillsEnum.ConditionRemove) > 0 && member.HasAilment));

    public void ApplyResurrection(Character target)
    {
        if (!Resurrect || !target.IsDead || Character.TerrainKeepsTheDead())
            return;
        MediaLibrary.PlayAudio("resurrect");
        target.IsDead = false;
        target.HpTarget = 1;
        target.HasDeathMark = true;
        BattleEvents.Current.Raised.Tell(listener => listener(target));
    }
}
