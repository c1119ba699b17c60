namespace FiveChairs.Game;

/// <summary>One stat of an item or a piece of furniture; its type decides which of its values counts.</summary>
public sealed partial class ItemAttribute
{
    private const string Sheet = "DynamicDescriptions";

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
        ValueType.String => Type switch
        {
            ItemAttributeType.TauntEnemyType => Texts.Current.Get($"Monster_Type_{StringValue}", "Monsters"),
            ItemAttributeType.AddsTerrainEffect => Texts.Current.Get($"TerrainEffect_Name_{StringValue}", "Places"),
            _ => StringValue,
        },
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

    /// <summary>For where its number stands beside it: "{0}% damage" is "Damage".</summary>
    public string NameAlone
    {
        get
        {
            var (texts, key) = (Texts.Current, $"Item_{Type}");
            if (texts.Has(key + "_Name", Sheet))
                return texts.Get(key + "_Name", Sheet);
            if (GetValueType(Type) == ValueType.Bool)
                return texts.Get(key, Sheet); // a number in it is no value
            var value = GetValueType(Type) == ValueType.String ? Value : "";
            var name = texts.Get(key, Sheet, value, SubjectName).Replace("%", "", StringComparison.Ordinal).Trim();
            return name.Length == 0 ? "" : texts.Language.Capitals(name[..1]) + name[1..];
        }
    }

    public string ShortDescription => Type == ItemAttributeType.CanAttackBackRow ? Describe("Item_Reach") : Description;

    /// <summary>All that the party has of its kind ends somewhere.</summary>
    public bool HasEnd => Type == ItemAttributeType.IncreaseSellingPrice;

    /// <summary>Says where it ends, if it does.</summary>
    public string WithEnd(string text) =>
        HasEnd ? Texts.Current.Get("Item_WithEnd", Sheet, text, Texts.Current.Language.Percent($"{Party.MostSellingBonus * 100:0}")) : text;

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

    /// <summary>The condition or the skill that it is about, or what is thrown.</summary>
    private string SubjectName => Type switch
    {
        _ when Condition is not null => Texts.Current.Get(Condition.ConditionNameKey),
        ItemAttributeType.IncreaseOneSkill => Texts.Current.Get($"Skill_Name_{StringValue}", "Skills"),
        ItemAttributeType.ThrowSnowball => GameLibrary.Instance.FindItem("Snowball")?.EffectDescription ?? "",
        _ => "",
    };

    private static string Signed(int value) => Math.Abs(value) < 1000
        ? value.ToString("+#;-#;0")
        : (value < 0 ? "" : "+") + Helper.NumberToHuman(value);

    private string Describe(string key) => Texts.Current.Get(key, Sheet, Value, SubjectName);

    public enum ValueType
    {
        Int = 0,
        Float = 1,
        String = 2,
        Bool = 3,
    }
}
