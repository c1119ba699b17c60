namespace FiveChairs.Game;

public abstract partial class Character
{
    private const float DefaultResistanceCap = 0.5f;
    private const float LowShare = 0.2f;

    private static readonly Colour HealthLossColour = new(1, 0, 0);
    private static readonly Colour ManaLossColour = new(0, 0, 1);

    private bool _wasImmortal;

    /// <summary>Health lost by the latest hit.</summary>
    public int LastDamageReceived { get; set; }

    /// <summary>What skills that share damage pass on.</summary>
    public int DamageToMirror { get; set; }

    /// <summary>Whoever hurt it last.</summary>
    public Character? ReflectTarget { get; set; }

    /// <summary>Its passive skills add to its attacks.</summary>
    public bool AllowOffensivePassiveActivation { get; set; } = true;

    public float RedirectDamagePercentage => GetAllPassiveBonuses(SkillsEnum.None, ItemAttributeType.DamageRedirect);

    public float NullifyDamagePercentage => GetAllPassiveBonuses(SkillsEnum.None, ItemAttributeType.DamageNullify);

    public float DoubleBestiaryBonusDamage => GetAllPassiveBonuses(SkillsEnum.None, ItemAttributeType.DoubleBestiaryBonusDamage);

    public int DamageBonusToWorseInitiative => GetPassiveSkillBonusesInt(SkillsEnum.ExtraDamageToWorseInitiative);

    public bool ArmorPiercing => GetItemBonusesBool(ItemAttributeType.ArmorPiercing);

    /// <summary>The largest share of a hit that resistance can take off.</summary>
    public float DamageResistanceCap =>
        GetAllPassiveBonuses(SkillsEnum.DamageResistanceCap, ItemAttributeType.Nothing) is > 0 and var cap ? cap : DefaultResistanceCap;

    public int ResistDamage
    {
        get
        {
            var resistance = resistDamage + PassiveResistDamage;
            if (this is MonsterCharacter)
                resistance += Scene.Current.Find<GameManager>()?.GetEnemyResistDamage() ?? 0;
            resistance = Math.Max(0, resistance);
            return resistance + Rounded(resistance * PassiveDRPercentage);
        }
    }

    /// <summary>While another of its side lives. Says once when that is over.</summary>
    public bool Immortal
    {
        get
        {
            if (!GetPassiveSkillBonusesBool(SkillsEnum.Immortality))
                return false;
            var session = GameManager.Instance;
            if ((isPlayer ? session.PlayersAlive() : session.monsterManager.MonstersAlive) >= 2)
                return _wasImmortal = true;
            if (_wasImmortal && this is MonsterCharacter monster)
            {
                MasterManager.Instance?.inBattleChat = true;
                ITableTalk.Current?.RandomChat(ChatCategory.ImmortalOff, 1, monster.ChatIndex);
                MasterManager.Instance?.inBattleChat = false;
            }

            return _wasImmortal = false;
        }
    }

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
            ITableTalk.Current?.RandomChat(ChatCategory.HPLow, 0.5f, position);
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

    private static bool Succeeds(float share) => share * 100 > 1 && share * 100 > Dice.Rules.Next(1, 100);

    private void Hurt(Character target, int damage, string effect, bool armorPiercing, Skill? skill)
    {
        if (target.isDead)
            return;
        target.ApplyDamage(damage, effect, true, armorPiercing, this, skill);
        if (target.isDead)
            StatsCenter.KillerCharacter(this);
    }

    private bool Ricochets(int dmg, bool armorPiercing)
    {
        if (!Succeeds(RedirectDamagePercentage))
            return false;
        GameManager.Instance.monsterManager.GetRandomAliveMonster()?.ApplyDamage(dmg, "", false, armorPiercing, null, null);
        ShowFloaterText("Floater_Ricochet");
        CreateEffect("reflect");
        return true;
    }

    private bool Dodges(int dmg)
    {
        if (dmg == 0 || !Succeeds(NullifyDamagePercentage))
            return false;
        ShowFloaterText("Floater_Dodge");
        CreateEffect("skill-fx/acrobatics");
        return true;
    }

