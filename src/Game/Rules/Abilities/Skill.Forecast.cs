namespace FiveChairs.Game;

public sealed partial class Skill
{
    /// <summary>What it takes from anyone whom it reaches from this victim: some resist more than others.</summary>
    /// <param name="victim">Nobody in particular when null.</param>
    public Forecast ForecastDamage(Character? victim)
    {
        if (victim is null)
            return ForecastHit(null);
        List<Character> all = TargetRandomEnemy ? [.. MonsterManager.Current.GetAllMonsters(includingDead: false)] : TargetsInReach(victim);
        var hits = all.FindAll(static reached => !reached.IsDead).ConvertAll(ForecastHit);
        return hits.Count == 0 ? default : new(hits.Min(static hit => hit.Low), hits.Max(static hit => hit.High))
        {
            CriticalChance = hits[0].CriticalChance,
            Critical = hits.Max(static hit => hit.Critical),
        };
    }

    /// <summary>The same for one of them.</summary>
    internal Forecast ForecastHit(Character? victim)
    {
        var isWeakSpot = IsKnownSuperEffectiveAgainst(victim);
        if (Damage < 1)
            return PerformAttack ? User.ForecastAttack(victim, AttackBonus, isWeakSpot ? WeakSpotOfAttack : 0, CriticalBonus, 1 + ExtraAttack) : default;
        // Only what hurts every turn is rolled.
        var (low, high) = IsLastingBuff ? (MinDamage, MaxDamage) : (Damage, Damage);
        return new(Take(low, false), Take(high, false)) { CriticalChance = User.ChanceOfCritical(0), Critical = Take(high, true) };

        int Take(int damage, bool isCritical)
        {
            var blow = new Blow(victim, this) { IsCritical = isCritical, IsPiercing = User.ArmorPiercing };
            blow.Cast(User, damage);
            if (isWeakSpot)
                blow.HitWeakSpot(User);
            blow.AddMagic(this, User);
            return User.Foretell(blow, victim);
        }
    }

    /// <summary>What a usual hit does before magic adds to it and armour takes from it.</summary>
    private int BareDamage(Character? victim)
    {
        var blow = new Blow(victim, this);
        blow.Cast(User, Damage);
        if (IsKnownSuperEffectiveAgainst(victim))
            blow.HitWeakSpot(User);
        return blow.Damage;
    }
}
