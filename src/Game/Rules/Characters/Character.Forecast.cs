namespace FiveChairs.Game;

/// <summary>What a hit would do to somebody whom the player looks at. Surprises are left out.</summary>
public readonly record struct Forecast(int Low, int High)
{
    /// <summary>Percent.</summary>
    public int CriticalChance { get; init; }

    /// <summary>The most that it would do critically.</summary>
    public int Critical { get; init; }

    /// <summary>What armour takes off the lower and the higher.</summary>
    public (int Low, int High) Armour { get; init; }
}

// No die is rolled here: what happens by chance is left out.
public abstract partial class Character
{
    private const int Always = 100; // percent

    /// <summary>What blows with the weapon take from this victim.</summary>
    /// <param name="victim">Nobody in particular when null.</param>
    /// <param name="factor">As for <see cref="AttackTarget"/>.</param>
    public Forecast ForecastAttack(Character? victim, float factor, float weakSpot, int criticalBonus, int blows, bool basicAttack = false)
    {
        var stopped = victim?.Buffs.FindAll(StopsWeapons).Sum(buff => IsUsedUp(buff) ? 1 : blows) ?? 0;
        var openness = victim?.Buffs.FindAll(AnswersBlow).Sum(static buff => buff.DamageResistance) ?? 0; // whoever answers lowers his guard first
        var chance = ChanceOfCritical(criticalBonus);
        var isSure = chance >= Always && BattleManager.Instance is { InBattle: true }; // before a fight nobody knows who will stand in it
        var (least, most) = (Take(LeastAttack, isSure), Take(AttackMax, isSure));
        return new(least.Damage, most.Damage)
        {
            CriticalChance = chance,
            Critical = Take(AttackMax, true).Damage,
            Armour = (least.Armour, most.Armour),
        };

        (int Damage, int Armour) Take(int weapon, bool isCritical)
        {
            var (sum, armour) = (0, 0);
            for (var i = stopped; i < blows; i++)
            {
                var blow = new Blow(victim) { IsCritical = isCritical, IsPiercing = ArmorPiercing };
                blow.Swing(this, weapon, factor, weakSpot);
                if (basicAttack)
                    blow.AddMana(ManaForDamage);
                if (i == stopped && AllowOffensivePassiveActivation)
                    FindSkillsWithTrigger(SkillTriggerType.TriggerOnAttack, surely: true).ForEach(skill => blow.AddToFirst(skill));
                sum += Foretell(blow, victim, openness);
                armour += blow.Armour;
            }

            return (sum, armour);
        }
    }

    /// <summary>A plain attack.</summary>
    public Forecast ForecastAttack(Character? victim) => ForecastAttack(victim, 1, 0, 0, 1, basicAttack: true);

    /// <summary>What is left of a blow by this one once the victim has resisted it. Shields don't count: they end with the first.</summary>
    /// <param name="openness">Armour that is gone when it lands.</param>
    public int Foretell(Blow blow, Character? victim, int openness = 0)
    {
        blow.AddAdvantage(this);
        if (victim is null)
            return blow.Damage;
        if (victim.IsImmortalNow)
            return 0;
        blow.MeetArmour(openness);
        return blow.Damage;
    }

    /// <summary>What spares it the next hit, if anything does.</summary>
    public Buff? ShieldAgainst(bool weapons) => Buffs.Find(weapons ? StopsWeapons : StopsEverything);

    /// <summary>Among how many its side divides a hit on it.</summary>
    public int SharersOfHits => FindSkillsWithTrigger(SkillTriggerType.TriggerOnReceivingDamage, surely: true).Exists(static skill => skill.DivideDamageParty)
        ? MonsterManager.Current.MonstersAlive
        : 1;

    /// <summary>What an ailment costs it in its next turn, in health and mana: it grows before it hurts.</summary>
    /// <param name="more">Added to what it suffers from already.</param>
    public int ForecastAilment(Condition ailment, int more = 0)
    {
        var (health, mana) = ForecastLoss(ailment, more);
        return health + mana;
    }

    /// <summary>The health that all its ailments together take in its next turn.</summary>
    public int ForecastPain()
    {
        var (pain, isSpared) = (0, Buffs.Exists(StopsEverything));
        foreach (var ailment in Conditions)
        {
            var loss = Condition.IsDamagingType(ailment.Type) ? ForecastLoss(ailment).Health : 0;
            pain += isSpared ? 0 : loss;
            isSpared &= loss == 0; // the first that hurts ends the shield
        }

        return pain;
    }

    /// <inheritdoc cref="ForecastAilment"/>
    public (int Health, int Mana) ForecastLoss(Condition ailment, int more = 0)
    {
        var damage = more + ailment.DamageIncreaseOverTime + (FindCondition(ailment.Type) is { } running ? ConditionDamages.GetValueOrDefault(running) : 0);
        var mana = ailment.Type == Condition.ConditionType.Poison ? Math.Clamp(damage, 0, _mpTarget) : 0;
        return (damage > mana ? Helper.GetResistedDamage(damage - mana, ResistDamage, DamageResistanceCap) : 0, mana);
    }
}
