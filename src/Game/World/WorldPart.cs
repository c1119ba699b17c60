/*
 * Holds lists of names rather than the things themselves. WorldCheck searches these lists in
 * campaigns and expansions to tell whether a place, quest or encounter can be met.
 */
namespace FiveChairs.Game;

/// <summary>Places, quests and encounters that come together.</summary>
public abstract class WorldPart : INamed
{
    public string Name { get; set; } = "";

    [Authored("places"), Refers("places")]
    public List<string> PlaceNames { get; set; } = [];

    [Authored("quests"), Refers("quests")]
    public List<string> QuestNames { get; set; } = [];

    [Authored("encounters"), Refers("encounters")]
    public List<string> EncounterNames { get; set; } = [];

    public override string ToString() => Name;
}