    /// <summary>Skills that split a hit with the own mana, a summon or the others; answers those that pass it on.</summary>
    private List<Skill> Divide(ref int health, ref int mana, bool isMirrored)
    {
        var sharing = new List<Skill>();
        foreach (var skill in SkillsTriggerOnReceivingDamage)
        {
            if (skill.DivideIncomingDamageHpMp)
            {
                var part = Math.Min(health / 2, _mpTarget);
                mana = part;
                health -= part;
                if (part >= 1)
                    UseSkills([skill]);
            }
            else if (skill.SummonDivideCasterCurrentHp)
            {
                if (health < _hpTarget - 1)
                    UseSkills([skill]);
            }
            else if (!isMirrored && skill.DivideDamageParty)
            {
                health = Rounded(health / (float)Math.Max(1, GameManager.Instance.monsterManager.MonstersAlive));
                DamageToMirror = health;
                sharing.Add(skill);
            }
            else if (!isMirrored && skill.ShareDamageParty)
            {
                DamageToMirror = health;
                sharing.Add(skill);
            }
        }

        return sharing;
    }

    private void TakeLastChance(ref int health, ref int mana)
    {
        if (health < _hpTarget)
            return;
        if (_hpTarget >= 2 && GetItemBonusesBool(ItemAttributeType.LifeSaver))
        {
            CreateEffect("lifesaver", audioEffect: "resurrect");
            health = _hpTarget - 1;
            return;
        }

        foreach (var skill in PassiveTriggerOnOutOfHealth)
        {
            if (!skill.CanUseMpAsHp)
                continue;
            var part = Math.Clamp(health - _hpTarget + 1, 0, _mpTarget - mana);
            mana += part;
            health -= part;
        }
    }

    private void ShowHit()
    {
        if (this is PlayerCharacter { HasSummonedMinion: true, Summon: { } ally } member)
        {
            if (ally.DamageTreshold <= LastDamageReceived)
                member.ClearSummonedMinions();
        }
        else if (!isPlayer)
        {
            ShakeIfSeen();
        }

        BlinkRed();
        if (isPlayer && _hpTarget >= 1 && _hpTarget < LowShare * maxHP)
            ITableTalk.Current?.RandomChat(ChatCategory.HPLow, 0.5f, position);
    }

    private void ReactToHit()
    {
        if (_hpTarget == 1)
            UseSkills(PassiveTriggerOnOutOfHealth);
        UseSkills(SkillsTriggerOnDamageReceived);
        if (buffs.Find(static buff => buff is { deactivateCondition: Buff.DeactivateCondition.damageDepletesValue, Skill: not null }) is { Skill: { } skill } shield)
            WearOut(shield, skill);
    }

    private void WearOut(Buff shield, Skill skill)
    {
        foreach (var child in skill.childskills)
        {
            var left = shield.GetBonus(child.skill, Condition.AttributeRollType.None) - LastDamageReceived;
            shield.SetBonus(child.skill, left);
            if (left > 0)
            {
                FireEvent(CharacterEvents.Kind.Stats);
                continue;
            }

            shield.Deactivate();
            return;
        }
    }

    private void ShowLoss(int amount, Colour colour)
    {
        if (amount >= 1)
            ShowFloater($"-{amount}", 0, colour, useHalfBold: true, enableColorTween: false);
    }

    private void ShakeIfSeen()
    {
        if (HasFigure && IsActiveInScene)
            Run(Shake());
    }

    private void BlinkRed()
    {
        if (BlinkWithDamage)
            BlinkWithColor(HealthLossColour, 0.1f);
    }

    private IEnumerator<Wait> Shake()
    {
        const float seconds = 0.3f;
        Object.PunchPosition(new(0.2f * Units.World * 0.1f, 0), seconds);
        yield return Wait.Seconds(seconds);
        Object.StopTweens();
        if (this is MonsterCharacter monster)
            monster.SnapToSlot();
    }
}
