namespace FiveChairs.Game;

public sealed partial class Condition
{
    private const int SureSuccessBonus = 20;

    /// <summary>Its step in its bearer's turn: a saving throw or the timer may end it, else it hurts.</summary>
    public IEnumerator<Wait> UpdateCondition(bool savingRollSuccess, Dictionary<Condition, int> damages, bool doOnlyDamage, bool marked)
    {
        if (condition == ConditionType.Taunt || target is not { } bearer)
            yield break;
        var bonus = RollBonus(bearer) + (savingRollSuccess ? SureSuccessBonus : 0);
        var isHeld = (marked && IsDamagingType(condition)) || bearer is MonsterCharacter monster && monster.cantHealFrom == condition;
        var success = savingRollSuccess;
        if (!doOnlyDamage)
        {
            if (attributeRoll == AttributeRollType.None)
                _timer--;
            else
                success = bearer.SavingThrow(attributeRoll, bonus);
            success &= !isHeld;
        }

        if (success || _timer <= 0)
        {
            if (!doOnlyDamage)
                yield return Wait.For(Recover(bearer, byThrow: success));
            yield break;
        }

        if (!doOnlyDamage && !(marked && attributeRoll == AttributeRollType.None))
        {
            yield return Wait.For(ShowThrow(bearer, success: false));
            if (!isHeld && attributeRoll != AttributeRollType.None && bearer.HasReroll)
            {
                if (ICombatLabels.Current is not null)
                    bearer.ShowFloater(Texts.Current.Get("Floater_Reroll"));
                yield return Wait.Seconds(DelayManager.Instance.RerollDelay);
                if (bearer.SavingThrow(attributeRoll, bonus))
                {
                    yield return Wait.For(Recover(bearer, byThrow: true));
                    yield break;
                }

                yield return Wait.For(ShowThrow(bearer, success: false));
            }
        }

        if (damages.TryGetValue(this, out var damage))
        {
            damages[this] = damage += _damageIncreaseOverTime;
            if (IsDamagingType(condition))
                yield return Wait.For(Hurt(bearer, damage));
        }
    }

    private int RollBonus(Character bearer)
    {
        var bonus = bearer.BonusToConditionResistRoll(this);
        foreach (var buff in bearer.buffs)
            bonus += buff.GetRollBonus(attributeRoll) + (condition == ConditionType.Burn ? buff.burnRollBonus : 0);
        return bonus;
    }

    private IEnumerator<Wait> Recover(Character bearer, bool byThrow)
    {
        if (byThrow)
            StatsCenter.ConditionRecovered(condition, bearer is PlayerCharacter);
        yield return Wait.For(ShowThrow(bearer, success: true));
        Deactivate();
    }

    private IEnumerator<Wait> ShowThrow(Character bearer, bool success)
    {
        bearer.ShowThrow($"{attributeRoll}", success);
        yield return Wait.Seconds(DelayManager.Instance.SavingThrowDelay);
    }

    // Poison drinks the mana first.
    private IEnumerator<Wait> Hurt(Character bearer, int damage)
    {
        var drained = condition == ConditionType.Poison ? Math.Clamp(damage, 0, bearer.mpTarget) : 0;
        if (drained > 0)
            bearer.DamageMP(drained);
        if (condition != ConditionType.Poison || damage > drained)
        {
            bearer.ApplyDamage(damage - drained, "", realDamage: false, armorPiercing: false, caster: null, skill: null);
            if (bearer is { isDead: false, hpTarget: > 0 })
                yield return Wait.For(bearer.WaitDamageTriggerEffects());
        }

        yield return Wait.Seconds(DelayManager.Instance.ConditionApplyDamageDelay);
        if (drained > 0)
            yield return Wait.Until(() => bearer.mp == bearer.mpTarget);
    }
}
