namespace FiveChairs.Game;

/// <summary>A charm whose gifts grow with the enchantment level.</summary>
public sealed partial class CharmStone : Item
{
    public Condition? charmConditionAttribute { get; set; }

    [Authored("condition")]
    public Condition.ConditionType serializedCondition { get; set; }

    /// <summary>What a weapon gets.</summary>
    [Authored]
    public List<ItemAttribute> offensiveAttributes { get; set; } = [];

    /// <summary>What everything else gets.</summary>
    [Authored]
    public List<ItemAttribute> defensiveAttributes { get; set; } = [];
}
