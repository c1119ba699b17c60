namespace FiveChairs.Game;

/// <summary>One stat of an item or a piece of furniture; its type decides which of its values counts.</summary>
public sealed partial class ItemAttribute
{
    public ItemAttributeType type { get; set; }

    public bool boolValue { get; set; }

    public int intValue { get; set; }

    /// <summary>Mostly a share: 0.25 is 25 %.</summary>
    public float floatValue { get; set; }

    public string stringValue { get; set; } = "";

    public bool forceLarge { get; set; }

    /// <summary>Comes from a charm or an enchantment.</summary>
    public bool enchantment { get; set; }

    /// <summary>What a charm's attribute is about.</summary>
    public Condition? condition { get; set; }

    /// <summary>The value that counts, as the player sees it: +3, +25 for a share of a quarter.</summary>
    public string Value => GetValueType(type) switch
    {
        ValueType.typeInt => Signed(intValue),
        ValueType.typeFloat => Signed((int)MathF.Round(floatValue * 100)),
        ValueType.typeString => stringValue,
        _ => boolValue.ToString(),
    };

    public float ValueAsFloat => GetValueType(type) switch
    {
        ValueType.typeInt => intValue,
        ValueType.typeFloat => floatValue,
        _ => throw new InvalidOperationException($"{type} has no number."),
    };

    public bool IsNegative => type != ItemAttributeType.Threat && GetValueType(type) switch
    {
        ValueType.typeInt => intValue < 0,
        ValueType.typeFloat => floatValue < 0,
        _ => false,
    };

    public string Description => type == ItemAttributeType.GrantTimedBuff && TimedGlobalBuffs.Find(stringValue) is { } buff
        ? buff.ShortDescription
        : Describe($"Item_{type}");

    public string ShortDescription => type == ItemAttributeType.CanAttackBackRow ? Describe("Item_Reach") : Description;

    public ItemAttribute Clone() => (ItemAttribute)MemberwiseClone();

    /// <summary>Adds another one of the same type. Texts can't be added.</summary>
    public bool Merge(ItemAttribute other)
    {
        if (GetValueType(type) == ValueType.typeString)
            return false;
        boolValue |= other.boolValue;
        intValue += other.intValue;
        floatValue += other.floatValue;
        forceLarge |= other.forceLarge;
        enchantment = false;
        return true;
    }

    /// <summary>The condition or the skill that it is about.</summary>
    private string About => condition is not null ? Texts.Current.Get(condition.ConditionNameKey)
        : type == ItemAttributeType.IncreaseOneSkill ? Texts.Current.Get($"Skill_Name_{stringValue}", "Skills")
        : "";

    private static string Signed(int value) => value.ToString("+#;-#;0");

    private string Describe(string key) => Texts.Current.Get(key, "DynamicDescriptions", Value, About);

    public enum ValueType
    {
        typeInt = 0,
        typeFloat = 1,
        typeString = 2,
        typeBool = 3,
    }
}
