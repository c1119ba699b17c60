/*
 * Combines a character's bonuses in three ways: as a sum, as the largest single one, or as chances
 * that each leave a remainder. All three start with the buffs, end there for anybody but a player,
 * and go on to learnt skills, items, furniture, instruments and timed buffs. A new source
 * therefore has to be added to each of the three, or the same stat differs by the way it is asked
 * for. The skill methods below them serve as one of these sources and can also be asked directly.
 */
namespace FiveChairs.Game;

/// <summary>
/// What skills, buffs, equipment, furniture, instruments and timed buffs add to a number. Monsters have their buffs only.
/// Nothing is remembered, so every change counts at once; these run thousands of times a battle and must not allocate.
/// </summary>
public abstract partial class Character
{
    /// <summary>The sum of all sources; <paramref name="isFloat"/> says how items hold this stat.</summary>
    public float GetAllPassiveBonuses(
        SkillsEnum skill,
        ItemAttributeType attribute,
        bool isFloat = true,
        Condition.AttributeRollType roll = Condition.AttributeRollType.None,
        GlobalBuffType globalBuffType = GlobalBuffType.Invalid)
    {
        var sum = 0f;
        foreach (var buff in Buffs)
            sum += buff.GetBonus(skill, roll);
        if (!IsPlayer)
            return sum;
        // None stands for no skill, so the search through the passives is saved.
        if (skill != SkillsEnum.None)
            sum += GetPassiveSkillBonuses(skill);
        sum += GetItemBonuses(attribute, isFloat, isMultiplicative: false);
        // Without a GoodieManager the furniture counts as 0.
        sum += GoodieManager.Instance?.GetPassiveBonus(attribute, forGroup: false) ?? 0;
        // Instruments and timed buffs have separate readers for fractions and whole numbers, so
        // the flag has to fit the stat here just as it does for items.
        if (isFloat)
            return sum + Party.Current.GetFloatInstrumentBonus(attribute) + TimedBonus(globalBuffType);
        return sum + Party.Current.GetIntInstrumentBonus(attribute)
            + (globalBuffType == GlobalBuffType.Invalid ? 0 : TimedGlobalBuffs.GetBuffValueInt(globalBuffType, ignoreTime: true));
    }

    /// <summary>
    /// Adds everything up first and rounds once at the end, so two sources of 0.5 make 1 together.
    /// </summary>
    public int GetAllPassiveBonusesInt(
        SkillsEnum skill,
        ItemAttributeType attribute,
        Condition.AttributeRollType roll = Condition.AttributeRollType.None,
        GlobalBuffType globalBuffType = GlobalBuffType.Invalid) =>
        Rounded(GetAllPassiveBonuses(skill, attribute, isFloat: false, roll, globalBuffType));

    /// <summary>The largest single source, at least 0.</summary>
    public float GetMaxPassiveBonus(
        SkillsEnum skill,
        ItemAttributeType attribute,
        Condition.AttributeRollType roll = Condition.AttributeRollType.None,
        GlobalBuffType globalBuffType = GlobalBuffType.Invalid)
    {
        // Starting from 0 means that a source below 0 never shows in the result.
        var most = 0f;
        foreach (var buff in Buffs)
            most = Math.Max(most, buff.GetBonus(skill, roll));
        if (!IsPlayer)
            return most;
        if (skill != SkillsEnum.None)
            most = Math.Max(most, GetMaxPassiveSkillBonus(skill));
        most = Math.Max(most, GetMaxItemBonus(attribute));
        most = Math.Max(most, GoodieManager.Instance?.GetMaxPassiveBonus(attribute, forGroup: false) ?? 0);
        most = Math.Max(most, Party.Current.GetMaxInstrumentBonus(attribute));
        return Math.Max(most, TimedBonus(globalBuffType));
    }

    /// <summary>All sources as independent chances.</summary>
    public float GetAllPassiveBonusesMultiplicative(
        SkillsEnum skill,
        ItemAttributeType attribute,
        Condition.AttributeRollType roll = Condition.AttributeRollType.None,
        GlobalBuffType globalBuffType = GlobalBuffType.Invalid)
    {
        // Holds the chance that no source takes effect. Sources of 0.5 and 0.2 leave 0.5 * 0.8 =
        // 0.4, so the result is 0.6 and not 0.7.
        var left = 1f;
        foreach (var buff in Buffs)
            left *= 1 - buff.GetBonus(skill, roll);
        if (IsPlayer)
        {
            // The learnt skills are added up first and enter as one chance: two of 0.3 count as
            // 0.6.
            if (skill != SkillsEnum.None)
                left *= 1 - GetPassiveSkillBonuses(skill);
            left *= 1 - GetItemBonuses(attribute, isFloat: true, isMultiplicative: true);
            left *= 1 - (GoodieManager.Instance?.GetPassiveBonus(attribute, forGroup: false) ?? 0);
            left *= 1 - Party.Current.GetFloatInstrumentBonus(attribute);
            left *= 1 - TimedBonus(globalBuffType);
        }

        // Penalties can push the remainder above 1; the result is then 0, never negative.
        return left >= 1 ? 0 : 1 - left;
    }

    public float GetPassiveSkillBonuses(SkillsEnum skill)
    {
        var sum = 0f;
        foreach (var passive in PassivesGiving(skill))
            sum += ValueOf(passive, skill);
        return sum;
    }

    public int GetPassiveSkillBonusesInt(SkillsEnum skill) => Rounded(GetPassiveSkillBonuses(skill));

    /// <summary>
    /// A passive and its follower count as one source here, because ValueOf has already added them
    /// together.
    /// </summary>
    public float GetMaxPassiveSkillBonus(SkillsEnum skill)
    {
        var most = 0f;
        foreach (var passive in PassivesGiving(skill))
            most = Math.Max(most, ValueOf(passive, skill));
        return most;
    }

    public bool GetPassiveSkillBonusesBool(SkillsEnum skill)
    {
        foreach (var passive in PassivesGiving(skill))
        {
            if (passive.GetChildSkillValueBool(skill))
                return true;
        }

        return false;
    }

    /// <summary>
    /// Buffs, furniture and instruments have no say in this one.
    /// </summary>
    public bool HasPassiveBonus(SkillsEnum skill, ItemAttributeType attribute) => GetPassiveSkillBonusesBool(skill) || GetItemBonusesBool(attribute);

    private static float TimedBonus(GlobalBuffType type) => type == GlobalBuffType.Invalid ? 0 : TimedGlobalBuffs.GetBuffValue(type, ignoreTime: true);

    private static float ValueOf(Skill passive, SkillsEnum skill)
    {
        var value = passive.GetSkillValue(skill);
        if (passive.PassiveCallBackSkill is { } follower)
        {
            var learnt = follower.LearntLevel; // of the template: it stays as it was
            // The follower is valued at the level of the passive that calls it. Its own level must
            // be put back before returning, or later readers of the shared template would see the
            // borrowed one.
            follower.LearntLevel = passive.LearntLevel;
            value += follower.GetSkillValue(skill);
            follower.LearntLevel = learnt;
        }

        return value;
    }
}
