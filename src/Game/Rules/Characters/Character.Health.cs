namespace FiveChairs.Game;

public abstract partial class Character
{
    private const float BarSeconds = 0.5f;

    private static readonly Colour HealColour = new(0.2f, 0.8f, 0.2f);
    private static readonly Colour ManaColour = new(0.4f, 0.4f, 0.9f);

    private Tween? _hpTween;
    private Tween? _mpTween;
    private int _hpTarget = 1;
    private int _mpTarget = 1;

    public int maxHP { get; private set; } = 1;

    public int maxMP { get; protected set; } = 1;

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

    /// <summary>The furniture changed: everyone at the table gains or loses.</summary>
    public static void FurnitureChanged()
    {
        foreach (var member in Scene.Current.Find<GameManager>()?.players.Values ?? [])
            member.UpdateStats();
    }

    public int GetBaseMaxHP()
    {
        var points = 15f * ((Level * bodytotal) - Level + bodytotal + mindtotal);
        points = Relieved(points, 3000);
        if (!isPlayer && Level == 1)
            points /= 3;
        return BaseMaximum(points);
    }

    public int GetBaseMaxMP() => BaseMaximum(Relieved(20f * ((Level * mindtotal) - Level + bodytotal + mindtotal), 4000));

    public void UpdateStats()
    {
        UpdateMaxHP();
        UpdateMaxMP();
    }

    public void UpdateMaxHP()
    {
        var old = maxHP;
        maxHP = Math.Max(1, Rounded((1 + PassiveHPPercentage) * (GetBaseMaxHP() + PassiveMaxHP)));
        if (DoubleHp)
            maxHP *= 2;
        if (hpTarget > maxHP)
            hpTarget = maxHP;
        if (maxHP != old)
            FireEvent(CharacterEvents.Kind.HP);
    }

    public virtual void UpdateMaxMP()
    {
        var old = maxMP;
        maxMP = Math.Max(0, Rounded((1 + PassiveMPPercentage) * (GetBaseMaxMP() + PassiveMaxMP)));
        if (DoubleMp)
            maxMP *= 2;
        if (mpTarget > maxMP)
            mpTarget = maxMP;
        if (maxMP != old)
            FireEvent(CharacterEvents.Kind.MP);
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
            ChangeHealth(-health);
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

    private int BaseMaximum(float points) => Math.Max(1, Rounded(isElite ? points * 1.5f : points));

    // Campaigns played anew have much stronger monsters; the strongest get some of it back.
    private float Relieved(float points, int relief)
    {
        var relieved = this is MonsterCharacter ? points - (GameManager.NewGamePlusRound * relief) : points;
        return relieved > 0 ? relieved : points;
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

    /// <summary>Lets a shown number run to its new value; at once where nobody sees it.</summary>
    private void CountTo(ref Tween? tween, int from, int to, Action<int> show)
    {
        tween?.Stop();
        tween = null;
        if (from == to || !_initialized || !IsActiveInScene)
        {
            show(to);
            return;
        }

        tween = Scene.Current.Tweens.Start(this, BarSeconds, share => show(share >= 1 ? to : Between(from, to, share)));
    }

    /// <summary>As <see cref="CountTo"/>, but hands on only what was added since the last frame.</summary>
    private void CountUp(ref Tween? tween, int from, int to, Action<int> add, float seconds)
    {
        tween?.Stop();
        tween = null;
        if (!_initialized || !IsActiveInScene)
        {
            add(to - from);
            return;
        }

        var last = from;
        tween = Scene.Current.Tweens.Start(this, seconds, share =>
        {
            var now = share >= 1 ? to : Between(from, to, share);
            add(now - last);
            last = now;
        });
    }

    private static int Between(int from, int to, float share)
    {
        var eased = share * share * (3 - (2 * share));
        return Math.Clamp((int)MathF.Ceiling((eased * to) + ((1 - eased) * from)), Math.Min(from, to), Math.Max(from, to));
    }
}
