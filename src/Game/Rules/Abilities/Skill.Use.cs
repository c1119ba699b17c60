/*
 * Runs one use of a skill from start to end as a chain of routines. UseSkill first lets the
 * prefired skill run, then applies the effect to the targets, then the targetless effects, and
 * last the followers. ApplyEffectOnAllTargets picks who is hit and whether they are hit in turn or
 * together, and ApplyEffectOnTarget does the work on one of them. Fields such as LatestEffect,
 * _throwsShown and HealedConditions carry state between these steps, so UseSkill sets or resets
 * them before the targets' turn.
 */
namespace FiveChairs.Game;

public sealed partial class Skill
{
    private static bool IsBattleDecided =>
        MonsterManager.Current.MonstersAlive == 0
        || Party.Current.PlayersAlive() == 0
        || TableState.Current is { RunFromBattle: true };

    /// <summary>The whole use, at the caster's current target. The mana has been paid.</summary>
    public IEnumerator<Wait> UseSkill()
    {
        var user = User;
        Log.Info($"Skill used: {SkillName}", "battle");
        Events.RaiseUsed(this);
        StatsCenter.UsedSkill(this);
        ITalk.Current?.RandomChat(Remark, TalkChance, user.SeatIndex);
        if (PrefiredSkill is not null)
        {
            yield return Wait.Until(() => user.ShownMp == user.MpTarget); // the mana bar has come to rest
            yield return Run(UsePrefiredSkill(PrefiredSkill));
        }

        // ShowSavingThrow shortens its wait with each throw counted, so the count starts anew with
        // each use.
        _effectPlayed = _hasShuffled = false;
        _throwsShown = 0;
        var showOnTargets = !HasSummon;
        // One effect serves everybody here, so the targets get neither picture nor sound of their
        // own.
        if (IsShownForAllAtOnce)
        {
            LatestEffect = CreateEffect(EffectName, AudioEffect);
            yield return Pause(SecondsToContact);
            showOnTargets = false;
        }

        HealedConditions = GetHealedConditions();
        yield return Run(ApplyEffectOnAllTargets(showOnTargets));
        yield return Run(ApplyTargetlessEffects());
        yield return Run(PauseBeforeCallbacks());
        yield return Run(UseCallbackSkills());
        yield return Run(UsePassiveCallbackSkill());
        // Cleared only after the followers have run, since WasMoved reads these places to find
        // whom the shuffle moved.
        if (DamageToShuffled > 0)
            MonsterManager.Current.PositionsBeforeShuffle.Clear();
        if (ActivatedViaCallback)
            Discard();
        CallbackDamageDelay = 0;
        Events.RaiseEnded(this);
    }

    public IEnumerator<Wait> ApplyEffectOnAllTargets(bool showVisualEffect)
    {
        // Attacks change the caster's target; the use stays aimed where it was.
        var aim = User.Target;
        var atHand = Party.Current.GetAllCharacters();
        var together = new List<Routine>();
        // For random targets the aim only decides the side. They are drawn while the loop runs, so
        // each draw sees who is still alive.
        foreach (var target in TargetRandomEnemy ? RandomTargets(aim is MonsterCharacter) : TargetsInReach(aim))
        {
            if (!atHand.Contains(target) || target.IsFeared || (target.IsDead && !CanTargetDead) || (DamageToShuffled > 0 && !WasMoved(target)))
                continue;
            var use = Run(ApplyEffectOnTarget(target, showVisualEffect, showVisualEffect));
            if (StrikesTogether)
            {
                together.Add(use);
                continue;
            }

            yield return use;
            // The next target's attack must start from the same aim. The path above can do without
            // this, because StrikesTogether rules out weapon attacks.
            User.Target = aim;
            if (!IgnoreDelays)
                yield return Pause(DelayManager.Instance.SkillApplyEffectDelay);
        }

        // The waits overlap: uses that take 1, 2 and 1.5 seconds hold the battle for about 2, not
        // 4.5.
        foreach (var use in together)
            yield return use;
        if (together.Count > 0 && !IgnoreDelays)
            yield return Pause(DelayManager.Instance.SkillApplyEffectDelay);
    }

    public IEnumerator<Wait> ApplyEffectOnTarget(Character target, bool createVisualEffect, bool createAudioEffect)
    {
        if (createVisualEffect)
            yield return Run(PlayEffectAt(target, false));
        // Comes before the buffs, damage and healing, so that these meet the target after its
        // resurrection.
        ApplyResurrection(target);

        // A weapon attack shows the effect and makes the sound itself, with each hit.
        var leftToAttack = PerformAttack && !ShowWhenAttacking;
        if (createAudioEffect && !AttributeRollDamage && (ActivatedViaCallback || !leftToAttack))
            MediaLibrary.PlayAudio(AudioEffect);

        // A skill that isn't a lasting buff but changes stats holds its buff just for this use: it
        // is there during the attack and ends in the last step.
        var buff = IsLastingBuff || ChangesStats ? ApplyBuffs(target, createVisualEffect) : null;
        if (IsLastingBuff)
        {
            if (BuffDeactivateCondition == Buff.DeactivateCondition.NoConditions && !target.HasAilment)
            {
                buff?.Deactivate();
                ShowFloater(target, "Battle_Floater_NoEffect", Colour.White);
            }
            else
            {
                buff?.Announce();
            }

            yield break;
        }

        var dodge = TargetsParty ? null : target.DodgeSkillAgainst(User); // nobody escapes help
        yield return Run(AttackTarget(target, createVisualEffect && !leftToAttack, dodge));
        yield return Run(DealDamage(target, dodge));
        DealPureDamage(target);
        // A dodge or a decided battle skips conditions, pulling, fear, extra actions and
        // shuffling. Pure damage above and healing below are reached all the same.
        if (dodge is null && !IsBattleDecided)
        {
            yield return Run(ApplyCondition(target));
            ApplyRandomCondition(target, RandomConditionLevel, false);
            ApplyRandomCondition(target, RandomDamagingConditionLevel, true);
            yield return Run(PullTarget(target));
            yield return Run(FearTarget(target));
            yield return Run(GiveExtraAction(target));
            ShuffleEnemyPositions();
        }

        ApplyHealingAndStatEffects(target);
        buff?.Deactivate();
    }

    /// <summary>All in its reach try to resist at the same time: nobody wants to watch one die after the other.</summary>
    private bool StrikesTogether => (Condition is not null || AttributeRollDamage) && AttributeRoll != AttributeRollType.None
        && !PerformAttack && !TargetRandomEnemy;

    /// <summary>
    /// True when another monster, or none, now stands at the place noted for this one. A target
    /// without a noted place counts as not moved.
    /// </summary>
    private static bool WasMoved(Character target)
    {
        var formation = MonsterManager.Current;
        return formation.PositionsBeforeShuffle.TryGetValue(target, out var place) && formation.GetMonsterByFillOrder(place) != target;
    }

    /// <summary>A wait that costs no frame when there is nothing to wait for, as in simulations.</summary>
    private static Wait Pause(float seconds) => seconds > 0 ? Wait.Seconds(seconds) : Wait.Until(static () => true);

    private IEnumerator<Wait> PauseBeforeCallbacks()
    {
        if (!IgnoreDelays)
            yield return Pause(DelayManager.Instance.SkillWaitBeforeCBDelay);
        // Holds even when delays are ignored; that setting drops only the fixed pause above.
        if (WaitEffectBeforeCallback)
            yield return Wait.Until(() => !LatestEffect.IsAlive());
    }
}
