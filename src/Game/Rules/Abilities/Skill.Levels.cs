namespace FiveChairs.Game;

public sealed partial class Skill
{
    // Skills that grow over this many levels go on growing in further play-throughs.
    private const int LevelsOfGrowth = 15;
    private const int HighestLevel = 24;
    private const int LevelsPerNewGamePlus = 3;
    private const int MostLevelsFromNewGamePlus = 15;

    /// <summary>The level in effect: as learnt, with what the caster's items add.</summary>
    public int Level
    {
        get
        {
            var total = LearntLevel + (Caster is { } user ? user.PassiveIncreaseAllSkills + user.PassiveIncreaseOneSkill(Name) : 0);
            return total <= 1 ? Math.Max(0, total) : Math.Min(total, MaxLevel);
        }
    }

    public int MaxLevel
    {
        get
        {
            var levels = HighestAuthoredLevel(this);
            if (ChildSkills.Count == 0)
            {
                foreach (var follower in CallbackSkills)
                    levels = Math.Max(levels, HighestAuthoredLevel(follower));
            }

            return levels < LevelsOfGrowth
                ? Math.Max(1, levels)
                : HighestLevel + Math.Min(LevelsPerNewGamePlus * GameManager.NewGamePlusRound, MostLevelsFromNewGamePlus);
        }
    }

    /// <summary>Nothing more to learn; what items add doesn't count.</summary>
    public bool IsMaxLevel => LearntLevel >= MaxLevel;

    /// <summary>For the character's bonuses.</summary>
    public float GetSkillValue(SkillsEnum type)
    {
        var bonus = GetPassiveBonus(type);
        return bonus == -1 ? GetChildSkillValue(type) : bonus;
    }

    /// <returns>-1 for what isn't one of the passive bonuses.</returns>
    public float GetPassiveBonus(SkillsEnum type) => type switch
    {
        SkillsEnum.PassiveExtraPotionEffect => PassiveBonuses.ExtraPotionEffect,
        SkillsEnum.PassiveLessBlacksmithCost => PassiveBonuses.LessBlacksmithCost,
        SkillsEnum.PassiveLessCraftingTime => PassiveBonuses.LessCraftingTime,
        SkillsEnum.PassiveLessResurrectCost => PassiveBonuses.LessResurectCost,
        SkillsEnum.PassiveLessPlayerCost => PassiveBonuses.LessPlayerCost,
        SkillsEnum.PassiveLessShopCost => PassiveBonuses.LessShopCost,
        SkillsEnum.PassiveBestiaryXpBonus => PassiveBonuses.BestiaryXpBonus,
        SkillsEnum.PassiveShopLevelBonus => PassiveBonuses.ShopLevelBonus,
        _ => -1,
    };

    public float GetChildSkillValue(SkillsEnum type, bool getForNextLevel = false)
    {
        var sum = 0f;
        foreach (var child in ChildSkills)
        {
            if (child.Skill == type)
                sum += getForNextLevel ? PerLevelNextLevel(child) : PerLevel(child);
        }

        return sum;
    }

    public int GetChildSkillValueInt(SkillsEnum type, bool getForNextLevel = false) =>
        (int)MathF.Round(GetChildSkillValue(type, getForNextLevel));

    /// <summary>Whether a learnt skill has this at all, whatever its values.</summary>
    public bool GetChildSkillValueBool(SkillsEnum type)
    {
        foreach (var child in ChildSkills)
        {
            if (child.Skill == type)
                return Level > 0;
        }

        return false;
    }

    /// <summary>A skill not learnt yet shows what its first level would give.</summary>
    public float PerLevel(ChildSkill cs) => ValueAt(cs, Level - 1);

    public float PerLevelNextLevel(ChildSkill cs) => ValueAt(cs, NextIndex);

    // What items add may have brought it to its end before all was learnt.
    private int NextIndex => Math.Min(Level, MaxLevel - 1);

    private static float ValueAt(ChildSkill child, int index) => child.SkillLevelValues is { Length: > 0 } values
        ? values[Math.Clamp(index, 0, values.Length - 1)]
        : 0;

    private static int HighestAuthoredLevel(Skill skill)
    {
        var most = 0;
        foreach (var child in skill.ChildSkills)
            most = Math.Max(most, child.SkillLevelValues.Length);
        return most;
    }
}
