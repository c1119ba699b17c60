namespace FiveChairs.Game;

/// <summary>Files and the catalogue name conditions by type; the library has them.</summary>
public partial class Item
{
    /// <summary>What a critical hit with it inflicts.</summary>
    public List<Condition> CriticalConditions => criticalConditions;

    /// <summary>What it can inflict when it is used, or when its wearer is hit.</summary>
    public List<ItemConditionHelper> PassiveConditions => passiveConditions;

    public virtual void RestoreReferences(GameLibrary library)
    {
        criticalConditions = [.. criticalConditionsSerialized.Select(type => FindCondition(library, type)).OfType<Condition>()];
        foreach (var helper in passiveConditions)
        {
            if (helper.serializedCondition != Condition.ConditionType.None)
                helper.condition = FindCondition(library, helper.serializedCondition) ?? helper.condition;
        }
    }

    protected static Condition? FindCondition(GameLibrary library, Condition.ConditionType type)
    {
        var found = library.FindCondition(type);
        if (found is null)
            Log.Error($"No condition of type {type} in library");
        return found;
    }
}
