namespace FiveChairs.Game;

public abstract partial class Character
{
    /// <summary>What the buffs and conditions of this turn add up to.</summary>
    public int acuDamage { get; set; }

    public int acuHeal { get; set; }

    public int acuRecoverMana { get; set; }

    private bool IsOutOfPlay => isDead || _hpTarget == 0;

    /// <summary>One turn, as the battle runs it.</summary>
    public IEnumerator<Wait> PlayCharacterTurn()
    {
        if (IsOutOfPlay)
            yield break;
        HUD.Instance?.PlayInitiative(position, isPlayer);
        _conditionsAtStartOfTurn = [.. conditions];
        if (LastDamageReceived == 0)
            yield return Wait.For(UseSkillsCoroutine(PassiveTriggerOnEveryTurnNotDamaged));
        LastDamageReceived = 0;
        yield return Wait.For(UseSkillsCoroutine(PassiveTriggerEveryTurn));

        if (HasCondition(Condition.ConditionType.Stun))
        {
            yield return Wait.For(UpdateCharacter(playerRollSuccess: false, doOnlyDamage: true));
            RemoveCondition(Condition.ConditionType.Stun);
            HUD.Instance?.HideInitiative(position, isPlayer);
            yield break;
        }

        _conditionsAtStartOfTurn = [.. conditions];
        yield return Wait.For(UpdateCharacter(playerRollSuccess: false, doOnlyDamage: false));
        EndBuffsUntilMyTurn();
        if (!IsOutOfPlay)
        {
            myTurn = true;
            yield return Wait.For(Action());
            yield return Wait.For(UseSkillsCoroutine(SkillsTriggerAfterTurn));
            myTurn = false;
        }

        HUD.Instance?.HideInitiative(position, isPlayer);
    }

    /// <summary>What it does in its turn.</summary>
    public virtual IEnumerator<Wait> Action()
    {
        yield break;
    }

    /// <summary>Buffs, conditions and equipment act, once a turn.</summary>
    public IEnumerator<Wait> UpdateCharacter(bool playerRollSuccess, bool doOnlyDamage)
    {
        acuDamage = acuHeal = acuRecoverMana = 0;
        foreach (var buff in buffs.ToList())
            buff.UpdateBuff();
        foreach (var condition in conditions.ToList())
        {
            if (IsOutOfPlay)
                yield break;
            yield return Wait.For(condition.UpdateCondition(playerRollSuccess, ConditionDamages, doOnlyDamage, Marked));
        }

        if (IsOutOfPlay)
            yield break;
        if (isPlayer)
        {
            foreach (var item in EquippedItemsFilttered)
                item.UseItem(this, this, showFX: false);
        }

        if (acuHeal != 0)
        {
            Heal(acuHeal);
            yield return Wait.Seconds(DelayManager.Instance.CharacterPassiveModifiersDelay);
        }

        if (acuRecoverMana != 0)
        {
            RecoverMana(acuRecoverMana);
            yield return Wait.Seconds(DelayManager.Instance.CharacterPassiveModifiersDelay);
        }

        if (acuDamage != 0)
        {
            ApplyDamage(acuDamage, "", false, false, null, null);
            yield return Wait.Seconds(DelayManager.Instance.CharacterPassiveModifiersDelay);
        }
    }

    public void TriggerStartOfBattle() => UseSkills(SkillsTriggerStartOfBattle);

    /// <summary>Uses skills that started by themselves, one after the other.</summary>
    public IEnumerator<Wait> UseSkillsCoroutine(List<Skill> skillList)
    {
        foreach (var skill in skillList)
        {
            if (!skill.counter)
                yield return Wait.For(UseTriggered(skill));
        }
    }

    /// <summary>Lasts as long as the reactions to a hit take to be seen.</summary>
    public IEnumerator<Wait> WaitDamageTriggerEffects()
    {
        foreach (var skill in skills)
        {
            if (ReactsToDamage(skill) && skill.IsAllowedToTrigger() && skill.timeBeforeDamage > 0)
                yield return Wait.Seconds(skill.timeBeforeDamage);
            foreach (var callback in skill.callbackSkills)
            {
                if (!ReactsToDamage(callback) || !skill.IsAllowedToTrigger())
                    continue;
                if (callback.timeBeforeDamage > 0)
                    yield return Wait.Seconds(callback.timeBeforeDamage);
                if (callback.TriggerType == SkillTriggerType.TriggerOnDamageReceived)
                    yield return Wait.Seconds(1);
            }
        }
    }

    /// <summary>Uses a skill that acts for another one, at that one's level.</summary>
    public IEnumerator<Wait> UseCallbackSkill(Skill? invoker, Skill callback, Character? aimedAt)
    {
        target = callback.TargetsSelf ? this : aimedAt;
        var skill = callback.Copy();
        skill.caster = this;
        skill.level = invoker?.level ?? 1;
        if (invoker?.childskills.Find(static child => child.skill == SkillsEnum.ReflectDamage) is { } reflects)
            HitBack(skill, invoker.PerLevel(reflects) * LastDamageReceived);
        return skill.UseSkill();
    }

    /// <summary>Ends what lasts until this one's next turn, one buff on each character.</summary>
    protected void EndBuffsUntilMyTurn()
    {
        foreach (var character in GameManager.Instance.GetAllCharacters())
        {
            character.buffs.Find(buff => buff.deactivateCondition == Buff.DeactivateCondition.casterNextTurn && buff.Skill?.caster == this)?.Deactivate();
        }
    }

    protected virtual IEnumerator<Wait> UseTriggered(Skill skill)
    {
        skill.caster = this;
        target = skill.TargetType == SkillTargetType.TargetEnemies ? GameManager.Instance.GetAlivePlayers().GetRandomItem() : this;
        if (target is not null) // nobody left to aim at
            yield return Wait.For(skill.IsPassive ? skill.PassiveAction(target) : skill.UseSkill());
        target = null;
    }

    private static bool ReactsToDamage(Skill skill) =>
        skill.TriggerType is SkillTriggerType.TriggerOnDamageReceived or SkillTriggerType.TriggerOnReceivingDamage;

    // The values belong to the template: the copy gets some of its own.
    private static void HitBack(Skill skill, float damage) =>
        skill.childskills = [.. skill.childskills.Select(child => child.skill != SkillsEnum.Damage
            ? child
            : new Skill.ChildSkill { skill = child.skill, skillLevelValues = [.. child.skillLevelValues.Select(_ => damage)] })];
}
