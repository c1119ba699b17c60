/*
 * Runs an ailment through its bearer's turn as a coroutine. UpdateCondition first settles whether
 * it ends, by throw or by timer, and only if it stays does it grow and hurt. Recover and Hurt do
 * the two outcomes, with pauses for the display. The running damage lives in the caller's
 * dictionary and not in the condition, so the same dictionary has to come back each turn.
 * HighestSaveInTurnOf forecasts the throw from the same RollBonus and IsHeld.
 */
namespace FiveChairs.Game;

public sealed partial class Condition
{
    private const int SureSuccessBonus = 20;

    /// <summary>Its step in its bearer's turn: a saving throw or the timer may end it, else it hurts.</summary>
    public IEnumerator<Wait> UpdateCondition(bool savingRollSuccess, Dictionary<Condition, int> damages, bool doOnlyDamage, bool marked)
    {
        // A taunt has no step here; UpdateTaunt ends it when somebody's death state changes.
        if (Type == ConditionType.Taunt || Target is not { } bearer)
            yield break;
        var bonus = RollBonus(bearer) + (savingRollSuccess ? SureSuccessBonus : 0);
        var isHeld = IsHeld(bearer, marked);
        var success = savingRollSuccess;
        // With doOnlyDamage there is no throw and the timer stands still; savingRollSuccess then
        // only spares the bearer this damage, and the ailment stays.
        if (!doOnlyDamage)
        {
            // The timer counts before the damage, so the last turn is free of pain: Timer 3 hurts
            // at 2 and at 1, and ends at 0.
            if (AttributeRoll == AttributeRollType.None)
                Timer--;
            else
                success = bearer.SavingThrow(AttributeRoll, bonus);
            if (savingRollSuccess)
                bearer.ForgetSureBonus(SureSuccessBonus);
            // Being held undoes a successful throw, but not a timer that has run out: the check
            // for Timer below still ends it.
            success &= !isHeld;
        }

        if (success || Timer <= 0)
        {
            if (!doOnlyDamage)
                yield return Wait.For(Recover(bearer, byThrow: success));
            yield break;
        }

        if (!doOnlyDamage && !(marked && AttributeRoll == AttributeRollType.None))
        {
            yield return Wait.For(ShowThrow(bearer, success: false, decides: !isHeld));
            // A second throw is pointless for a held ailment, which no throw can end. It uses the
            // bonus worked out at the start, sure success included.
            if (!isHeld && AttributeRoll != AttributeRollType.None && bearer.HasReroll)
            {
                if (ICombatLabels.Current is not null)
                    bearer.ShowFloater(Texts.Current.Get("Floater_Reroll"));
                yield return Wait.Seconds(DelayManager.Instance.RerollDelay);
                if (bearer.SavingThrow(AttributeRoll, bonus))
                {
                    yield return Wait.For(Recover(bearer, byThrow: true));
                    yield break;
                }

                yield return Wait.For(ShowThrow(bearer, success: false));
            }
        }

        if (damages.TryGetValue(this, out var damage))
        {
            // Grows first and is stored, so the next turn builds on it: 20 with an increase of 6
            // hurts for 26, then for 32. Without an entry in the dictionary nothing hurts.
            damages[this] = damage += DamageIncreaseOverTime;
            if (IsDamagingType(Type))
                yield return Wait.For(Hurt(bearer, damage));
        }
    }

    /// <summary>The highest face of the die with which this one shakes it off in a turn of its own; none when only time helps, or nothing.</summary>
    public int? HighestSaveInTurnOf(Character bearer)
    {
        if (AttributeRoll == AttributeRollType.None || IsHeld(bearer, bearer.Marked) || bearer.IsImmuneToCondition(Type))
            return null;
        // The cast goes by number, so both enums must give the same attribute the same value.
        return bearer.HighestSaveAwake((Game.AttributeRollType)(int)AttributeRoll, RollBonus(bearer));
    }

    /// <summary>
    /// No throw ends it while this is true: a mark holds the ailments that do damage, and a monster
    /// may have one type that it can't heal from.
    /// </summary>
    private bool IsHeld(Character bearer, bool marked) => (marked && IsDamagingType(Type))
        || (bearer is MonsterCharacter monster && monster.CantHealFrom == Type);

    /// <summary>
    /// Adds up over all buffs. One with a roll bonus of 2 and a burn bonus of 3 gives 5 against
    /// Burn, and 2 against the rest.
    /// </summary>
    private int RollBonus(Character bearer)
    {
        var bonus = bearer.BonusToConditionResistRoll(this);
        foreach (var buff in bearer.Buffs)
            bonus += buff.GetRollBonus(AttributeRoll) + (Type == ConditionType.Burn ? buff.BurnRollBonus : 0);
        return bonus;
    }

    /// <summary>
    /// Ends the ailment after a throw or a run-out timer. Only a throw counts in the statistics and
    /// gets a floater; Deactivate comes last, so the bearer keeps the ailment until the pause is
    /// over.
    /// </summary>
    private IEnumerator<Wait> Recover(Character bearer, bool byThrow)
    {
        if (byThrow)
            StatsCenter.ConditionRecovered(Type, bearer is PlayerCharacter);
        yield return Wait.For(ShowThrow(bearer, success: true));
        if (byThrow && ICombatLabels.Current is not null) // what it does now, it does with all its strength
        {
            var news = Helper.Labelled(Texts.Current.Get(ConditionNameKey), Texts.Current.Get("Battle_Floater_ShakenOff"));
            bearer.ShowFloater(news, 0, Skill.ResistedColour, useHalfBold: false, enableColorTween: false);
        }

        Deactivate();
    }

    private IEnumerator<Wait> ShowThrow(Character bearer, bool success, bool decides = true)
    {
        bearer.ShowThrow($"{AttributeRoll}", success, this, decides: decides);
        yield return Wait.Seconds(DelayManager.Instance.SavingThrowDelay);
    }

    // Poison drinks the mana first.
    private IEnumerator<Wait> Hurt(Character bearer, int damage)
    {
        // With damage 26 and 10 mana left, 10 are drained and 16 go to health. MpTarget must not
        // be negative, or Clamp throws.
        var drained = Type == ConditionType.Poison ? Math.Clamp(damage, 0, bearer.MpTarget) : 0;
        if (drained > 0)
            bearer.DamageMP(drained);
        // Poison that the mana took up whole doesn't touch health, so no damage triggers follow
        // either.
        if (Type != ConditionType.Poison || damage > drained)
        {
            bearer.ApplyDamage(damage - drained, cause: this);
            if (bearer is { IsDead: false, HpTarget: > 0 })
                yield return Wait.For(bearer.WaitDamageTriggerEffects());
        }

        yield return Wait.Seconds(DelayManager.Instance.ConditionApplyDamageDelay);
        // Lets the shown mana catch up before the turn goes on.
        if (drained > 0)
            yield return Wait.Until(() => bearer.ShownMp == bearer.MpTarget);
    }
}
