namespace FiveChairs.Game;

/// <summary>Where the party will want to go from here. The map opens with it chosen.</summary>
public static class Destination
{
    /// <summary>Only one is left standing, and there is no bed here: camping would bring the next defeat.</summary>
    public static bool IsHome => Party.Current.Players.Count > 1 && Party.Current.PlayersAlive() == 1 && Journey.Current.Place != Journey.Current.DefaultPlace
        && Journey.Current.CurrentPlace is { Elements: { CanTravel: true, HaveInn: false } };

    /// <summary>Where the quest goes on; none without a quest.</summary>
    public static string? OfQuest => QuestBook.Current.CurrentQuest switch
    {
        { QuestState: QuestState.Started or QuestState.Failed } quest => quest.WherePlaceName,
        { QuestState: QuestState.Completed } quest => quest.DeliveryPlaceName,
        _ => null,
    };

    /// <summary>A main quest leads there, or waits there to be taken.</summary>
    public static bool IsOfStory(string place) =>
        QuestBook.Current.CurrentQuest is { IsCampaignQuest: true } ? place == OfQuest : place == StoryProgress.Now?.Place || place == StoryProgress.NextOfAdventure?.OriginPlaceName;

    /// <summary>
    /// Some places aren't on the map: the party just leaves them, and just goes there when its quest does. Nor may it be lost.
    /// None when it can choose for itself.
    /// </summary>
    public static string? Unasked
    {
        get
        {
            var (here, quest) = (Journey.Current, QuestBook.Current.CurrentQuest);
            if (here.CurrentPlace is { ShowOnMap: false } hidden)
                return hidden.WayOut;
            if (here.Place != here.DefaultPlace && IsLost)
                return here.DefaultPlace;
            return quest is { QuestState: QuestState.Started or QuestState.Failed, IsAtDestination: false }
                && (here.Place == Journey.MenuPlace || GameLibrary.Instance.GetPlace(quest.WherePlaceName, returnDefaultIfNull: false) is { ShowOnMap: false })
                ? quest.WherePlaceName
                : null;
        }
    }

    private static bool IsLost => Journey.Current.CurrentPlace is { } here
        && (!here.ConnectedTo.Any(static way => way.TravelMethod != TravelMethod.ByTeleport && Journey.Current.IsPlaceVisible(way.PlaceName))
            || (GameConfiguration.Current.Debug.UsePastTravelFix && QuestBook.Current.CurrentQuest is null && !RouteFinder.FindOptimalPath(here.Name, Journey.Current.DefaultPlace).IsWay));

    /// <summary>Home with a beaten party, on with a journey that was held up, to the quest, or to the next one.</summary>
    /// <param name="last">The journey that brought the party here.</param>
    /// <returns>None when there is enough to do here.</returns>
    public static string? Choose(Trip? last)
    {
        if (IsHome)
            return Journey.Current.DefaultPlace;
        if (last is { IsHeldUp: true } && Journey.Current.IsPlaceVisible(last.Goal))
            return last.Goal;
        if (Training.Place is { } ground && ground != Journey.Current.Place)
            return ground;
        return QuestBook.Current.CurrentQuest is { } quest ? quest.ShouldTravel ? OfQuest : OfParts(quest) : NextQuest();
    }

    // The nearest place where somebody carries what the quest's work lacks.
    private static string? OfParts(Quest quest) => quest is not { ItemToMake: not null, MissingForSale: null } ? null : NearestOf(place => place.GetMonsters().Exists(quest.IsCarriedBy)).FirstOrDefault();

    // Where the begun adventure or the story goes on, if not here; or the nearest further adventure; or where there is anything to do; or home.
    private static string? NextQuest()
    {
        var here = Journey.Current;
        if (StoryProgress.Ahead is { OriginPlaceName: var story } && here.IsPlaceVisible(story) && (story == here.Place || RouteFinder.FindOptimalPath(here.Place, story).IsWay))
            return story == here.Place ? null : story;
        return here.CurrentPlace?.GetMainQuests().Any() == true ? null : Nearest();
    }

    private static string Nearest() => NearestOf(static place => place.GetQuests().Any()).FirstOrDefault(Journey.Current.DefaultPlace);

    // Those with main quests come first.
    private static IEnumerable<string> NearestOf(Predicate<Place> isWanted) => GameLibrary.Instance.Places
        .Where(place => place.Name != Journey.Current.Place && Journey.Current.IsPlaceVisible(place.Name) && isWanted(place))
        .Select(static place => (place.Name, IsSide: !place.GetMainQuests().Any(), Route: RouteFinder.FindOptimalPath(Journey.Current.Place, place.Name)))
        .Where(static way => way.Route.IsWay).OrderBy(static way => way.IsSide).ThenBy(static way => way.Route.Path.Count)
        .Select(static way => way.Name);
}
