namespace FiveChairs.Game;

public abstract partial class Character
{
    // Added to a throw against a stun: for each turn in a row that was just lost to one, and for each that a boss has lost in the fight.
    private const int Wariness = 8;
    private const int BossWariness = 20;
    private const int BossMemory = 12;

    private (int InRow, int InFight) _turnsLost; // to stuns

    /// <summary>
    /// Whoever has just missed a turn sees the next stun coming, else the last one standing would never play again; a boss remembers it
    /// until the end of the fight, else things thrown at him would keep him from playing.
    /// </summary>
    public int WarinessOf(Condition.ConditionType ailment) => ailment != Condition.ConditionType.Stun ? 0
        : BattleManager.IsBoss(this) ? Math.Max(_turnsLost.InRow * BossWariness, _turnsLost.InFight * BossMemory)
        : _turnsLost.InRow * Wariness;

    /// <summary>What the buffs and conditions of this turn add up to.</summary>
    public int AccumulatedDamage { get; set; }

    public int AccumulatedHeal { get; set; }

    public int AccumulatedRecoverMana { get; set; }

    private bool IsOutOfPlay => IsDead || _hpTarget == 0;

    /// <summary>One turn, as the battle runs it.</summary>
    public IEnumerator<Wait> PlayCharacterTurn()
    {
        if (IsOutOfPlay)
            yield break;
        BattleEvents.Current.TurnStarted.Tell(listener => listener(this));
        _conditionsAtStartOfTurn = [.. Conditions];
        if (LastDamageReceived == 0)
            yield return Wait.For(UseSkillsCoroutine(PassiveTriggerOnEveryTurnNotDamaged));
        LastDamageReceived = 0;
        yield return Wait.For(UseSkillsCoroutine(PassiveTriggerEveryTurn));

        if (HasCondition(Condition.ConditionType.Stun))
        {
            ShowFloaterText($"Condition_{Condition.ConditionType.Stun}_Name");
            yield return Wait.Seconds(DelayManager.Instance.LostTurnDelay);
            yield return Wait.For(UpdateCharacter(playerRollSuccess: false, doOnlyDamage: true));
            RemoveCondition(Condition.ConditionType.Stun);
            _turnsLost = (_turnsLost.InRow + 1, _turnsLost.InFight + 1);
            BattleEvents.Current.TurnEnded.Tell(listener => listener(this));
            yield break;
        }

        _conditionsAtStartOfTurn = [.. Conditions];
        yield return Wait.For(UpdateCharacter(playerRollSuccess: false, doOnlyDamage: false));
        EndBuffsUntilMyTurn();
        if (!IsOutOfPlay)
        {
            MyTurn = true;
            _turnsLost.InRow = 0;
            yield return Wait.For(Action());
            yield return Wait.For(UseSkillsCoroutine(SkillsTriggerAfterTurn));
            MyTurn = false;
        }

        BattleEvents.Current.TurnEnded.Tell(listener => listener(this));
    }

    /// <summary>What it does in its turn.</summary>
    public virtual IEnumerator<Wait> Action()
    {
        yield break;
    }

    /// <summary>Buffs, conditions and equipment act, once a turn.</summary>
    public IEnumerator<Wait> UpdateCharacter(bool playerRollSuccess, bool doOnlyDamage)
    {
        AccumulatedDamage = AccumulatedHeal = AccumulatedRecoverMana = 0;
        foreach (var buff in Buffs.ToList())
            buff.UpdateBuff();
        foreach (var condition in Conditions.ToList())
        {
            if (IsOutOfPlay)
                yield break;
            yield return Wait.For(condition.UpdateCondition(playerRollSuccess, ConditionDamages, doOnlyDamage, Marked));
        }

        if (IsOutOfPlay)
            yield break;
        if (IsPlayer)
        {
            foreach (var item in EquippedItemsFiltered)
                item.UseItem(this, this, showFX: false);
        }

        if (AccumulatedHeal != 0)
        {
            Heal(AccumulatedHeal);
            yield return Wait.Seconds(DelayManager.Instance.CharacterPassiveModifiersDelay);
        }

        if (AccumulatedRecoverMana != 0)
        {
            RecoverMana(AccumulatedRecoverMana);
            yield return Wait.Seconds(DelayManager.Instance.CharacterPassiveModifiersDelay);
        }

        if (AccumulatedDamage != 0)
        {
            ApplyDamage(AccumulatedDamage);
            yield return Wait.Seconds(DelayManager.Instance.CharacterPassiveModifiersDelay);
        }
    }

