namespace FiveChairs.Game;

/// <summary>
/// The part of the catalogue that the main menu shows. It is read first, so that nobody waits for the rest. Until
/// <see cref="GameLibrary"/> is there, its templates have no skills.
/// </summary>
public sealed class MenuLibrary
{
    private readonly Dictionary<string, Place> _places = [];

    public static MenuLibrary Instance => Scene.Current.Find<MenuLibrary>() ?? GameLibrary.Instance.Menu;

    /// <summary>A new game plays the first.</summary>
    public List<Campaign> Campaigns { get; } = [];

    public List<DLC> DLCs { get; } = [];

    public List<Character> PlayerTypes { get; } = [];

    public List<CharacterClass> PlayerClasses { get; } = [];

    public List<CharacterRace> PlayerRaces { get; } = [];

    public List<Goodie> Goodies { get; } = [];

    /// <summary>What is sold for diamonds, besides furniture.</summary>
    public List<StoreOffer> Offers { get; } = [];

    /// <summary>Those of the campaign in play, or of the first one, and of all expansions.</summary>
    public List<Place> Places => InCampaign(_places, static part => part.PlaceNames);

    private Campaign? CurrentCampaign => GameManager.Current?.CurrentCampaign ?? Campaigns.FirstOrDefault();

    /// <summary>What is wrong in its files is listed in the folder's problems.</summary>
    public static MenuLibrary Load(ContentFolder content)
    {
        content.Prepare<Place>("places");
        var library = new MenuLibrary();
        library.Goodies.AddRange(content.Load<Goodie>("furniture"));
        library.Offers.AddRange(content.Load<StoreOffer>("offers"));
        library.PlayerClasses.AddRange(content.Load<CharacterClass>("classes").Select(static type => type.Copy()));
        library.PlayerRaces.AddRange(content.Load<CharacterRace>("races").Select(static race => race.Copy()));
        library.PlayerTypes.AddRange(content.Load<PlayerCharacter>("players").Select(static player => player.Copy()));
        library.Campaigns.AddRange(content.Load<Campaign>("campaigns"));
        library.DLCs.AddRange(content.LoadIfAny<DLC>("expansions"));
        library.Add(content.Load<Place>("places").Select(static place => place.Copy()));
        return library;
    }

    public void Add(IEnumerable<Place> templates)
    {
        foreach (var place in templates)
            _places.Add(place.Name, place);
    }

    public CharacterClass? FindClass(string name) => PlayerClasses.Find(type => type.Name == name);

    public Place? GetPlace(string name, bool returnDefaultIfNull)
    {
        var known = Places;
        if (known.Find(place => place.Name == name) is { } found)
            return found;
        Log.Warning($"PLACE NOT FOUND! {name}");
        return returnDefaultIfNull ? known.Find(static place => place.Name == GameLibrary.FallbackPlace) : null;
    }

    internal List<T> InCampaign<T>(Dictionary<string, T> all, Func<WorldPart, List<string>> names)
        where T : class
    {
        IEnumerable<WorldPart> parts = CurrentCampaign is { } campaign ? [campaign, .. DLCs] : DLCs;
        return [.. parts.SelectMany(names).Select(name => all.GetValueOrDefault(name)).OfType<T>()];
    }
}
