namespace FiveChairs.Game;

public abstract partial class Character
{
    private const int PartyAttackFactor = 5;
    private const int EnemyAttackFactor = 20;
    private const float EliteFactor = 1.5f;

    /// <summary>How far its damage strays from the mean, as a share. What makes it more exact than exact does nothing.</summary>
    public float DmgRange => Math.Max(0, BaseDmgRange + GameConfiguration.Current.Balancing.DamageRange + PassiveDamageRange);

    public int AttackMin => Math.Max(1, Rounded(AttackWithBonuses(1 - DmgRange)));

    public int AttackMax => Math.Max(1, Rounded(AttackWithBonuses(1 + DmgRange) * (1 + PassiveAttackRange)));

    /// <summary>The weakest of its blows: some always hit as hard as they can.</summary>
    public int LeastAttack => AlwaysFullDamage ? AttackMax : AttackMin;

    /// <summary>For each hand without a weapon; a hand just learnt counts too.</summary>
    public int PassiveDamageBonus => DamageBonusEmptyHand is not 0 and var perHand
        ? perHand * (Equipment.HandSlotCount - Equipment.Weapons.Count(static item => item is not null))
        : 0;

    /// <summary>Percent.</summary>
    public int CriticalChance
    {
        get
        {
            if (HasCondition(Condition.ConditionType.Nerf))
                return 0;
            var chance = SensesTotal + PassiveCritical + (OriginalSenses * CriticalChanceMultiplier);
            return Rounded(Math.Clamp(chance * (1 + GetAllPassiveBonuses(SkillsEnum.None, ItemAttributeType.CriticalPercentage)), 0, 100));
        }
    }

    public int GetCritical => SensesTotal;

    public int PassiveAggro => Rounded(
        GetAllPassiveBonusesInt(SkillsEnum.Aggro, ItemAttributeType.Threat) - GetAllPassiveBonuses(SkillsEnum.None, ItemAttributeType.ThreatPercentage));

    public int GetAggro => Math.Max(1, BodyTotal);

    /// <summary>How strongly it draws the enemies' attacks.</summary>
    public int Aggro => UnderCover ? 0 : Math.Max(1, GetAggro + PassiveAggro);

    public int PassiveInitiative
    {
        get
        {
            var bonus = GetAllPassiveBonusesInt(SkillsEnum.Initiative, ItemAttributeType.Initiative, globalBuffType: GlobalBuffType.ExtraInitiative);
            bonus -= LevelOf(Condition.ConditionType.Freeze);
            return Rounded((1 + GetAllPassiveBonuses(SkillsEnum.None, ItemAttributeType.InitiativePercentage)) * bonus);
        }
    }

    /// <summary>A twelve-sided die is added at the start of a battle.</summary>
    public int Initiative => PassiveInitiative + SensesTotal;

    /// <summary>Measures how hard a battle is.</summary>
    public virtual float PowerLevel => BasePowerLevel + (AttackMax * 3);

    /// <summary>The party's timed buff on skill costs.</summary>
    public float ReducedManaCostPercent => IsPlayer ? TimedBonus(GlobalBuffType.SkillCostDown) : 0;

    /// <summary>Absorbs a condition now and then; rolled anew each time.</summary>
    public bool SoaksConditions => GetItemBonusesBool(ItemAttributeType.ConditionSoak) && Dice.Rules.Next(0, 100) > 50;

    protected float BasePowerLevel =>
        (MaxHP * 0.1f) + (BaseResistDamage * 0.6f) + (BodyTotal * 3) + (MindTotal * 2) + (SensesTotal * 3);

    public int GetBaseAttack()
    {
        var attack = (float)((Level + BodyTotal) * (this is PlayerCharacter ? PartyAttackFactor : EnemyAttackFactor));
        return Rounded(IsElite ? attack * EliteFactor : attack);
    }

    public int GetRandomAttackValue() => Dice.Rules.Next(AttackMin, AttackMax + 1);

    public float AttackBonusToCondition(Condition? condition) => GetConditionalBonuses(condition, ItemAttributeType.AttackBonusToCondition);

    public int BonusToConditionResistRoll(Condition? condition) => AlwaysRollsMax
        ? HighestRollBonus
        : GetConditionalBonusesInt(condition, ItemAttributeType.BonusToConditionResistRoll) + (condition is null ? 0 : WarinessOf(condition.Type));

    private float AttackWithBonuses(float spread)
    {
        var attack = (float)(Rounded(GetBaseAttack() * spread) + PassiveAttack + PassiveDamageBonus);
        return attack + (attack * PassiveAttackPercentage);
    }
}