    public void TriggerStartOfBattle()
    {
        (LatestBlow, _turnsLost) = (null, default);
        UseSkills(SkillsTriggerStartOfBattle);
    }

    /// <summary>Uses skills that started by themselves, one after the other.</summary>
    public IEnumerator<Wait> UseSkillsCoroutine(List<Skill> skillList)
    {
        foreach (var skill in skillList)
        {
            if (!skill.Counter)
                yield return Wait.For(UseTriggered(skill));
        }
    }

    /// <summary>Lasts as long as the reactions to a hit take to be seen.</summary>
    public IEnumerator<Wait> WaitDamageTriggerEffects()
    {
        foreach (var skill in Skills)
        {
            if (ReactsToDamage(skill) && skill.IsAllowedToTrigger() && skill.TimeBeforeDamage > 0)
                yield return Wait.Seconds(skill.TimeBeforeDamage);
            foreach (var callback in skill.CallbackSkills)
            {
                if (!ReactsToDamage(callback) || !skill.IsAllowedToTrigger())
                    continue;
                if (callback.TimeBeforeDamage > 0)
                    yield return Wait.Seconds(callback.TimeBeforeDamage);
                if (callback.TriggerType == SkillTriggerType.TriggerOnDamageReceived)
                    yield return Wait.Seconds(1);
            }
        }
    }

    /// <summary>Uses a skill that acts for another one, at that one's level.</summary>
    public IEnumerator<Wait> UseCallbackSkill(Skill? invoker, Skill callback, Character? aimedAt)
    {
        Target = callback.TargetsSelf ? this : aimedAt;
        var skill = callback.Copy();
        skill.Caster = this;
        skill.LearntLevel = invoker?.LearntLevel ?? 1;
        if (invoker?.ChildSkills.Find(static child => child.Skill == SkillsEnum.ReflectDamage) is { } reflects)
            SetReflectedDamage(skill, invoker.PerLevel(reflects) * LastDamageReceived);
        return skill.UseSkill();
    }

    /// <summary>Ends what lasts until this one's next turn, one buff on each character.</summary>
    protected void EndBuffsUntilMyTurn()
    {
        foreach (var character in Party.Current.GetAllCharacters())
        {
            character.Buffs.Find(buff => buff.EndsOn == Buff.DeactivateCondition.CasterNextTurn && buff.Skill?.Caster == this)?.Deactivate();
        }
    }

    protected virtual IEnumerator<Wait> UseTriggered(Skill skill)
    {
        skill.Caster = this;
        Target = skill.TargetType == SkillTargetType.TargetEnemies ? Party.Current.GetAlivePlayers().GetRandomItem() : this;
        if (Target is not null) // nobody left to aim at
            yield return Wait.For(skill.IsPassive ? skill.PassiveAction(Target) : skill.UseSkill());
        Target = null;
    }

    private static bool ReactsToDamage(Skill skill) =>
        skill.TriggerType is SkillTriggerType.TriggerOnDamageReceived or SkillTriggerType.TriggerOnReceivingDamage;

    // The values belong to the template: the copy gets some of its own.
    private static void SetReflectedDamage(Skill skill, float damage) =>
        skill.ChildSkills = [.. skill.ChildSkills.Select(child => child.Skill != SkillsEnum.Damage
            ? child
            : new Skill.ChildSkill { Skill = child.Skill, SkillLevelValues = [.. child.SkillLevelValues.Select(_ => damage)] })];
}
