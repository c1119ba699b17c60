namespace FiveChairs.Game;

/// <summary>
/// One hit, and where its number comes from. Its steps stand here in their order: first what a weapon gives or what a skill
/// gives, then what either gains from the attacker, at last what the victim makes of it. Each that changes the number is kept
/// with its reason, for the log and for the hint over the victim's health. What is seen of a hit, and what it sets off, stands
/// with <see cref="Character"/> and <see cref="Skill"/>.
/// </summary>
/// <param name="victim">Nobody in particular when null.</param>
/// <param name="cause">What hurts by itself: a skill, an ailment, a thing.</param>
public sealed partial class Blow(Character? victim, INamed? cause = null)
{
    private const float SuperEffectiveDamage = 1.5f;

    private readonly List<BlowStep> _steps = [];

    private float _amount; // in whole points again at the end of each method

    public INamed? Cause => cause;

    public bool IsCritical { get; init; }

    /// <summary>Armour is no help.</summary>
    public bool IsPiercing { get; init; }

    /// <summary>Part of a hit on a friend, who shares it.</summary>
    public bool IsPassedOn => cause is Skill { DamageMultiplyByReflected: not 0 };

    /// <summary>It hurts whoever hurt somebody.</summary>
    public bool IsAnswer => cause is Skill { ReflectTarget: true };

    /// <summary>What is left of it after the latest step.</summary>
    public int Damage => (int)_amount;

    /// <summary>What armour has taken off.</summary>
    public int Armour { get; private set; }

    /// <summary>What the victim's mana takes of it.</summary>
    public int Mana { get; private set; }

    // ---- A weapon ----

    /// <summary>A blow with the weapon. The first die tells whether it is critical, the second how hard it is.</summary>
    public static Blow OfWeapon(Character attacker, Character victim, float factor, float weakSpot, int criticalBonus)
    {
        var blow = new Blow(victim) { IsCritical = attacker.IsCritical(criticalBonus), IsPiercing = attacker.ArmorPiercing };
        blow.Swing(attacker, attacker.AlwaysFullDamage ? attacker.AttackMax : attacker.GetRandomAttackValue(), factor, weakSpot);
        return blow;
    }

    /// <summary>All that multiplies what the weapon does; it is rounded once.</summary>
    /// <param name="factor">1 for a plain attack; skills have their own.</param>
    /// <param name="weakSpot">Added to it when the victim is weak to the skill.</param>
    public void Swing(Character attacker, int weapon, float factor, float weakSpot)
    {
        var times = IsCritical ? 2 : 1;
        Become(weapon, BlowReason.Weapon);
        Become(weapon * times, BlowReason.Critical, 2);
        Multiply(factor, BlowReason.Skill, factor);
        Multiply(factor + weakSpot, BlowReason.WeakSpot);
        if (attacker.HasCondition(Condition.ConditionType.Weakness))
            Multiply(factor * 0.5f, BlowReason.Weakness, 0.5f);
        foreach (var buff in attacker.Buffs)
            Multiply(factor * (1 + buff.AttackBonusPercentage), BlowReason.Strength, 1 + buff.AttackBonusPercentage);
        foreach (var condition in victim?.Conditions ?? [])
            Multiply(factor + attacker.AttackBonusToCondition(condition), BlowReason.Ailment);
        if (victim is { IsDragon: true })
            Multiply(factor + attacker.AttackBonusToDragon, BlowReason.Dragon);
        _amount = MathF.Round(_amount);

        void Multiply(float changed, BlowReason reason, float by = 0)
        {
            factor = changed;
            Become(factor * weapon * times, reason, by);
        }
    }

    /// <summary>Mana that the attacker puts into a plain attack.</summary>
    public void AddMana(int spent) => Become(_amount + spent, BlowReason.Mana);

    /// <summary>A skill that makes the first hit on somebody unhurt harder.</summary>
    /// <returns>Whether it does.</returns>
    public bool AddToFirst(Skill skill)
    {
        if (skill.ExtraDamageToFullHP < 1 || victim is null || victim.HpTarget != victim.MaxHP)
            return false;
        Become(_amount + skill.ExtraDamageToFullHP, BlowReason.FirstHit);
        return true;
    }

    // ---- A skill by itself ----

    /// <summary>What a skill does without a weapon. A die tells whether it is critical.</summary>
    public static Blow OfSkill(Skill skill, Character attacker, Character victim, int damage)
    {
        var blow = new Blow(victim, skill) { IsCritical = damage > 0 && attacker.IsCritical(0), IsPiercing = attacker.ArmorPiercing };
        blow.Cast(attacker, damage);
        return blow;
    }

    public void Cast(Character attacker, int damage)
    {
        Become(damage, BlowReason.Skill);
        if (attacker.HasCondition(Condition.ConditionType.Weakness))
            Become(damage / 2, BlowReason.Weakness, 0.5f);
        else if (IsCritical)
            Become(damage * 2, BlowReason.Critical, 2);
    }

