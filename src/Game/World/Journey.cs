namespace FiveChairs.Game;

/// <summary>Where the party is, where it was, and what it found there.</summary>
public sealed class Journey
{
    /// <summary>Where the game stands while no campaign is open.</summary>
    public const string MenuPlace = "Place_ThroneRoom";

    /// <summary>Where the story has ended.</summary>
    public const string EndPlace = "Place_EndScreen";

    public static Journey Current => Scene.Current.Find<Journey>() ?? Scene.Current.Provide(new Journey());

    /// <summary>The party stands in another place.</summary>
    public event Action<Place>? PlaceChanged;

    /// <summary>The name of the current place.</summary>
    public string Place { get; private set; } = "";

    /// <summary>The current place itself; only this one may change.</summary>
    public Place? CurrentPlace { get; private set; }

    /// <summary>The last arrival was the party's first there.</summary>
    public bool FirstVisit { get; set; }

    /// <summary>A place that was visited more often than this sometimes looks a little different.</summary>
    public int PlaceVariationVisitRequirement { get; set; } = 5;

    /// <summary>Where the party goes when no other way is left.</summary>
    public string DefaultPlace => GameManager.Current?.CurrentCampaign is { DefaultPlace.Length: > 0 } campaign
        ? campaign.DefaultPlace
        : GameLibrary.FallbackPlace;

    /// <param name="forceChange">Also when the party is there already: the place begins anew.</param>
    public void ChangePlace(string place, bool changeMusic = true, bool forceChange = false)
    {
        AddPlaceVisited(place);
        SaveManager.Campaign?.HeardOf.Remove(place);
        if (place == Place && !forceChange)
            return;
        Place = place;
        CurrentPlace?.End();
        CurrentPlace = MenuLibrary.Instance.GetPlace(place, true)?.Enter();
        if (CurrentPlace is not { } here)
            return;
        here.Name = place;
        if (SaveManager.Campaign is { } campaign)
        {
            if (!here.IsDungeon)
                campaign.CurrentDungeon = null;
            if (campaign.Place != place) // else it goes on where it was left
                campaign.Attackers = [];
            campaign.Place = place;
            if (changeMusic)
                PlayMusicFromPlace(forceStart: false);
        }

        PlaceChanged.Tell(listener => listener(here));
        here.Begin();
    }

    /// <param name="forceStart">Also instead of a battle's music.</param>
    public void PlayMusicFromPlace(bool forceStart)
    {
        if (CurrentPlace is { } here)
            MediaLibrary.PlayPlaceMusic(here.PlaceMusic, forceStart, here.Theme);
    }

    /// <summary>Counts an arrival.</summary>
    public void AddPlaceVisited(string placeName)
    {
        if (SaveManager.Campaign?.PlacesVisited is not { } visited)
            return;
        FirstVisit = visited.TryAdd(placeName, 0);
        StatsCenter.FirstVisitToPlace(visited.Count);
        visited[placeName]++;
    }

    /// <summary>The map keeps what the party was told of, as if it had been there.</summary>
    public void HearOf(string placeName)
    {
        if (!IsPlaceVisited(placeName))
            SaveManager.Campaign?.HeardOf.AddOnce(placeName);
        AddPlaceVisited(placeName);
    }

    /// <summary>The party hasn't been there.</summary>
    public bool IsPlaceNew(string placeName) => !IsPlaceVisited(placeName) || SaveManager.Campaign?.HeardOf.Contains(placeName) == true;

    /// <summary>None for a place that the party has never seen.</summary>
    public int? VisitsOf(string placeName) => SaveManager.Campaign?.PlacesVisited.TryGetValue(placeName, out var visits) == true ? visits : null;

    public bool IsPlaceVisited(string placeName) => SaveManager.Campaign?.PlacesVisited.ContainsKey(placeName) == true;

    /// <summary>Whether the map shows it.</summary>
    public bool IsPlaceVisible(string placeName)
    {
        if (placeName.Length == 0)
            return false;
        if (placeName == Place)
            return true;
        if (placeName == DungeonDaily.PlaceKey && !GameConfiguration.Current.DailyDungeon.Enabled)
            return false;
        if (GameLibrary.Instance.Places.Find(known => known.Name == placeName) is not { ShowOnMap: true } place)
            return false;
        var visited = IsPlaceVisited(placeName);
        if (place.ShowOnlyAfterVisit && !visited)
            return false;
        if (visited || place.ShowOnlyAfterQuestDone.Length == 0 || QuestBook.Current.IsQuestCompleted(place.ShowOnlyAfterQuestDone))
            return true;
        return QuestBook.Current.CurrentQuest is { } quest
            && ((place.ShowDuringQuest && quest.Name == place.ShowOnlyAfterQuestDone) || quest.WherePlaceName == placeName);
    }

    public void UpdateCluesFound(Place place, int count) => SaveManager.Campaign?.CluesFound[place.Name] = count;

    public int GetCluesFound(Place place) => SaveManager.Campaign?.CluesFound.GetValueOrDefault(place.Name) ?? 0;

    public void AddSecretFound(string secretName) => SaveManager.Campaign?.SecretsFound.AddOnce(secretName);

    public bool IsSecretFound(string secretName) => SaveManager.Campaign?.SecretsFound.Contains(secretName) == true;

    public void AddRecipeUnlocked(string recipeId) => SaveManager.Campaign?.UnlockedRecipes.AddOnce(recipeId);

    /// <summary>Battles, travels and rests take time.</summary>
    public void IncreaseCampaignDuration(int amount) => SaveManager.Campaign?.CampaignDuration += amount;
}
