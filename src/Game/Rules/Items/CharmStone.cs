namespace FiveChairs.Game;

/// <summary>A charm whose gifts grow with the enchantment level.</summary>
public sealed class CharmStone : Item
{
    [Authored("condition")]
    public Condition.ConditionType serializedCondition { get; set; }

    /// <summary>What a weapon gets.</summary>
    public List<ItemAttribute> offensiveAttributes { get; set; } = [];

    [Authored]
    public ItemStats givesWeapons { get => new(offensiveAttributes); set => offensiveAttributes = value.Attributes; }

    /// <summary>What everything else gets.</summary>
    public List<ItemAttribute> defensiveAttributes { get; set; } = [];

    [Authored]
    public ItemStats givesOthers { get => new(defensiveAttributes); set => defensiveAttributes = value.Attributes; }

    /// <summary>The condition that it is named after and that its gifts are about.</summary>
    public Condition? CharmConditionAttribute { get; set; }

    /// <summary>Stands before the name of whatever carries it.</summary>
    public string Prefix => CharmConditionAttribute is { } condition ? Texts.Current.Get(condition.ConditionNameKey) : "";

    public override void RestoreReferences(GameLibrary library)
    {
        base.RestoreReferences(library);
        if (serializedCondition != Condition.ConditionType.None)
            CharmConditionAttribute = FindCondition(library, serializedCondition);
    }
}
