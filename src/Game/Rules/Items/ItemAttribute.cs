namespace FiveChairs.Game;

/// <summary>One stat of an item or a piece of furniture; its type decides which of its values counts.</summary>
public sealed partial class ItemAttribute
{
    public ItemAttributeType Type { get; set; }

    public bool BoolValue { get; set; }

    public int IntValue { get; set; }

    /// <summary>Mostly a share: 0.25 is 25 %.</summary>
    public float FloatValue { get; set; }

    public string StringValue { get; set; } = "";

    public bool ForceLarge { get; set; }

    /// <summary>Comes from a charm or an enchantment.</summary>
    public bool Enchantment { get; set; }

    /// <summary>What a charm's attribute is about.</summary>
    public Condition? Condition { get; set; }

    /// <summary>The value that counts, as the player sees it: +3, +25 for a share of a quarter.</summary>
    public string Value => GetValueType(Type) switch
    {
        ValueType.Int when Type == ItemAttributeType.DealDamage => Helper.NumberToHuman(IntValue), // an enemy gains nothing by it
        ValueType.Int => Signed(IntValue),
        ValueType.Float => Signed((int)MathF.Round(FloatValue * 100)),
        ValueType.String => StringValue,
        _ => BoolValue.ToString(),
    };

    public float ValueAsFloat => GetValueType(Type) switch
    {
        ValueType.Int => IntValue,
        ValueType.Float => FloatValue,
        _ => throw new InvalidOperationException($"{Type} has no number."),
    };

    public bool IsNegative => Type != ItemAttributeType.Threat && GetValueType(Type) switch
    {
        ValueType.Int => IntValue < 0,
        ValueType.Float => FloatValue < 0,
        _ => false,
    };

    public string Description => Type == ItemAttributeType.GrantTimedBuff && TimedGlobalBuffs.Find(StringValue) is { } buff
        ? buff.ShortDescription
        : WithEnd(Describe(Type == ItemAttributeType.Range && IntValue >= Item.WholeTableRange ? "Item_RangeAll" : $"Item_{Type}"));

    public string ShortDescription => Type == ItemAttributeType.CanAttackBackRow ? Describe("Item_Reach") : Description;

    /// <summary>Says where it ends, if the party's bonuses of its kind do.</summary>
    public string WithEnd(string text) => Party.EndOf(Type) is not { } end ? text : Texts.Current.Get(
        "Item_WithEnd", "DynamicDescriptions", text, GetValueType(Type) == ValueType.Float ? Texts.Current.Language.Percent($"{end * 100:0}") : $"{end}");

    public ItemAttribute Clone() => (ItemAttribute)MemberwiseClone();

    /// <summary>Adds another one of the same type. Texts can't be added.</summary>
    public bool Merge(ItemAttribute other)
    {
        if (GetValueType(Type) == ValueType.String)
            return false;
        BoolValue |= other.BoolValue;
        IntValue += other.IntValue;
        FloatValue += other.FloatValue;
        ForceLarge |= other.ForceLarge;
        Enchantment = false;
        return true;
    }

    /// <summary>The condition or the skill that it is about.</summary>
    private string SubjectName => Condition is not null ? Texts.Current.Get(Condition.ConditionNameKey)
        : Type == ItemAttributeType.IncreaseOneSkill ? Texts.Current.Get($"Skill_Name_{StringValue}", "Skills")
        : "";

    private static string Signed(int value) => Math.Abs(value) < 1000
        ? value.ToString("+#;-#;0")
        : (value < 0 ? "" : "+") + Helper.NumberToHuman(value);

    private string Describe(string key) => Texts.Current.Get(key, "DynamicDescriptions", Value, SubjectName);

    public enum ValueType
    {
        Int = 0,
        Float = 1,
        String = 2,
        Bool = 3,
    }
}
