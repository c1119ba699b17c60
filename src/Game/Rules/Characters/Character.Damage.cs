namespace FiveChairs.Game;

public abstract partial class Character
{
    private static readonly Colour HealthLossColour = new(1, 0, 0);
    private static readonly Colour ManaLossColour = new(0, 0, 1);
    private static readonly Colour BlockedColour = new(0.75f, 0.8f, 0.85f);

    /// <summary>Health lost by the latest hit.</summary>
    public int LastDamageReceived { get; set; }

    /// <summary>The story still needs whoever has some: no hit takes that.</summary>
    public int LeastHealth { get; set; }

    /// <summary>What skills that share damage pass on.</summary>
    public int DamageToMirror { get; set; }

    /// <summary>Whoever hurt it last.</summary>
    public Character? ReflectTarget { get; set; }

    /// <summary>Its passive skills add to its attacks.</summary>
    public bool AllowOffensivePassiveActivation { get; set; } = true;

    public float DoubleBestiaryBonusDamage => GetAllPassiveBonuses(SkillsEnum.None, ItemAttributeType.DoubleBestiaryBonusDamage);

    public int DamageBonusToWorseInitiative => GetPassiveSkillBonusesInt(SkillsEnum.ExtraDamageToWorseInitiative);

    public bool ArmorPiercing => GetItemBonusesBool(ItemAttributeType.ArmorPiercing);

    /// <summary>Hurts another one, with all that this attacker adds.</summary>
    public void DamageTarget(Character target, int damage, string effect, Skill? skill)
    {
        if (BonusAgainstSlower(target) > 0 && Skills.Find(static s => s.ExtraDamageToWorseInitiative > 0) is { } quick)
            CreateEffect(quick.EffectName, audioEffect: quick.AudioEffect);
        Hurt(target, WithBonusesAgainst(target, damage), effect, ArmorPiercing, skill);
    }

    /// <summary>Hurts another one by exactly this much, whatever it wears.</summary>
    public void PureDamageTarget(Character target, int damage, string effect, Skill? skill) =>
        Hurt(target, damage, effect, armorPiercing: true, skill);

    public void ApplyDamage(int dmg, string effect, bool realDamage, bool armorPiercing, Character? caster, Skill? skill)
    {
        if (IsDead)
            return;
        ReflectTarget = caster;
        if (Buffs.Exists(static buff => buff.Skill is { BlockAllDamage: true }))
            dmg = 0;
        TakeDamage(dmg, armorPiercing, skill);
        CreateEffect(effect);
        if (realDamage)
            RemoveBuffs(Buff.DeactivateCondition.WaitForPhysicalDamage);
        RemoveBuffs(Buff.DeactivateCondition.WaitForAnyDamage);
    }

    /// <summary>The defender's side of a hit. The dead feel nothing.</summary>
    public void TakeDamage(int dmg, bool armorPiercing, Skill? dmgSkill)
    {
        if (IsDead)
            return;
        if (Immortal)
            dmg = 0;
        if (Ricochets(dmg, armorPiercing) || Dodges(dmg))
            return;
        if (dmg < 1)
        {
            ShowFloater("0", 0, useHalfBold: true);
            return;
        }

        Events.RaiseDamageReceived(this, dmgSkill);
        MediaLibrary.PlayCharacterHitSound();
        if (Cheats.IgnoreAllDamage)
            return;

        var health = armorPiercing ? dmg : Helper.GetResistedDamage(dmg, ResistDamage, DamageResistanceCap);
        var blocked = dmg - health;
        var mana = 0;
        var sharing = DivideHit(ref health, ref mana, isMirrored: dmgSkill is { DamageMultiplyByReflected: not 0 });
        SurviveFatalHit(ref health, ref mana);

        HpTarget = Math.Clamp(_hpTarget - health, LeastHealth, MaxHP);
        MpTarget = Math.Clamp(_mpTarget - mana, 0, MaxMP);
        ShowLoss(health, HealthLossColour);
        ShowLoss(mana, ManaLossColour);
        if (blocked > 0 && ICombatLabels.Current is not null && Buffs.Exists(static buff => buff.DamageResistance > 0))
            ShowFloater(Texts.Current.Get("Battle_Floater_Blocked", Texts.DefaultSheet, NumberText.Of(blocked)), 0, BlockedColour, useHalfBold: false, enableColorTween: false);
        LastDamageReceived = health;
        ShowHit();
        if (_hpTarget >= 1)
            ReactToHit();
        else
            StartDying();

        FireEvent(CharacterEvents.Kind.HP);
        FireEvent(CharacterEvents.Kind.MP);
        UseSkills(sharing);
    }

    /// <summary>Drains mana: nothing protects from it, and nobody dies of it.</summary>
    public void DamageMP(int dmg)
    {
        if (dmg < 1)
        {
            ShowFloater("0", 0, useHalfBold: true);
            return;
        }

        ShowLoss(dmg, ManaLossColour);
        MpTarget = Math.Clamp(_mpTarget - dmg, 0, MaxMP);
        if (!IsPlayer)
            ShakeIfSeen();
        BlinkRed();
        if (IsPlayer && _mpTarget > 0 && _mpTarget < LowShare * MaxMP)
            ITalk.Current?.RandomChat(ChatCategory.HPLow, 0.5f, SeatIndex);
        FireEvent(CharacterEvents.Kind.MP);
    }

    /// <summary>Damage that comes with an effect: it lands when the effect does.</summary>
    public IEnumerator<Wait> DelayedDamage(int dmg, string effect, string audioEffect)
    {
        if (effect.Length > 0)
        {
            CreateEffect(effect, audioEffect: audioEffect);
            if (_delayedDamageDelayTime > 0)
                yield return Wait.Seconds(_delayedDamageDelayTime);
        }

        TakeDamage(dmg, false, null);
    }

    /// <summary>Whether it comes before the other in the order of turns.</summary>
    public bool IsSoonerInTurnOrder(Character other)
    {
        foreach (var character in BattleManager.Instance?.Initiative.Initiative ?? [])
        {
            if (character == this || character == other)
                return character == this;
        }

        return false;
    }

    private int WithBonusesAgainst(Character target, int damage)
    {
        if (target is MonsterCharacter && MonsterManual.Current?.GetSoftSpotBonus(target) is { } softSpot and not 0)
            damage += softSpot + (int)(DoubleBestiaryBonusDamage * softSpot);
        return damage + BonusAgainstSlower(target);
    }

    private int BonusAgainstSlower(Character target) =>
        AllowOffensivePassiveActivation && DamageBonusToWorseInitiative is > 0 and var bonus && IsSoonerInTurnOrder(target) ? bonus : 0;

    private void Hurt(Character target, int damage, string effect, bool armorPiercing, Skill? skill)
    {
        if (target.IsDead)
            return;
        target.ApplyDamage(damage, effect, true, armorPiercing, this, skill);
        if (target.IsDead)
            StatsCenter.KillerCharacter(this);
    }
}
