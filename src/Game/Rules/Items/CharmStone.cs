namespace FiveChairs.Game;

/// <summary>A charm whose gifts grow with the enchantment level.</summary>
public sealed class CharmStone : Item
{
    [Authored("condition")]
    public Condition.ConditionType SerializedCondition { get; set; }

    /// <summary>What a weapon gets.</summary>
    public List<ItemAttribute> OffensiveAttributes { get; set; } = [];

    [Authored]
    public ItemStats GivesWeapons { get => new(OffensiveAttributes); set => OffensiveAttributes = value.Attributes; }

    /// <summary>What everything else gets.</summary>
    public List<ItemAttribute> DefensiveAttributes { get; set; } = [];

    [Authored]
    public ItemStats GivesOthers { get => new(DefensiveAttributes); set => DefensiveAttributes = value.Attributes; }

    /// <summary>The condition that it is named after and that its gifts are about.</summary>
    public Condition? CharmConditionAttribute { get; set; }

    /// <summary>Stands before the name of whatever carries it.</summary>
    public string Prefix => CharmConditionAttribute is { } condition ? Texts.Current.Get(condition.ConditionNameKey) : "";

    public override void RestoreReferences(GameLibrary library)
    {
        base.RestoreReferences(library);
        if (SerializedCondition != Condition.ConditionType.None)
            CharmConditionAttribute = FindCondition(library, SerializedCondition);
    }
}
