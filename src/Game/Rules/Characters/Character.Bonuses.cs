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
        foreach (var buff in buffs)
            sum += buff.GetBonus(skill, roll);
        if (!isPlayer)
            return sum;
        if (skill != SkillsEnum.None)
            sum += GetPassiveSkillBonuses(skill);
        sum += GetItemBonuses(attribute, isFloat, isMultiplicative: false);
        sum += GoodieManager.Instance?.GetPassiveBonus(attribute, forGroup: false) ?? 0;
        var session = Scene.Current.Find<GameManager>();
        if (isFloat)
            return sum + (session?.GetFloatinstrumentBonus(attribute) ?? 0) + TimedBonus(globalBuffType);
        return sum + (session?.GetIntInstrumentBonus(attribute) ?? 0)
            + (globalBuffType == GlobalBuffType.Invalid ? 0 : TimedGlobalBuffs.GetBuffValueInt(globalBuffType, ignoreTime: true));
    }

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
        var most = 0f;
        foreach (var buff in buffs)
            most = Math.Max(most, buff.GetBonus(skill, roll));
        if (!isPlayer)
            return most;
        if (skill != SkillsEnum.None)
            most = Math.Max(most, GetMaxPassiveSkillBonus(skill));
        most = Math.Max(most, GetMaxItemBonus(attribute));
        most = Math.Max(most, GoodieManager.Instance?.GetMaxPassiveBonus(attribute, forGroup: false) ?? 0);
        most = Math.Max(most, Scene.Current.Find<GameManager>()?.GetMaxInstrumentBonus(attribute) ?? 0);
        return Math.Max(most, TimedBonus(globalBuffType));
    }

    /// <summary>All sources as independent chances.</summary>
    public float GetAllPassiveBonusesMultiplicative(
        SkillsEnum skill,
        ItemAttributeType attribute,
        Condition.AttributeRollType roll = Condition.AttributeRollType.None,
        GlobalBuffType globalBuffType = GlobalBuffType.Invalid)
    {
        var left = 1f;
        foreach (var buff in buffs)
            left *= 1 - buff.GetBonus(skill, roll);
        if (isPlayer)
        {
            if (skill != SkillsEnum.None)
                left *= 1 - GetPassiveSkillBonuses(skill);
            left *= 1 - GetItemBonuses(attribute, isFloat: true, isMultiplicative: true);
            left *= 1 - (GoodieManager.Instance?.GetPassiveBonus(attribute, forGroup: false) ?? 0);
            left *= 1 - (Scene.Current.Find<GameManager>()?.GetFloatinstrumentBonus(attribute) ?? 0);
            left *= 1 - TimedBonus(globalBuffType);
        }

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

    /// <summary>What the equipment gives. Instruments count for the whole party instead.</summary>
    public float GetItemBonuses(ItemAttributeType attribute, bool isFloat, bool isMultiplicative)
    {
        if (EquippedItemsFilttered.Count == 0)
            return 0;
        var ignoresNegative = ShouldIgnoreNegativeBonuses(attribute);
        var result = isMultiplicative ? 1f : 0;
        foreach (var item in EquippedItemsFilttered)
        {
            if (item.IsInstrument)
                continue;
            var value = isFloat ? item.GetFloatAttribute(attribute) : item.GetIntAttribute(attribute);
            if (value < 0 && ignoresNegative)
                continue;
            result = isMultiplicative ? result * (1 - value) : result + value;
        }

        if (!isMultiplicative)
            return result;
        return result >= 1 ? 0 : 1 - result;
    }

    public int GetItemBonusesInt(ItemAttributeType attribute) => Rounded(GetItemBonuses(attribute, isFloat: false, isMultiplicative: false));

    public float GetMaxItemBonus(ItemAttributeType attribute)
    {
        var most = 0f;
        if (EquippedItemsFilttered.Count == 0)
            return most;
        var isFloat = ItemAttribute.GetValueType(attribute) == ItemAttribute.ValueType.typeFloat;
        foreach (var item in EquippedItemsFilttered)
        {
            if (!item.IsInstrument)
                most = Math.Max(most, isFloat ? item.GetFloatAttribute(attribute) : item.GetIntAttribute(attribute));
        }

        return most;
    }

    /// <summary>Whether an item or, for the party, the furniture sets this flag.</summary>
    public bool GetItemBonusesBool(ItemAttributeType attribute)
    {
        foreach (var item in EquippedItemsFilttered)
        {
            if (item.GetBoolAttribute(attribute))
                return true;
        }

        return isPlayer && GoodieManager.Instance is { } furniture && furniture.GetPassiveBonusBool(attribute, forGroup: false);
    }

    /// <summary>Some know how to cast in heavy armour.</summary>
    public bool ShouldIgnoreNegativeBonuses(ItemAttributeType attribute)
    {
        if (attribute is not (ItemAttributeType.ExtraMp or ItemAttributeType.ExtraMpPercentage))
            return false;
        foreach (var skill in LearnedSkills())
        {
            if (skill.IgnoreArmorManaPenalty)
                return true;
        }

        return false;
    }

    /// <summary>What items give that are about this very condition.</summary>
    public float GetConditionalBonuses(Condition? condition, ItemAttributeType attribute, bool isFloat = true)
    {
        var sum = 0f;
        if (condition is null)
            return sum;
        foreach (var item in EquippedItemsFilttered)
        {
            if (IsAbout(item, condition.condition))
                sum += isFloat ? item.GetFloatAttribute(attribute) : item.GetIntAttribute(attribute);
        }

        return sum;
    }

    public int GetConditionalBonusesInt(Condition? condition, ItemAttributeType attribute) =>
        Rounded(GetConditionalBonuses(condition, attribute, isFloat: false));

    public bool HasPassiveBonus(SkillsEnum skill, ItemAttributeType attribute) => GetPassiveSkillBonusesBool(skill) || GetItemBonusesBool(attribute);

    /// <summary>Extra levels that items give to the skill of this name.</summary>
    public int PassiveIncreaseOneSkill(string skillName)
    {
        if (!isPlayer || EquippedItemsFilttered.Count == 0)
            return 0;
        var sum = 0;
        foreach (var item in EquippedItemsFilttered)
        {
            if (item.GetStringAttribute(ItemAttributeType.IncreaseOneSkill) == skillName)
                sum += item.GetIntAttribute(ItemAttributeType.IncreaseOneSkill);
        }

        return sum != 0 && skills.Exists(skill => skill.Name == skillName) ? sum : 0;
    }

    private static bool IsAbout(Item item, Condition.ConditionType type)
    {
        foreach (var attribute in item.attributes)
        {
            if (attribute.condition?.condition == type)
                return true;
        }

        return false;
    }

    private static float TimedBonus(GlobalBuffType type) => type == GlobalBuffType.Invalid ? 0 : TimedGlobalBuffs.GetBuffValue(type, ignoreTime: true);

    private static float ValueOf(Skill passive, SkillsEnum skill)
    {
        var value = passive.GetSkillValue(skill);
        if (passive.passiveCallBackSkill is { } follower)
        {
            var learnt = follower.level; // of the template: it stays as it was
            follower.level = passive.level;
            value += follower.GetSkillValue(skill);
            follower.level = learnt;
        }

        return value;
    }
}
