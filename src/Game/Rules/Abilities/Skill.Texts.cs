namespace FiveChairs.Game;

public sealed partial class Skill
{
    private const string Sheet = "Skills";
    private const string ExposureTag = "[Exposure]"; // how many of the enemies' attacks its caster draws
    private const string SensesTag = "[SensesChance]"; // how often its caster's senses are quick enough

    public string SkillName => Texts.Current.Get("Skill_Name_" + Name, Sheet);

    /// <summary>Without the remark in brackets that names of passive skills end with.</summary>
    public string SkillNameUpgrade => IsPassive && SkillName.AsSpan().IndexOfAny('(', '（') is > 0 and var bracket
        ? SkillName[..bracket].TrimEnd()
        : SkillName;

    /// <summary>Players know a follower by the skill that it belongs to.</summary>
    public string KnownName =>
        (ActivatedViaCallback ? Caster?.Skills.Find(skill => skill.CallbackSkills.Exists(next => next.Name == Name)) ?? this : this).SkillName;

    public string UpgradeQuestion =>
        Texts.Current.Get(LearntLevel == 0 ? "Sheet_LearnSkillQuestion" : "Sheet_UpgradeSkillQuestion", Texts.DefaultSheet, SkillNameUpgrade);

    public string Description => GetDynamicDescription(false);

    /// <summary>What the next level adds.</summary>
    public string UpgradeDescription => GetDynamicDescription(true);

    public string DescriptionDamage => DynamicDescriptionDamage();

    /// <summary>The description in the battle menu, before anybody is aimed at.</summary>
    public string DescriptionInFight => DescribeInFight(SureVictim);

    /// <summary>With no choice of a target, what the enemies resist is known at once.</summary>
    public Character? SureVictim => TargetsEnemies && !IsTargetable ? MonsterManager.Current.GetAllMonsters(includingDead: false).FirstOrDefault() : null;

    /// <summary>The description as it holds at the table now: its damage is the one foretold.</summary>
    public string DescribeInFight(Character? victim = null) => GetDynamicDescription(false, isForetold: true, victim);

    public string GetDynamicDescription(bool isUpgrade) => GetDynamicDescription(isUpgrade, isForetold: isUpgrade && Caster is not null);

    private string GetDynamicDescription(bool isUpgrade, bool isForetold, Character? victim = null)
    {
        var inBestiary = IScreens.Current?.CurrentPanelState == PanelStates.Bestiary;
        var key = isUpgrade ? "Skill_Upgrade_"
            : inBestiary ? "Skill_Monster_"
            : "Skill_";
        if (!isUpgrade && !Texts.Current.Has(key + Name, Sheet))
            key = inBestiary ? "Skill_" : "Skill_Monster_"; // most skills have a text for one side only
        key += Name;
        if (isUpgrade && LeavesTheirThrow && Texts.Current.Has($"{key}_SameSave", Sheet))
            key += "_SameSave";
        var text = Texts.Current.Get(key, Sheet);
        if (isForetold)
            text = ForetellDamage(text, isUpgrade, false, victim);
        if (victim is not null)
            text = ForetellPain(text, victim);
        if (isForetold && !isUpgrade && HasSummon)
            text = ReplaceTagWithValue(text, Tag(TagName(SkillsEnum.SummonMinionDamage), false), RangeOf(ForecastSummon()));
        if (text.Contains(ExposureTag, StringComparison.Ordinal))
            text = ReplaceTagWithValue(text, ExposureTag, Texts.Current.Language.Percent($"{ExposureWhileItLasts * 100:0}"));
        if (text.Contains(SensesTag, StringComparison.Ordinal))
        {
            var faces = Math.Clamp(Caster?.HighestSave(AttributeRollType.Senses, 0) ?? 0, 0, SavedThrow.DieFaces);
            text = ReplaceTagWithValue(text, SensesTag, Texts.Current.Language.Percent($"{100 * faces / SavedThrow.DieFaces}"));
        }

        text = ReplaceTags(text, isUpgrade, false);
        foreach (var chained in (IEnumerable<Skill?>)[.. CallbackSkills, PassiveCallBackSkill, PrefiredSkill])
        {
            if (chained is null)
                continue;
            var follower = CopyForUse(chained, LevelFor(chained));
            if (isForetold)
                text = follower.ForetellDamage(text, isUpgrade, true, isUpgrade ? null : VictimOf(follower, victim));
            text = follower.ReplaceTags(text, isUpgrade, true);
        }

        return isUpgrade && ManaCostWithCb > 0 ? WithMoreMana(text) : text;
    }

    // Half a point doesn't yet change what their die has to show.
    private bool LeavesTheirThrow => ChildSkills.Find(static child => child.Skill == SkillsEnum.RollBonus) is { } save
        && MathF.Round(PerLevelNextLevel(save)) == MathF.Round(PerLevel(save));

    // What a friend drinks is taken from the first enemy.
    private Character? VictimOf(Skill follower, Character? victim) => !follower.TargetsEnemies ? null
        : TargetsEnemies ? victim
        : TargetsParty && follower.Steals ? MonsterManager.Current.GetFirstTargetableMonster()
        : null;

    private float ExposureWhileItLasts => Helper.ShareOfAttacks(
        Caster,
        sample: Caster is PlayerCharacter member && !Party.Current.Players.Values.Contains(member),
        more: Aggro - (Caster?.Buffs.Find(buff => buff.Skill?.Name == Name)?.Aggro ?? 0)); // it may have worn off

    /// <summary>What a hit does by itself; empty when it hurts nobody.</summary>
    public string DynamicDescriptionDamage()
    {
        var (low, high) = (0, 0);
        if (Damage >= 1)
        {
            var (bonus, factor) = IsSpell ? (User.SpellDamageBonus, 1 + User.SpellDamageBonusPercentage) : (0, 1);
            (low, high) = ((int)MathF.Round(factor * (MinDamage + bonus)), (int)MathF.Round(factor * (MaxDamage + bonus)));
        }
        else if (PerformAttack)
        {
            var factor = AttackBonus * (1 + ExtraAttack);
            (low, high) = ((int)MathF.Round(factor * (User.LeastAttack + AttackStats)), (int)MathF.Round(factor * (User.AttackMax + AttackStats)));
        }

        return high == 0 ? "" : Tell(low, high);
    }

    /// <summary>What a hit would do now, for the choice of a target; empty when it hurts nobody.</summary>
    /// <param name="victim">Counts in what this one resists.</param>
    public string DynamicDescriptionDamage(Character? victim)
    {
        var (low, high) = ForecastDamage(victim);
        return high == 0 && ForecastDamage(null).High == 0 ? "" : Tell(low, high);
    }

    private static string Tell(int low, int high) => Texts.Current.Get("ChooseTarget_Damage", Texts.DefaultSheet, RangeOf(low, high));

    private static string RangeOf(Forecast forecast) => RangeOf(forecast.Low, forecast.High);

    private static string RangeOf(int low, int high) => low == high ? Helper.NumberToHuman(low) : $"{Helper.NumberToHuman(low)}-{Helper.NumberToHuman(high)}";
}
