namespace FiveChairs.Game;

public sealed partial class Skill
{
    private const string Sheet = "Skills";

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

    public string DescriptionInFight => DescribeInFight();

    /// <summary>The description as it holds at the table now: its damage is that of <see cref="DynamicDescriptionDamage"/>.</summary>
    public string DescribeInFight(Character? victim = null) => GetDynamicDescription(false, Damage < 1 ? "" : DamageRange(victim), victim);

    public string GetDynamicDescription(bool isUpgrade) => GetDynamicDescription(isUpgrade, "");

    private string GetDynamicDescription(bool isUpgrade, string damage, Character? victim = null)
    {
        var inBestiary = ScreenHelper.Current?.CurrentPanelState == PanelStates.Bestiary;
        var key = isUpgrade ? "Skill_Upgrade_" : inBestiary ? "Skill_Monster_" : "Skill_";
        if (!isUpgrade && !Texts.Current.Has(key + Name, Sheet))
            key = inBestiary ? "Skill_" : "Skill_Monster_"; // most skills have a text for one side only
        var text = Texts.Current.Get(key + Name, Sheet);
        if (damage.Length > 0)
            text = ReplaceTagWithValue(text, Tag(TagName(SkillsEnum.Damage), false), damage);
        if (victim is not null && Condition is { } ailment && Condition.IsDamagingType(ailment.Type))
            text = ReplaceTagWithValue(text, Tag(TagName(SkillsEnum.ConditionDamage), false), $"{victim.ForecastAilment(ailment, ailment.BaseDamage * ConditionDamage)}");
        text = ReplaceTags(text, isUpgrade, false);
        foreach (var chained in (IEnumerable<Skill?>)[.. CallbackSkills, PassiveCallBackSkill, PrefiredSkill])
        {
            if (chained is not null)
                text = CopyForUse(chained, LearntLevel).ReplaceTags(text, isUpgrade, true);
        }

        return text;
    }

    /// <summary>What a hit would do, for the choice of a target; empty when it hurts nobody.</summary>
    /// <param name="victim">Counts in what this one resists.</param>
    public string DynamicDescriptionDamage(Character? victim = null) =>
        DamageRange(victim) is { Length: > 0 } range ? Texts.Current.Get("ChooseTarget_Damage", Texts.DefaultSheet, range) : "";

    // Whom a blow reaches besides the victim may resist more, or less.
    private string DamageRange(Character? victim)
    {
        var (min, max) = (0f, 0f);
        if (Damage >= 1)
        {
            (min, max) = (WithBonuses(WithWeakness(MinDamage), User, victim), WithBonuses(WithWeakness(MaxDamage), User, victim));
        }
        else if (PerformAttack)
        {
            var factor = AttackBonus * (1 + ExtraAttack);
            (min, max) = (factor * (User.AttackMin + AttackStats), factor * (User.AttackMax + AttackStats));
        }

        var (low, high) = ((int)MathF.Round(min), (int)MathF.Round(max));
        if (low == 0 && high == 0)
            return "";
        if (victim is not null && Damage >= 1)
        {
            var hits = TargetsInReach(victim).FindAll(static reached => !reached.IsDead).ConvertAll(Forecast);
            (low, high) = (hits.Min(static hit => hit.Low), hits.Max(static hit => hit.High));
        }
        else if (victim is not null)
        {
            (low, high) = User.ForecastAttack(victim, AttackBonus + (IsKnownSuperEffectiveAgainst(victim) ? SuperEffectiveAttack + User.SuperEffectiveBonus : 0), basicAttack: false);
            (low, high) = (low * (1 + ExtraAttack), high * (1 + ExtraAttack));
        }

        return low == high ? Helper.NumberToHuman(low) : $"{Helper.NumberToHuman(low)}-{Helper.NumberToHuman(high)}";

        (int Low, int High) Forecast(Character reached) => (
            ForecastHit(reached, MinDamage),
            ForecastHit(reached, MaxDamage));
    }

    private int ForecastHit(Character victim, int damage)
    {
        damage = WithWeakness(damage);
        if (IsKnownSuperEffectiveAgainst(victim))
            damage = WhenSuperEffective(damage);
        return User.ForecastHit(victim, (int)WithBonuses(damage, User, victim)); // a hit is rounded down
    }

    private int WithWeakness(int damage) => User.HasCondition(Condition.ConditionType.Weakness) ? damage / 2 : damage;
}