    /// <summary>The victim is weak to the skill.</summary>
    public void HitWeakSpot(Character attacker)
    {
        var factor = SuperEffectiveDamage + attacker.SuperEffectiveBonus;
        Become(MathF.Round(_amount * factor), BlowReason.WeakSpot, factor);
    }

    /// <summary>What the skill's kind gives; it is rounded down.</summary>
    /// <param name="isAiling">What if the victim suffered from something, or didn't? As it is when not said.</param>
    public void AddMagic(Skill skill, Character attacker, bool? isAiling = null)
    {
        if ((isAiling ?? victim is { HasAilment: true }) && skill.GetChildSkillValue(SkillsEnum.DamageBonusOnConditions) is > 0 and var factor)
            Become(_amount * factor, BlowReason.Ailment, factor);
        if (skill.IsSpell)
            Become((_amount + attacker.SpellDamageBonus) * (1 + attacker.SpellDamageBonusPercentage), BlowReason.Magic);
        _amount = Damage;
    }

    // ---- Either, and any other harm ----

    public static Blow Of(int damage, Character victim, INamed? cause, bool isPiercing, bool isCritical = false)
    {
        var blow = new Blow(victim, cause) { IsPiercing = isPiercing, IsCritical = isCritical };
        blow.Become(damage, BlowReason.Harm);
        return blow;
    }

    /// <summary>What the attacker knows of the victim, and how much quicker it is.</summary>
    public void AddAdvantage(Character attacker)
    {
        if (victim is null)
            return;
        if (victim is MonsterCharacter && MonsterManual.Current?.GetSoftSpotBonus(victim) is { } softSpot)
            Become(_amount + softSpot + (int)(attacker.DoubleBestiaryBonusDamage * softSpot), BlowReason.SoftSpot);
        Become(_amount + attacker.BonusAgainstSlower(victim), BlowReason.Quickness);
    }

    // ---- What the victim makes of it ----

    /// <summary>Nothing gets through.</summary>
    public void Stop(BlowReason reason) => Become(0, reason);

    /// <param name="openness">Armour that doesn't count.</param>
    public void MeetArmour(int openness = 0)
    {
        if (IsPiercing)
            return;
        var left = Helper.GetResistedDamage(Damage, Math.Max(0, Victim.ResistDamage - openness), Victim.DamageResistanceCap);
        Armour = Damage - left;
        Become(left, BlowReason.Armour);
    }

    /// <summary>Skills that split it with the victim's mana, with a summon or with friends.</summary>
    /// <returns>Those that pass it on once it has landed.</returns>
    public List<Skill> Divide()
    {
        var sharing = new List<Skill>();
        foreach (var skill in Victim.SkillsTriggerOnReceivingDamage)
        {
            if (skill.DivideIncomingDamageHpMp)
            {
                if (TakeFromMana(Damage / 2) >= 1)
                    Victim.UseSkills([skill]);
            }
            else if (skill.SummonDivideCasterCurrentHp)
            {
                if (Damage < Victim.HpTarget - 1)
                    Victim.UseSkills([skill]);
            }
            else if (!IsPassedOn && (skill.DivideDamageParty || skill.ShareDamageParty))
            {
                if (skill.DivideDamageParty)
                    Become(MathF.Round(_amount / Math.Max(1, MonsterManager.Current.MonstersAlive)), BlowReason.Friends);
                Victim.DamageToMirror = Damage;
                sharing.Add(skill);
            }
        }

        return sharing;
    }

    /// <summary>What may still save somebody whom it would kill.</summary>
    public void Spare()
    {
        if (Damage < Victim.HpTarget)
            return;
        if (Victim.HpTarget >= 2 && Victim.GetItemBonusesBool(ItemAttributeType.LifeSaver))
        {
            Victim.CreateEffect("lifesaver", audioEffect: "resurrect");
            Become(Victim.HpTarget - 1, BlowReason.LifeSaver);
            return;
        }

        foreach (var skill in Victim.PassiveTriggerOnOutOfHealth)
        {
            if (skill.CanUseMpAsHp)
                TakeFromMana(Math.Max(0, Damage - Victim.HpTarget + 1));
        }
    }

    private Character Victim => victim!; // nobody in particular has no defence: whoever foretells ends before it

    private int TakeFromMana(int wanted)
    {
        var part = Math.Min(wanted, Victim.MpTarget - Mana);
        Mana += part;
        Become(_amount - part, BlowReason.Mana);
        return part;
    }

    private void Become(float changed, BlowReason reason, float factor = 0)
    {
        if (changed != _amount || _steps.Count == 0)
            _steps.Add(new(reason, _amount, changed, factor));
        _amount = changed;
    }
}
