namespace FiveChairs.Game;

/// <summary>An expansion: more places, quests and encounters for every campaign.</summary>
public sealed class DLC : INamed
{
    public string Name { get; set; } = "";

    [Authored("places"), Refers("places")]
    public List<string> PlaceNames { get; set; } = [];

    [Authored("quests"), Refers("quests")]
    public List<string> QuestNames { get; set; } = [];

    [Authored("encounters"), Refers("encounters")]
    public List<string> EncounterNames { get; set; } = [];
}
