namespace FiveChairs.Screens;

/// <summary>What can be seen at each place, read while the game starts.</summary>
public sealed class SceneryTemplates(string content)
{
    private readonly Task<(Dictionary<string, PlaceScenery> Places, Dictionary<string, Weather> Weather)> _read = Task.Run(() => Read(new(content)));

    // The menu has a bare table and doesn't wait for them.
    private readonly Lazy<Dictionary<string, StageSet>> _stages =
        new(() => new ContentFolder(content).Load<StageSet>("stages").ToDictionary(static set => set.Name));

    /// <summary>In the order of their files.</summary>
    public IEnumerable<Weather> Weather => _read.Result.Weather.Values;

    /// <param name="picture">Such as "place-forest".</param>
    public PlaceScenery? Place(string picture) => _read.Result.Places.GetValueOrDefault(picture);

    /// <summary>What stands on the table there.</summary>
    public StageSet? Stage(string picture) => _stages.Value.GetValueOrDefault(picture);

    public Weather? WeatherNamed(string name) => _read.Result.Weather.GetValueOrDefault(name);

    private static (Dictionary<string, PlaceScenery> Places, Dictionary<string, Weather> Weather) Read(ContentFolder content) =>
        (content.Load<PlaceScenery>("scenery").ToDictionary(static place => place.Name),
            content.Load<Weather>("weather").ToDictionary(static weather => weather.Name));
}
