namespace FiveChairs.Game;

public abstract partial class Character
{
    private static readonly Colour HealColour = new(0.2f, 0.8f, 0.2f);
    private static readonly Colour ManaColour = new(0.4f, 0.4f, 0.9f);

    private Tween? _hpTween;
    private Tween? _mpTween;
    private int _hpTarget = 1;
    private int _mpTarget = 1;

    /// <summary>Health as shown; it follows <see cref="HpTarget"/>.</summary>
    public int ShownHp { get; set; } = 1;

    public int ShownMp { get; set; } = 1;

    /// <summary>Health by the rules.</summary>
    public int HpTarget
    {
        get => _hpTarget;
        set
        {
            _hpTarget = Math.Min(value, MaxHP);
            CountTo(ref _hpTween, ShownHp, _hpTarget, shown => ShownHp = shown);
        }
    }

    public int MpTarget
    {
        get => _mpTarget;
        set
        {
            _mpTarget = Math.Min(value, MaxMP);
            CountTo(ref _mpTween, ShownMp, _mpTarget, shown => ShownMp = shown);
        }
    }

    /// <summary>Healing would change something: a wound takes its part even from the healthy.</summary>
    public bool GainsFromHealing => _hpTarget < MaxHP || HasCondition(Condition.ConditionType.Wound)
        || Buffs.Exists(static buff => buff.EndsOn == Buff.DeactivateCondition.WaitForHeal);

    public bool GainsFromMana => _mpTarget < MaxMP;

    /// <summary>Heals a share of the maximum.</summary>
    public void HealShare(float share, bool floaters)
    {
        if (share == 0 || IsDead || _hpTarget == MaxHP)
            return;
        if (floaters)
            ShowGain(MathF.Min(MaxHP * share, MaxHP - _hpTarget), HealColour);
        ChangeHealth(Math.Max(1, (int)MathF.Ceiling(MaxHP * share)));
    }

    /// <summary>Heals an amount. A wound takes its part first.</summary>
    public void Heal(int amount)
    {
        if (amount == 0 || IsDead)
            return;
        RemoveBuffs(Buff.DeactivateCondition.WaitForHeal);
        amount = HealConditionFirst(Condition.ConditionType.Wound, amount);
        if (_hpTarget == MaxHP)
            return;
        var bonus = 1f;
        foreach (var buff in Buffs)
            bonus += buff.HealBonusPercentage;
        amount = Rounded(bonus * amount);
        if (HasCondition(Condition.ConditionType.Toothache))
            amount /= 2;
        amount = Math.Min(amount, MaxHP - _hpTarget);
        ShowGain(amount, HealColour);
        ChangeHealth(amount);
    }

    /// <summary>Restores a share of the maximum.</summary>
    public void RecoverManaShare(float share, bool floaters)
    {
        if (share == 0 || _mpTarget == MaxMP)
            return;
        if (floaters)
            ShowGain(MaxMP * share, ManaColour);
        ChangeMana(Math.Max(1, Rounded(MaxMP * share)));
    }

    /// <summary>Restores an amount. Poison takes its part first.</summary>
    public void RecoverMana(int amount)
    {
        if (amount == 0 || _mpTarget == MaxMP)
            return;
        amount = Math.Min(HealConditionFirst(Condition.ConditionType.Poison, amount), MaxMP - _mpTarget);
        ShowGain(amount, ManaColour);
        ChangeMana(amount);
    }

    public void SetHealth(int amount, bool instant)
    {
        amount = Math.Clamp(amount, 0, MaxHP);
        if (instant)
            ShownHp = amount;
        HpTarget = amount;
        FireEvent(CharacterEvents.Kind.HP);
    }

    public void SetMana(int amount, bool instant)
    {
        amount = Math.Clamp(amount, 0, MaxMP);
        if (instant)
            ShownMp = amount;
        MpTarget = amount;
        FireEvent(CharacterEvents.Kind.MP);
    }

    /// <summary>What a price in mana takes of the health: all that is missing, and as much again from the exhausted.</summary>
    public int HealthCostOf(int mana) => Math.Max(0, mana - _mpTarget) + (HasCondition(Condition.ConditionType.Exhaust) ? mana : 0);

    /// <summary>Pays mana; what is missing is paid with health.</summary>
    public void SpendMana(int amount)
    {
        if (Cheats.IgnoreAllManaCost)
            return;
        var mana = _mpTarget; // the shown value still runs down after an earlier cost
        var health = HealthCostOf(amount);
        if (health > 0)
            ChangeHealth(-Math.Min(health, Math.Max(0, _hpTarget - 1))); // nobody dies of a price
        MpTarget = Math.Clamp(mana - amount, 0, MaxMP);
        if (amount >= mana)
            UseSkills(PassiveTriggerOnOverSpendOfMana);
        FireEvent(CharacterEvents.Kind.MP);
    }

    public void Rest(int amount)
    {
        if (IsDead)
            return;
        Heal(amount + BodyTotal);
        RecoverMana(amount + MindTotal);
    }

    public void RestShare(float share)
    {
        if (IsDead)
            return;
        HealShare(share, floaters: false);
        RecoverManaShare(share, floaters: false);
    }

    public void FullHeal()
    {
        HpTarget = MaxHP;
        MpTarget = MaxMP;
        FireEvent(CharacterEvents.Kind.HP);
        FireEvent(CharacterEvents.Kind.MP);
    }

    private void ChangeHealth(int by)
    {
        HpTarget = Math.Clamp(_hpTarget + by, 0, MaxHP);
        FireEvent(CharacterEvents.Kind.HP);
    }

    private void ChangeMana(int by)
    {
        MpTarget = Math.Clamp(_mpTarget + by, 0, MaxMP);
        FireEvent(CharacterEvents.Kind.MP);
    }

    /// <summary>What is left of the recovery once a running wound or poison is paid off.</summary>
    private int HealConditionFirst(Condition.ConditionType type, int amount)
    {
        if (Marked || FindCondition(type) is not { } condition)
            return amount;
        var owed = ConditionDamages.GetValueOrDefault(condition);
        if (amount < owed)
        {
            ConditionDamages[condition] = owed - amount;
            return 0;
        }

        RemoveCondition(type);
        return amount - owed;
    }

    // "+0" too: a wound or a poison has taken it all, and the potion wasn't for nothing.
    private void ShowGain(float amount, Colour colour) => ShowFloater($"+{amount:0}", 0, colour, useHalfBold: true, enableColorTween: false);
}
