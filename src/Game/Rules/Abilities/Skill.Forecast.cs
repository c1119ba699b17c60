namespace FiveChairs.Game;

public sealed partial class Skill
{
    /// <summary>What it takes from anyone whom it reaches from this victim: some resist more than others.</summary>
    /// <param name="victim">Nobody in particular when null.</param>
    public Forecast ForecastDamage(Character? victim)
    {
        if (victim is null)
            return ForecastHit(null);
        var hits = AllWhoMayBeHit(victim).ConvertAll(reached => ForecastHit(reached));
        if (hits.Count == 0)
            return default;
        var (least, most) = (hits.MinBy(static hit => hit.Low), hits.MaxBy(static hit => hit.High));
        return new(least.Low, most.High)
        {
            CriticalChance = hits[0].CriticalChance,
            Critical = hits.Max(static hit => hit.Critical),
            Armour = (least.Armour.Low, most.Armour.High),
        };
    }

    /// <summary>What spares one of them the next hit, if anything does.</summary>
    public Buff? ShieldOf(Character victim) =>
        AllWhoMayBeHit(victim).ConvertAll(reached => reached.ShieldAgainst(weapons: Damage < 1 && PerformAttack)).Find(static shield => shield is not null);

    /// <summary>Whom of them nothing hurts at the moment.</summary>
    public Character? ImmortalAmong(Character victim) => AllWhoMayBeHit(victim).Find(static reached => reached.IsImmortalNow);

    /// <summary>The same for one of them.</summary>
    /// <param name="isAiling">As for <see cref="Blow.AddMagic"/>.</param>
    public Forecast ForecastHit(Character? victim, bool? isAiling = null)
    {
        var isWeakSpot = IsKnownSuperEffectiveAgainst(victim);
        if (Damage < 1)
            return PerformAttack ? User.ForecastAttack(victim, AttackBonus, isWeakSpot ? WeakSpotOfAttack : 0, CriticalBonus, BlowsAt(victim)) : default;
        // Only what hurts every turn is rolled.
        var (low, high) = IsLastingBuff ? (MinDamage, MaxDamage) : (Damage, Damage);
        var (least, most) = (Take(low, false), Take(high, false));
        return new(least.Damage, most.Damage)
        {
            CriticalChance = User.ChanceOfCritical(0),
            Critical = Take(high, true).Damage,
            Armour = (least.Armour, most.Armour),
        };

        (int Damage, int Armour) Take(int damage, bool isCritical)
        {
            var blow = new Blow(victim, this) { IsCritical = isCritical, IsPiercing = User.ArmorPiercing };
            blow.Cast(User, damage);
            if (isWeakSpot)
                blow.HitWeakSpot(User);
            blow.AddMagic(this, User, isAiling);
            return (victim?.ShieldAgainst(weapons: false) is null ? User.Foretell(blow, victim) : 0, blow.Armour);
        }
    }

    /// <summary>What its ailment costs each of them in the next turn, whichever ailment it turns out to be.</summary>
    /// <param name="victim">Nobody in particular when null.</param>
    public Forecast ForecastPain(Character? victim)
    {
        var isAny = RandomDamagingConditionLevel > 0;
        List<Condition> ailments = isAny ? [.. GameLibrary.Instance.Conditions]
            : Condition is { } own ? [own]
            : [];
        ailments.RemoveAll(static ailment => !Condition.IsDamagingType(ailment.Type));
        var strength = isAny ? RandomDamagingConditionLevel : ConditionDamage;
        List<int> pains = victim is null
            ? ailments.ConvertAll(ailment => ailment.PainOf(strength))
            : [.. AllWhoMayBeHit(victim).SelectMany(reached => ailments.Select(ailment => ailment.PainOf(strength, reached)))];
        return pains.Count == 0 ? default : new(pains.Min(), pains.Max());
    }

    /// <summary>What the creature that it calls does to any of the enemies who stand there, once armour has taken its part.</summary>
    public Forecast ForecastSummon()
    {
        var bites = MonsterManager.Current.GetAllMonsters(includingDead: false)
            .Select(victim => Helper.GetResistedDamage(SummonDamage, victim.ResistDamage, victim.DamageResistanceCap)).DefaultIfEmpty(SummonDamage).ToList();
        var (least, most) = (bites.Min(), bites.Max());
        return new(least, most) { Armour = (SummonDamage - least, SummonDamage - most) };
    }

    // Where several arrows may find the same victim, a shield stops one of them: told is what the next one does.
    private int BlowsAt(Character? victim) => 1 + ExtraAttack + (CanAttackSameRandomTarget && victim?.ShieldAgainst(weapons: true) is not null ? 1 : 0);

    private List<Character> AllWhoMayBeHit(Character victim)
    {
        var reached = TargetRandomEnemy ? [.. MonsterManager.Current.GetAllMonsters(includingDead: false)] : TargetsInReach(victim);
        return reached.FindAll(static one => !one.IsDead);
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
