namespace FiveChairs.Game;

public sealed partial class Skill
{
    private const string Sheet = "Skills";
    private const string ExposureTag = "[Exposure]"; // how many of the enemies' attacks its caster draws

    public string SkillName => Texts.Current.Get("Skill_Name_" + Name, Sheet);

    /// <summary>Without the remark in brackets that names of passive skills end with.</summary>
    public string SkillNameUpgrade => IsPassive && SkillName.IndexOf('(', StringComparison.Ordinal) is > 0 and var bracket
        ? SkillName[..bracket].TrimEnd()
        : SkillName;

    public string UpgradeQuestion =>
        Texts.Current.Get(LearntLevel == 0 ? "Sheet_LearnSkillQuestion" : "Sheet_UpgradeSkillQuestion", Texts.DefaultSheet, SkillNameUpgrade);

    public string Description => GetDynamicDescription(false);

    /// <summary>What the next level adds.</summary>
    public string UpgradeDescription => GetDynamicDescription(true);

    public string DescriptionDamage => DynamicDescriptionDamage();

    /// <summary>The description in the battle menu, before anybody is aimed at.</summary>
    public string DescriptionInFight => DescribeInFight(SureVictim);

    /// <summary>The damage beside it.</summary>
    public string DamageInFight => DynamicDescriptionDamage(SureVictim);

    // With no choice of a target, what the enemies resist is known at once.
    private Character? SureVictim => TargetsEnemies && !IsTargetable ? GameManager.Instance.MonsterManager.GetAllMonsters(includingDead: false).FirstOrDefault() : null;

    /// <summary>The description as it holds at the table now: its damage is that of <see cref="DynamicDescriptionDamage"/>.</summary>
    public string DescribeInFight(Character? victim = null) => GetDynamicDescription(false, Damage < 1 ? "" : DamageRange(victim), victim);

    public string GetDynamicDescription(bool isUpgrade) => GetDynamicDescription(isUpgrade, "");

    private string GetDynamicDescription(bool isUpgrade, string damage, Character? victim = null)
    {
        var inBestiary = IScreens.Current?.CurrentPanelState == PanelStates.Bestiary;
        var key = isUpgrade ? "Skill_Upgrade_" : inBestiary ? "Skill_Monster_" : "Skill_";
        if (!isUpgrade && !Texts.Current.Has(key + Name, Sheet))
            key = inBestiary ? "Skill_" : "Skill_Monster_"; // most skills have a text for one side only
        var text = Texts.Current.Get(key + Name, Sheet);
        if (damage.Length > 0)
            text = ReplaceTagWithValue(text, Tag(TagName(SkillsEnum.Damage), false), damage);
        if (victim is not null && Condition is { } ailment && Condition.IsDamagingType(ailment.Type))
            text = ReplaceTagWithValue(text, Tag(TagName(SkillsEnum.ConditionDamage), false), $"{victim.ForecastAilment(ailment, ailment.BaseDamage * ConditionDamage)}");
        if (text.Contains(ExposureTag, StringComparison.Ordinal))
            text = ReplaceTagWithValue(text, ExposureTag, $"{ExposureWhileItLasts * 100:0}%");
        text = ReplaceTags(text, isUpgrade, false);
        foreach (var chained in (IEnumerable<Skill?>)[.. CallbackSkills, PassiveCallBackSkill, PrefiredSkill])
        {
            if (chained is not null)
                text = CopyForUse(chained, LearntLevel).ReplaceTags(text, isUpgrade, true);
        }

        return text;
    }

    private float ExposureWhileItLasts => Helper.Exposure(
        Caster,
        sample: Caster is PlayerCharacter member && !GameManager.Instance.Players.Values.Contains(member),
        more: Caster?.Buffs.Exists(buff => buff.Skill?.Name == Name) == true ? 0 : Aggro);

    /// <summary>What a hit would do, for the choice of a target; empty when it hurts nobody.</summary>
    /// <param name="victim">Counts in what this one resists.</param>
    public string DynamicDescriptionDamage(Character? victim = null) =>
        DamageRange(victim) is { Length: > 0 } range ? Texts.Current.Get("ChooseTarget_Damage", Texts.DefaultSheet, range) : "";

    private string DamageRange(Character? victim)
    {
        var (low, high) = (0, 0);
        if (victim is not null)
        {
            (low, high) = ForecastDamage(victim);
        }
        else if (Damage >= 1)
        {
            (low, high) = ((int)MathF.Round(WithBonuses(WithWeakness(MinDamage), User, null)), (int)MathF.Round(WithBonuses(WithWeakness(MaxDamage), User, null)));
        }
        else if (PerformAttack)
        {
            var factor = User.DamageFactor(null, AttackBonus) * (1 + ExtraAttack);
            (low, high) = ((int)MathF.Round(factor * (User.AttackMin + AttackStats)), (int)MathF.Round(factor * (User.AttackMax + AttackStats)));
        }

        if (low == 0 && high == 0)
            return "";
        return low == high ? Helper.NumberToHuman(low) : $"{Helper.NumberToHuman(low)}-{Helper.NumberToHuman(high)}";
    }

    /// <summary>The least and the most that it takes from anyone whom it reaches from this victim: some resist more than others.</summary>
    /// <param name="victim">Nobody in particular when null.</param>
    public (int Low, int High) ForecastDamage(Character? victim)
    {
        if (victim is null)
            return ForecastHit(null);
        List<Character> all = TargetRandomEnemy ? [.. GameManager.Instance.MonsterManager.GetAllMonsters(includingDead: false)] : TargetsInReach(victim);
        var hits = all.FindAll(static reached => !reached.IsDead).ConvertAll(ForecastHit);
        return hits.Count == 0 ? default : (hits.Min(static hit => hit.Low), hits.Max(static hit => hit.High));
    }

    private (int Low, int High) ForecastHit(Character? victim)
    {
        if (Damage >= 1)
            return (ForecastHit(victim, MinDamage), ForecastHit(victim, MaxDamage));
        if (!PerformAttack)
            return default;
        var weakness = IsKnownSuperEffectiveAgainst(victim) ? SuperEffectiveAttack + User.SuperEffectiveBonus : 0;
        var (low, high) = User.ForecastAttack(victim, AttackBonus + weakness, basicAttack: false);
        return (low * (1 + ExtraAttack), high * (1 + ExtraAttack));
    }

    private int ForecastHit(Character? victim, int damage)
    {
        damage = WithWeakness(damage);
        if (IsKnownSuperEffectiveAgainst(victim))
            damage = WhenSuperEffective(damage);
        return User.ForecastHit(victim, (int)WithBonuses(damage, User, victim)); // a hit is rounded down
    }

    private int WithWeakness(int damage) => User.HasCondition(Condition.ConditionType.Weakness) ? damage / 2 : damage;
}
