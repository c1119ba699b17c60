namespace FiveChairs.Game;

// The world of the campaign in play, or of the first one, and of all expansions.
public sealed partial class GameLibrary
{
    /// <summary>Stands in for a place that doesn't exist.</summary>
    public const string FallbackPlace = "Place_SpawnPointVillage";

    private readonly Dictionary<string, Place> _places = [];
    private readonly Dictionary<string, Quest> _quests = [];
    private readonly Dictionary<string, SecretEncounter> _encounters = [];

    /// <summary>A new game plays the first.</summary>
    public List<Campaign> Campaigns { get; } = [];

    public List<DLC> DLCs { get; } = [];

    public List<Place> Places => InCampaign(_places, static part => part.PlaceNames);

    public List<SecretEncounter> SecretEncounters => InCampaign(_encounters, static part => part.EncounterNames);

    private Campaign? CurrentCampaign => GameManager.Current?.CurrentCampaign ?? Campaigns.FirstOrDefault();

    public bool PlaceIsValid(string name) => Places.Exists(place => place.Name == name);

    public Place? GetPlace(string name, bool returnDefaultIfNull)
    {
        var known = Places;
        if (known.Find(place => place.Name == name) is { } found)
            return found;
        Log.Warning($"PLACE NOT FOUND! {name}");
        return returnDefaultIfNull ? known.Find(static place => place.Name == FallbackPlace) : null;
    }

    public List<Quest> GetAllQuests() => InCampaign(_quests, static part => part.QuestNames);

    public Quest? GetQuest(string name) => name.Length == 0 ? null : GetAllQuests().Find(quest => quest.Name == name);

    public SecretEncounter? GetSecretEncounter(string name) => SecretEncounters.Find(encounter => encounter.Name == name);

    public void Add(IEnumerable<Place> templates)
    {
        foreach (var place in templates)
            _places.Add(place.Name, place);
    }

    public void Add(IEnumerable<Quest> templates)
    {
        foreach (var quest in templates)
            _quests.Add(quest.Name, quest);
    }

    public void Add(IEnumerable<SecretEncounter> templates)
    {
        foreach (var encounter in templates)
            _encounters.Add(encounter.Name, encounter);
    }

    private void AddWorld(ContentFolder content)
    {
        Campaigns.AddRange(content.Load<Campaign>("campaigns"));
        Add(content.Load<Place>("places").Select(static place => place.Copy()));
        Add(content.Load<Quest>("quests"));
        // Not every game has these.
        Add(IfAny<SecretEncounter>("encounters"));
        DLCs.AddRange(IfAny<DLC>("expansions"));

        IReadOnlyList<T> IfAny<T>(string kind)
            where T : class, INamed => Directory.Exists(Path.Combine(content.Root, kind)) ? content.Load<T>(kind) : [];
    }

    private List<T> InCampaign<T>(Dictionary<string, T> all, Func<WorldPart, List<string>> names)
        where T : class
    {
        IEnumerable<WorldPart> parts = CurrentCampaign is { } campaign ? [campaign, .. DLCs] : DLCs;
        return [.. parts.SelectMany(names).Select(name => all.GetValueOrDefault(name)).OfType<T>()];
    }
}
