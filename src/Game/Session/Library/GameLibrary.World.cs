/*
 * Narrows quests, secret encounters and places to the current campaign and the expansions. The
 * dictionaries hold everything that was added, and Menu.InCampaign picks from them the names that
 * those parts list. The lists are therefore built anew on each call and follow a change of
 * campaign, while changes to a returned list don't reach the catalogue.
 */
namespace FiveChairs.Game;

// The world of the campaign in play, or of the first one, and of all expansions.
public sealed partial class GameLibrary
{
    /// <summary>Stands in for a place that doesn't exist.</summary>
    public const string FallbackPlace = "Place_SpawnPointVillage";

    private readonly Dictionary<string, Quest> _quests = [];
    private readonly Dictionary<string, SecretEncounter> _encounters = [];

    public List<Campaign> Campaigns => Menu.Campaigns;

    public List<DLC> DLCs => Menu.DLCs;

    public List<Place> Places => Menu.Places;

    public List<SecretEncounter> SecretEncounters => Menu.InCampaign(_encounters, static part => part.EncounterNames);

    public bool PlaceIsValid(string name) => Places.Exists(place => place.Name == name);

    public Place? GetPlace(string name, bool returnDefaultIfNull) => Menu.GetPlace(name, returnDefaultIfNull);

    public List<Quest> GetAllQuests() => Menu.InCampaign(_quests, static part => part.QuestNames);

    /// <summary>
    /// A quest that was added but that no current part names gives null as well.
    /// </summary>
    public Quest? GetQuest(string name) => name.Length == 0 ? null : GetAllQuests().Find(quest => quest.Name == name);

    public SecretEncounter? GetSecretEncounter(string name) => SecretEncounters.Find(encounter => encounter.Name == name);

    public void Add(IEnumerable<Place> templates) => Menu.Add(templates);

    public void Add(IEnumerable<Quest> templates)
    {
        // A second quest of the same name throws, even if the two belong to different campaigns.
        foreach (var quest in templates)
            _quests.Add(quest.Name, quest);
    }

    public void Add(IEnumerable<SecretEncounter> templates)
    {
        foreach (var encounter in templates)
            _encounters.Add(encounter.Name, encounter);
    }
}
