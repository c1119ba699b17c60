namespace FiveChairs.Game;

public abstract partial class Character
{
    private static readonly Colour HealthLossColour = new(1, 0, 0);
    private static readonly Colour ManaLossColour = new(0, 0, 1);

    /// <summary>Health lost by the latest hit.</summary>
    public int LastDamageReceived { get; set; }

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
        if (target is MonsterCharacter && IBestiary.Current?.GetSoftSpotBonus(target) is { } softSpot and not 0)
            damage += softSpot + (int)(DoubleBestiaryBonusDamage * softSpot);
        if (AllowOffensivePassiveActivation && DamageBonusToWorseInitiative is > 0 and var bonus && IsSoonerInTurnOrder(target))
        {
            damage += bonus;
            if (skills.Find(static s => s.ExtraDamageToWorseInitiative > 0) is { } quick)
                CreateEffect(quick.effect, audioEffect: quick.audioEffect);
        }

        Hurt(target, damage, effect, ArmorPiercing, skill);
    }

    /// <summary>Hurts another one by exactly this much, whatever it wears.</summary>
    public void PureDamageTarget(Character target, int damage, string effect, Skill? skill) =>
        Hurt(target, damage, effect, armorPiercing: true, skill);

    public void ApplyDamage(int dmg, string effect, bool realDamage, bool armorPiercing, Character? caster, Skill? skill)
    {
        if (isDead)
            return;
        ReflectTarget = caster;
        if (buffs.Exists(static buff => buff.Skill is { BlockAllDamage: true }))
            dmg = 0;
        TakeDamage(dmg, armorPiercing, skill);
        CreateEffect(effect);
        if (realDamage)
            RemoveBuffs(Buff.DeactivateCondition.waitForPhysicalDamage);
        RemoveBuffs(Buff.DeactivateCondition.waitForAnyDamage);
    }

    /// <summary>The defender's side of a hit. The dead feel nothing.</summary>
    public void TakeDamage(int dmg, bool armorPiercing, Skill? dmgSkill)
    {
        if (isDead)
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
        var mana = 0;
        var sharing = Divide(ref health, ref mana, isMirrored: dmgSkill is { DamageMultiplyByRelfected: not 0 });
        TakeLastChance(ref health, ref mana);

        hpTarget = Math.Clamp(_hpTarget - health, 0, maxHP);
        mpTarget = Math.Clamp(_mpTarget - mana, 0, maxMP);
        ShowLoss(health, HealthLossColour);
        ShowLoss(mana, ManaLossColour);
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
        mpTarget = Math.Clamp(_mpTarget - dmg, 0, maxMP);
        if (!isPlayer)
            ShakeIfSeen();
        BlinkRed();
        if (isPlayer && _mpTarget > 0 && _mpTarget < LowShare * maxMP)
            ChatManager.Instance?.RandomChat(ChatCategory.HPLow, 0.5f, position);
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
        foreach (var character in BattleManager.Instance?.Initiative.initiative ?? [])
        {
            if (character == this || character == other)
                return character == this;
        }

        return false;
    }

    private void Hurt(Character target, int damage, string effect, bool armorPiercing, Skill? skill)
    {
        if (target.isDead)
            return;
        target.ApplyDamage(damage, effect, true, armorPiercing, this, skill);
        if (target.isDead)
            StatsCenter.KillerCharacter(this);
    }
}
