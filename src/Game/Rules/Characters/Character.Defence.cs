namespace FiveChairs.Game;

public abstract partial class Character
{
    private const float DefaultResistanceCap = 0.5f;

    private static readonly Colour MissColour = new(0.5f, 0.5f, 0.5f);

    private bool _wasImmortal;

    public float RedirectDamagePercentage => GetAllPassiveBonuses(SkillsEnum.None, ItemAttributeType.DamageRedirect);

    public float NullifyDamagePercentage => GetAllPassiveBonuses(SkillsEnum.None, ItemAttributeType.DamageNullify);

    /// <summary>The largest share of a hit that resistance can take off.</summary>
    public float DamageResistanceCap =>
        GetAllPassiveBonuses(SkillsEnum.DamageResistanceCap, ItemAttributeType.Nothing) is > 0 and var cap ? cap : DefaultResistanceCap;

    public int ResistDamage
    {
        get
        {
            var resistance = BaseResistDamage + PassiveResistDamage;
            if (this is MonsterCharacter)
                resistance += GameManager.Current?.GetEnemyResistDamage() ?? 0;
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
            if ((IsPlayer ? session.PlayersAlive() : session.MonsterManager.MonstersAlive) >= 2)
                return _wasImmortal = true;
            if (_wasImmortal && this is MonsterCharacter monster)
            {
                TableState.Current?.InBattleChat = true;
                ITalk.Current?.RandomChat(ChatCategory.ImmortalOff, 1, monster.ChatIndex);
                TableState.Current?.InBattleChat = false;
            }

            return _wasImmortal = false;
        }
    }

    private static bool RollsWithinShare(float share) => share * 100 > 1 && share * 100 > Dice.Rules.Next(1, 100);

    private void ShowMiss()
    {
        if (ICombatLabels.Current is not null)
            ShowFloater(Texts.Current.Get("Floater_Dodge"), 0, MissColour, useHalfBold: false, enableColorTween: false);
    }

    private bool Ricochets(int dmg, bool armorPiercing)
    {
        if (!RollsWithinShare(RedirectDamagePercentage))
            return false;
        GameManager.Instance.MonsterManager.GetRandomAliveMonster()?.ApplyDamage(dmg, "", false, armorPiercing, null, null);
        ShowFloaterText("Floater_Ricochet");
        CreateEffect("reflect");
        return true;
    }

    private bool Dodges(int dmg)
    {
        if (dmg == 0 || !RollsWithinShare(NullifyDamagePercentage))
            return false;
        Events.RaiseHitAvoided(this);
        ShowMiss();
        CreateEffect("skill-fx/acrobatics");
        return true;
    }

    /// <summary>Skills that split a hit with the own mana, a summon or the others; answers those that pass it on.</summary>
    private List<Skill> DivideHit(ref int health, ref int mana, bool isMirrored)
    {
        var sharing = new List<Skill>();
        foreach (var skill in SkillsTriggerOnReceivingDamage)
        {
            if (skill.DivideIncomingDamageHpMp)
            {
                var part = Math.Min(health / 2, _mpTarget - mana);
                mana += part;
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
                health = Rounded(health / (float)Math.Max(1, GameManager.Instance.MonsterManager.MonstersAlive));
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

    private void SurviveFatalHit(ref int health, ref int mana)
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
}
