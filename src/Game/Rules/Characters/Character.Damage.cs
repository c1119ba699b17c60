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

    /// <summary>Whoever else hurt it last; nobody when a friend passed the hit on, or when it was an answer itself.</summary>
    public Character? ReflectTarget { get; set; }

    /// <summary>Its passive skills add to its attacks.</summary>
    public bool AllowOffensivePassiveActivation { get; set; } = true;

    public float DoubleBestiaryBonusDamage => GetAllPassiveBonuses(SkillsEnum.None, ItemAttributeType.DoubleBestiaryBonusDamage);

    public int DamageBonusToWorseInitiative => GetPassiveSkillBonusesInt(SkillsEnum.ExtraDamageToWorseInitiative);

    public bool ArmorPiercing => GetItemBonusesBool(ItemAttributeType.ArmorPiercing);

    /// <summary>What hurt it last, and why so much.</summary>
    public Blow? LatestBlow { get; private set; }

    /// <summary>Hurts another one, with all that this attacker adds.</summary>
    public void DamageTarget(Character target, Blow blow, string effect = "")
    {
        if (BonusAgainstSlower(target) > 0 && Skills.Find(static s => s.ExtraDamageToWorseInitiative > 0) is { } quick)
            CreateEffect(quick.EffectName, audioEffect: quick.AudioEffect);
        blow.AddAdvantage(this);
        Hurt(target, blow, effect);
    }

    /// <inheritdoc cref="DamageTarget(Character, Blow, string)"/>
    public void DamageTarget(Character target, int damage, string effect, Skill? skill) =>
        DamageTarget(target, Blow.Of(damage, target, skill, ArmorPiercing), effect);

    /// <summary>Hurts another one by exactly this much, whatever it wears.</summary>
    public void PureDamageTarget(Character target, int damage, string effect, Skill? skill) =>
        Hurt(target, Blow.Of(damage, target, skill, isPiercing: true), effect);

    /// <param name="realDamage">A blow: it also ends what waits for one.</param>
    /// <param name="cause">What hurts: a skill, an ailment, a thing.</param>
    public void ApplyDamage(int dmg, string effect = "", bool realDamage = false, bool armorPiercing = false, Character? caster = null, INamed? cause = null) =>
        ApplyDamage(Blow.Of(dmg, this, cause, armorPiercing), effect, realDamage, caster);

    public void ApplyDamage(Blow blow, string effect, bool realDamage, Character? caster)
    {
        if (IsDead)
            return;
        // Else an answer would come back to it, again and again; and the confused may hit themselves.
        ReflectTarget = blow.IsPassedOn || blow.IsAnswer || caster == this ? null : caster;
        if (Buffs.Exists(StopsEverything))
            blow.Stop(BlowReason.Blocked);
        TakeDamage(blow);
        CreateEffect(effect);
        if (realDamage)
            RemoveBuffs(Buff.DeactivateCondition.WaitForPhysicalDamage);
        RemoveBuffs(Buff.DeactivateCondition.WaitForAnyDamage);
    }

    public void TakeDamage(int dmg, bool armorPiercing, Skill? dmgSkill) => TakeDamage(Blow.Of(dmg, this, dmgSkill, armorPiercing));

    /// <summary>The defender's side of a hit. The dead feel nothing.</summary>
    public void TakeDamage(Blow blow)
    {
        if (IsDead)
            return;
        if (Immortal)
            blow.Stop(BlowReason.Immortal);
        if (Ricochets(blow) || Dodges(blow))
            return;
        if (blow.Damage < 1)
        {
            ShowNoLoss(blow);
            return;
        }

        Events.RaiseDamageReceived(this, blow.Cause as Skill);
        if (blow.IsCritical)
            MediaLibrary.PlayCriticalHitSound();
        else
            MediaLibrary.PlayCharacterHitSound();
        if (Cheats.IgnoreAllDamage)
            return;

        var unarmoured = blow.Damage;
        blow.MeetArmour();
        var blocked = unarmoured - blow.Damage;
        var sharing = blow.Divide();
        blow.Spare();
        Remember(blow);

        HpTarget = Math.Clamp(_hpTarget - blow.Damage, LeastHealth, MaxHP);
        MpTarget = Math.Clamp(_mpTarget - blow.Mana, 0, MaxMP);
        ShowLoss(blow.Damage, HealthLossColour);
        ShowLoss(blow.Mana, ManaLossColour);
        if (blocked > 0 && ICombatLabels.Current is not null && Buffs.Exists(static buff => buff.DamageResistance > 0))
        {
            var news = Texts.Current.Get("Battle_Floater_Blocked", Texts.DefaultSheet, NumberText.Of(blocked));
            ShowFloater(news, 0, BlockedColour, useHalfBold: false, enableColorTween: false);
        }

        LastDamageReceived = blow.Damage;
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
        FireEvent(CharacterEvents.Kind.MP);
    }

    /// <summary>Damage that comes with an effect: it lands when the effect does.</summary>
    public IEnumerator<Wait> DelayedDamage(int dmg, string effect, string audioEffect, bool isCritical)
    {
        if (effect.Length > 0)
        {
            CreateEffect(effect, audioEffect: audioEffect);
            if (_delayedDamageDelayTime > 0)
                yield return Wait.Seconds(_delayedDamageDelayTime);
        }

        TakeDamage(Blow.Of(dmg, this, cause: null, isPiercing: false, isCritical));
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

    /// <summary>What its quickness adds to a hit on somebody whose turn comes later.</summary>
    public int BonusAgainstSlower(Character target) =>
        AllowOffensivePassiveActivation && DamageBonusToWorseInitiative is > 0 and var bonus && IsSoonerInTurnOrder(target) ? bonus : 0;

    private static bool StopsEverything(Buff buff) => buff.Skill is { BlockAllDamage: true };

    private void Hurt(Character target, Blow blow, string effect)
    {
        if (target.IsDead)
            return;
        target.ApplyDamage(blow, effect, realDamage: true, caster: this);
        if (target.IsDead)
            StatsCenter.KillerCharacter(this);
    }

    private void ShowNoLoss(Blow blow)
    {
        Remember(blow);
        ShowFloater("0", 0, useHalfBold: true);
        MediaLibrary.PlayCoverSound();
    }

    private void Remember(Blow blow)
    {
        LatestBlow = blow;
        if (ICombatLabels.Current is not null) // nobody reads it after thousands of simulated battles
            Log.Info($"{Name} loses {blow.Damage}: {blow}", "battle");
    }
}
