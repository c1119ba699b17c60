/*
 * Replaces stored condition types with the library's Condition objects, and has to run before
 * CriticalConditions or the helpers' conditions are relied on.
 */
namespace FiveChairs.Game;

/// <summary>Files and the catalogue name conditions by type; the library has them.</summary>
public partial class Item
{
    public virtual void RestoreReferences(GameLibrary library)
    {
        // Spelled out as a full list, so that curing can loop over RemoveConditions without a
        // special case.
        if (RemoveAllConditions)
            RemoveConditions = [.. library.Conditions.Select(static condition => condition.Type)];
        // Types that the library lacks are logged and dropped.
        CriticalConditions = [.. CriticalConditionsSerialized.Select(type => FindCondition(library, type)).OfType<Condition>()];
        foreach (var helper in PassiveConditions)
        {
            // A failed lookup keeps the condition that the helper already has.
            if (helper.SerializedCondition != Condition.ConditionType.None)
                helper.Condition = FindCondition(library, helper.SerializedCondition) ?? helper.Condition;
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
