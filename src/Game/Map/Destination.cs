namespace FiveChairs.Game;

/// <summary>Where the party goes next.</summary>
public static class Destination
{
    /// <summary>Where the quest goes on; none without a quest.</summary>
    public static string? OfQuest => QuestBook.Current.CurrentQuest switch
    {
        { QuestState: QuestState.Started or QuestState.Failed } quest => quest.WherePlaceName,
        { QuestState: QuestState.Completed } quest => quest.DeliveryPlaceName,
        _ => null,
    };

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

    private static bool IsLost
    {
        get
        {
            if (Journey.Current.CurrentPlace is not { } here)
                return false;
            if (!here.ConnectedTo.Any(static way => way.TravelMethod != TravelMethod.ByTeleport && Journey.Current.IsPlaceVisible(way.PlaceName)))
                return true;
            return GameConfiguration.Current.Debug.UsePastTravelFix && QuestBook.Current.CurrentQuest is null
                && !RouteFinder.FindOptimalPath(here.Name, Journey.Current.DefaultPlace).IsWay;
        }
    }
}
