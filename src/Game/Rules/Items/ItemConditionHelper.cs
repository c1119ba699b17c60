namespace FiveChairs.Game;

/// <summary>A condition that an item can inflict.</summary>
public sealed class ItemConditionHelper
{
    public Condition? condition { get; set; }

    [Authored("condition")]
    public Condition.ConditionType serializedCondition { get; set; }

    [Authored]
    public int level { get; set; }

    /// <summary>The saving throw against it.</summary>
    [Authored]
    public Condition.AttributeRollType rolltype { get; set; }
}
