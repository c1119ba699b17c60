namespace FiveChairs.Game;

/// <summary>A condition that an item can inflict.</summary>
public sealed class ItemConditionHelper
{
    public Condition? Condition { get; set; }

    [Authored("condition")]
    public Condition.ConditionType SerializedCondition { get; set; }

    [Authored]
    public int Level { get; set; }

    /// <summary>The saving throw against it.</summary>
    [Authored("rolltype")]
    public Condition.AttributeRollType RollType { get; set; }
}
