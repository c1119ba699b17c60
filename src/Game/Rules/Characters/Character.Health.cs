namespace FiveChairs.Game;

public abstract partial class Character
{
    private static readonly Colour HealColour = new(0.2f, 0.8f, 0.2f);
    private static readonly Colour ManaColour = new(0.4f, 0.4f, 0.9f);

    private Tween? _hpTween;
    private Tween? _mpTween;
    private int _hpTarget = 1;
    private int _mpTarget = 1;

    /// <summary>Health as shown; it follows <see cref="hpTarget"/>.</summary>
    public int hp { get; set; } = 1;

    public int mp { get; set; } = 1;

    /// <summary>Health by the rules.</summary>
    public int hpTarget
    {
        get => _hpTarget;
        set
        {
            _hpTarget = Math.Min(value, maxHP);
            CountTo(ref _hpTween, hp, _hpTarget, shown => hp = shown);
        }
    }

    public int mpTarget
    {
        get => _mpTarget;
        set
        {
            _mpTarget = Math.Min(value, maxMP);
            CountTo(ref _mpTween, mp, _mpTarget, shown => mp = shown);
        }
    }

    /// <summary>Heals a share of the maximum.</summary>
    public void Heal(float share, bool floaters)
    {
        if (share == 0 || isDead || _hpTarget == maxHP)
            return;
        if (floaters)
            ShowGain(MathF.Min(maxHP * share, maxHP - _hpTarget), HealColour);
        ChangeHealth(Math.Max(1, (int)MathF.Ceiling(maxHP * share)));
    }

    /// <summary>Heals an amount. A wound takes its part first.</summary>
    public void Heal(int amount)
    {
        if (amount == 0 || isDead)
            return;
        RemoveBuffs(Buff.DeactivateCondition.waitForHeal);
        amount = PayOff(Condition.ConditionType.Wound, amount);
        if (_hpTarget == maxHP)
            return;
        var bonus = 1f;
        foreach (var buff in buffs)
            bonus += buff.healbonusPercentage;
        amount = Rounded(bonus * amount);
        if (HasCondition(Condition.ConditionType.Toothache))
            amount /= 2;
        amount = Math.Min(amount, maxHP - _hpTarget);
        ShowGain(amount, HealColour);
        ChangeHealth(amount);
    }

    public void RecoverMana(float share, bool floaters)
    {
        if (share == 0 || _mpTarget == maxMP)
            return;
        if (floaters)
            ShowGain(maxMP * share, ManaColour);
        ChangeMana(Math.Max(1, Rounded(maxMP * share)));
    }

    /// <summary>Restores an amount. Poison takes its part first.</summary>
    public void RecoverMana(int amount)
    {
        if (amount == 0 || _mpTarget == maxMP)
            return;
        amount = Math.Min(PayOff(Condition.ConditionType.Poison, amount), maxMP - _mpTarget);
        ShowGain(amount, ManaColour);
        ChangeMana(amount);
    }

    public void SetHealth(int amount, bool instant)
    {
        amount = Math.Clamp(amount, 0, maxHP);
        if (instant)
            hp = amount;
        hpTarget = amount;
        FireEvent(CharacterEvents.Kind.HP);
    }

    public void SetMana(int amount, bool instant)
    {
        amount = Math.Clamp(amount, 0, maxMP);
        if (instant)
            mp = amount;
        mpTarget = amount;
        FireEvent(CharacterEvents.Kind.MP);
    }

    /// <summary>Pays mana; what is missing is paid with health.</summary>
    public void SpendMana(int amount)
    {
        if (Cheats.IgnoreAllManaCost)
            return;
        var mana = _mpTarget; // the shown value still runs down after an earlier cost
        var health = Math.Max(0, amount - mana) + (HasCondition(Condition.ConditionType.Exhaust) ? amount : 0);
        if (health > 0)
            ChangeHealth(-Math.Min(health, Math.Max(0, _hpTarget - 1))); // nobody dies of a price
        mpTarget = Math.Clamp(mana - amount, 0, maxMP);
        if (amount >= mana)
            UseSkills(PassiveTriggerOnOverSpendOfMana);
        FireEvent(CharacterEvents.Kind.MP);
    }

    public void Rest(int amount)
    {
        if (isDead)
            return;
        Heal(amount + bodytotal);
        RecoverMana(amount + mindtotal);
    }

    public void Rest(float share)
    {
        if (isDead)
            return;
        Heal(share, false);
        RecoverMana(share, false);
    }

    public void FullHeal()
    {
        hpTarget = maxHP;
        mpTarget = maxMP;
        FireEvent(CharacterEvents.Kind.HP);
        FireEvent(CharacterEvents.Kind.MP);
    }

    private void ChangeHealth(int by)
    {
        hpTarget = Math.Clamp(_hpTarget + by, 0, maxHP);
        FireEvent(CharacterEvents.Kind.HP);
    }

    private void ChangeMana(int by)
    {
        mpTarget = Math.Clamp(_mpTarget + by, 0, maxMP);
        FireEvent(CharacterEvents.Kind.MP);
    }

    /// <summary>What is left of the recovery once a running wound or poison is paid off.</summary>
    private int PayOff(Condition.ConditionType type, int amount)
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

    private void ShowGain(float amount, Colour colour) => ShowFloater($"+{amount:0}", 0, colour, useHalfBold: true, enableColorTween: false);
}
