namespace FiveChairs.Screens;

// The hour and the weather. Both go on with each arrival and each fight; a night's rest ends in the morning.
public sealed partial class Scenery
{
    private const float ChangeSeconds = 1;
    private const string DarkHour = "night";

    private static readonly string[] EarlyHours = ["morning", "noon"];

    private readonly List<Sprite> _lit = [];
    private readonly List<(SceneObject Thing, List<string> Hours)> _hourly = [];
    private PlaceScenery? _place;
    private Weather? _hour;
    private Weather? _weather;
    private WeatherFall? _fall;
    private Colour _light = Colour.White;
    private int _hours;
    private bool _inFight;

    // Somebody creeps up to the tents, or did when the game was left.
    private bool IsCampNight => SaveManager.Campaign is { AheadOnRoad: Night.Attack } && _place is not { Indoors: true };

    /// <summary>Whoever has slept here gets up early, where it is ever light.</summary>
    public static void BreakDay()
    {
        if (ScreenHelper.Current?.GetScreen<Scenery>() is not { _place.Light: [var usual, ..] hours } scenery)
            return;
        scenery._hour = Templates?.WeatherNamed(EarlyHours.FirstOrDefault(hours.Contains) ?? usual);
        scenery.ShowSky(atOnce: false);
    }

    private void LookForFight(PanelStates state)
    {
        var inFight = BattleManager.Instance is { InBattle: true };
        if (!inFight && IsCampNight && _hour?.Name != DarkHour)
        {
            // Behind the stars of the camp nobody sees the change.
            _hour = Templates?.WeatherNamed(DarkHour);
            ShowSky(atOnce: true);
        }

        if (inFight && !_inFight)
        {
            ChangeSky(isArrival: false);
            InviteGuests();
        }

        _inFight = inFight;
    }

    /// <summary>Who comes for the first time sees the place at its best.</summary>
    private void ChangeSky(bool isArrival)
    {
        var isFirst = isArrival && Journey.Current.FirstVisit;
        _hour = IsCampNight ? Templates?.WeatherNamed(DarkHour) : Pick(_place?.Light, isFirst ? 0 : ++_hours);
        var others = _place?.Weather.FindAll(name => name != _weather?.Name);
        _weather = Pick(isFirst ? _place?.Weather : others, isFirst ? 0 : Dice.Looks.Next(0, 100));
        if (_weather is { Name: "rain" } && ISeasonalEvents.ChristmasActive)
            _weather = Templates?.WeatherNamed("snow");
        if (BattleManager.Instance is { InBattle: true, UseTerrainEffects: true } battle)
            battle.TerrainEffects.ForEach(TakeWeather); // the fight may have begun before the party came here
        ShowSky(atOnce: isArrival);

        static Weather? Pick(List<string>? names, int index) =>
            names is { Count: > 0 } ? Templates?.WeatherNamed(names[index % names.Count]) : null;
    }

    /// <summary>A howling moon needs a night, a thunderstorm rain.</summary>
    private void BringWeather(TerrainEffect terrain)
    {
        TakeWeather(terrain);
        ShowSky(atOnce: false);
    }

    private void TakeWeather(TerrainEffect terrain)
    {
        foreach (var weather in Templates?.Weather.Where(weather => weather.Terrain.Contains(terrain.Name)) ?? [])
        {
            if (weather.Count > 0 && !(weather.Outdoors && _place is { Indoors: true }))
                _weather = weather;
            else if (!IsCampNight)
                _hour = weather;
        }
    }

    private void ShowSky(bool atOnce)
    {
        ShowHourly();
        Scene.Current.Tweens.StopAll(this);
        var (from, to) = (_light, (_hour?.Light ?? Colour.White) * (_weather?.Light ?? Colour.White));
        _fall?.Destroy();
        _fall = _weather is { Count: > 0 } ? Background.Picture.Add(new WeatherFall(_weather, to) { Name = "Weather" }) : null;
        if (atOnce)
            Light(to);
        else if (from != to)
            Scene.Current.Tweens.Start(this, ChangeSeconds, share => Light(Colour.Lerp(from, to, share)));
    }

    private void ShowHourly()
    {
        foreach (var (thing, hours) in _hourly)
            thing.Active = _hour is { } hour && hours.Contains(hour.Name);
    }

    private void Light(Colour light)
    {
        _light = light;
        Background.Light = light;
        foreach (var sprite in _lit)
            sprite.Colour = light.WithAlpha(sprite.Alpha);
    }

    /// <summary>The village on a rainy night, for somebody who comes often.</summary>
    [Setup("weather")]
    private static void ShowWeather()
    {
        GameManager.Instance.CreateNewGame(0);
        GameManager.Instance.DelayedAction(Rain, 0.5f);

        static void Rain()
        {
            var scenery = ScreenHelper.Instance.GetScreen<Scenery>()!; // the room is always there
            (scenery._hour, scenery._weather) = (Templates?.WeatherNamed(DarkHour), Templates?.WeatherNamed("rain"));
            scenery.ShowSky(atOnce: true);
            scenery._things?.FindBelow<LocationVariationContainer>()?.Object.Children[0].Active = true;
        }
    }
}
