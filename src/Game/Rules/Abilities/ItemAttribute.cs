namespace FiveChairs.Game;

/// <summary>One stat of an item or a piece of furniture; its type decides which of its values counts.</summary>
public sealed partial class ItemAttribute
{
    [Authored]
    public ItemAttributeType type { get; set; }

    [Authored("flag")]
    public bool boolValue { get; set; }

    [Authored("number")]
    public int intValue { get; set; }

    /// <summary>Mostly a share: 0.25 is 25 %.</summary>
    [Authored("share")]
    public float floatValue { get; set; }

    [Authored("text")]
    public string stringValue { get; set; } = "";

    [Authored]
    public bool forceLarge { get; set; }

    /// <summary>Comes from a charm or an enchantment.</summary>
    public bool enchantment { get; set; }

    /// <summary>What a charm's attribute is about.</summary>
    public Condition? condition { get; set; }

    public static ValueType GetValueType(ItemAttributeType type) => throw new NotImplementedException();

    public static bool TypeAffectsGroupAsWhole(ItemAttributeType type) => throw new NotImplementedException();

    public enum ValueType
    {
        typeInt = 0,
        typeFloat = 1,
        typeString = 2,
        typeBool = 3,
    }
}
