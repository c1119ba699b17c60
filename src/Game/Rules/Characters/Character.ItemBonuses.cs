/*
 * Answers what the worn items add to a value, a flag, a condition or a single skill. Every query
 * walks EquippedItemsFiltered anew and stores nothing, so a change counts as soon as that list is
 * replaced. GetItemBonuses and GetMaxItemBonus pass over instruments; the other queries take them
 * in. Where nothing applies the answer is 0 or false.
 */
namespace FiveChairs.Game;

public abstract partial class Character
{
    /// <summary>What the equipment gives. Instruments count for the whole party instead.</summary>
    public float GetItemBonuses(ItemAttributeType attribute, bool isFloat, bool isMultiplicative)
    {
        if (EquippedItemsFiltered.Count == 0)
            return 0;
        var ignoresNegative = ShouldIgnoreNegativeBonuses(attribute);
        // When multiplying, this is the share that is left over, hence the start at 1.
        var result = isMultiplicative ? 1f : 0;
        foreach (var item in EquippedItemsFiltered)
        {
            if (item.IsInstrument)
                continue;
            var value = isFloat ? item.GetFloatAttribute(attribute) : item.GetIntAttribute(attribute);
            if (value < 0 && ignoresNegative)
                continue;
            // Shares of 0.2 and 0.5 leave 0.8 * 0.5 = 0.4, so together they give 0.6 and not 0.7.
            // However many items add up, shares below 1 never reach 1.
            result = isMultiplicative ? result * (1 - value) : result + value;
        }

        if (!isMultiplicative)
            return result;
        // Negative shares can push the rest above 1; the result is then 0, never a negative bonus.
        return result >= 1 ? 0 : 1 - result;
    }

    public int GetItemBonusesInt(ItemAttributeType attribute) => Rounded(GetItemBonuses(attribute, isFloat: false, isMultiplicative: false));

    public float GetMaxItemBonus(ItemAttributeType attribute)
    {
        // Starting at 0 means that an item with a negative value can't lower the answer below 0.
        var most = 0f;
        if (EquippedItemsFiltered.Count == 0)
            return most;
        var isFloat = ItemAttribute.GetValueType(attribute) == ItemAttribute.ValueType.Float;
        foreach (var item in EquippedItemsFiltered)
        {
            if (!item.IsInstrument)
                most = Math.Max(most, isFloat ? item.GetFloatAttribute(attribute) : item.GetIntAttribute(attribute));
        }

        return most;
    }

    /// <summary>Whether an item or, for the party, the furniture sets this flag.</summary>
    public bool GetItemBonusesBool(ItemAttributeType attribute)
    {
        foreach (var item in EquippedItemsFiltered)
        {
            if (item.GetBoolAttribute(attribute))
                return true;
        }

        // Furniture is asked only when no item has set the flag, and only for players.
        return IsPlayer && GoodieManager.Instance is { } furniture && furniture.GetPassiveBonusBool(attribute, forGroup: false);
    }

    /// <summary>Some know how to cast in heavy armour.</summary>
    public bool ShouldIgnoreNegativeBonuses(ItemAttributeType attribute)
    {
        // Only the two mana attributes can be spared; for others no skill is looked at.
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
        foreach (var item in EquippedItemsFiltered)
        {
            // A matching item adds its value once, even if several of its attributes name the
            // condition.
            if (IsAbout(item, condition.Type))
                sum += isFloat ? item.GetFloatAttribute(attribute) : item.GetIntAttribute(attribute);
        }

        return sum;
    }

    public int GetConditionalBonusesInt(Condition? condition, ItemAttributeType attribute) =>
        Rounded(GetConditionalBonuses(condition, attribute, isFloat: false));

    /// <summary>Extra levels that items give to the skill of this name.</summary>
    public int PassiveIncreaseOneSkill(string skillName)
    {
        if (!IsPlayer || EquippedItemsFiltered.Count == 0)
            return 0;
        var sum = 0;
        foreach (var item in EquippedItemsFiltered)
        {
            if (item.GetStringAttribute(ItemAttributeType.IncreaseOneSkill) == skillName)
                sum += item.GetIntAttribute(ItemAttributeType.IncreaseOneSkill);
        }

        // Items raise a skill but don't grant it: +1 and +2 give 3 to somebody who has it and 0 to
        // somebody who hasn't. The skills are searched only when there is something to add.
        return sum != 0 && HasSkill(skillName) ? sum : 0;
    }

    private bool HasSkill(string skillName)
    {
        foreach (var skill in Skills)
        {
            if (skill.Name == skillName)
                return true;
        }

        return false;
    }

    private static bool IsAbout(Item item, Condition.ConditionType type)
    {
        foreach (var attribute in item.OwnAttributes)
        {
            // An attribute without a condition yields null here, which equals no type.
            if (attribute.Condition?.Type == type)
                return true;
        }

        return false;
    }
}
