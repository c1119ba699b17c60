namespace FiveChairs.Game;

// What a hit would do to somebody whom the player looks at. Only dice and surprises are left out.
public abstract partial class Character
{
    /// <summary>The least and the most that a blow with the weapon takes from this victim.</summary>
    /// <param name="victim">Nobody in particular when null.</param>
    /// <param name="factor">As for <see cref="AttackTarget"/>.</param>
    public (int Min, int Max) ForecastAttack(Character? victim, float factor, bool basicAttack)
    {
        factor = DamageFactor(victim, factor);
        var extra = basicAttack ? ManaForDamage : 0;
        if (AllowOffensivePassiveActivation && victim is not null && victim._hpTarget == victim.MaxHP)
            extra += PassiveTriggerOnAttack.Sum(static skill => Math.Max(0, skill.ExtraDamageToFullHP));
        return (Take(AlwaysFullDamage ? AttackMax : AttackMin), Take(AttackMax));

        int Take(int value) => ForecastHit(victim, Rounded(factor * value) + extra);
    }

    /// <summary>Among how many its side divides a hit on it.</summary>
    public int SharersOfHits => SkillsTriggerOnReceivingDamage.Exists(static skill => skill.DivideDamageParty) ? GameManager.Instance.MonsterManager.MonstersAlive : 1;

    /// <summary>What an ailment costs it in its next turn, in health and mana: it grows before it hurts.</summary>
    /// <param name="more">Added to what it suffers from already.</param>
    public int ForecastAilment(Condition ailment, int more = 0)
    {
        var (health, mana) = ForecastLoss(ailment, more);
        return health + mana;
    }

    /// <inheritdoc cref="ForecastAilment"/>
    public (int Health, int Mana) ForecastLoss(Condition ailment, int more = 0)
    {
        var damage = more + ailment.DamageIncreaseOverTime + (FindCondition(ailment.Type) is { } running ? ConditionDamages.GetValueOrDefault(running) : 0);
        var mana = ailment.Type == Condition.ConditionType.Poison ? Math.Clamp(damage, 0, _mpTarget) : 0;
        return (damage > mana ? Helper.GetResistedDamage(damage - mana, ResistDamage, DamageResistanceCap) : 0, mana);
    }

    /// <summary>What is left of this damage once the victim has resisted it.</summary>
    public int ForecastHit(Character? victim, int damage)
    {
        if (victim is null)
            return damage;
        damage = WithBonusesAgainst(victim, damage);
        return ArmorPiercing ? damage : Helper.GetResistedDamage(damage, victim.ResistDamage, victim.DamageResistanceCap);
    }
}
