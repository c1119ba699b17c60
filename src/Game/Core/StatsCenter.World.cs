/*
 * Pairs an event for listeners with a static method by which the rules raise it. The method asks
 * Events for the center of the current scene, which provides a new one when it finds none, and
 * hands the event to Tell with a lambda that calls a handler. So a listener must have subscribed
 * to the center of the same scene before the news is told; nothing is stored here for those who
 * come later.
 */
namespace FiveChairs.Game;

// Here: what the party meets on its way.
public sealed partial class StatsCenter
{
    public event Action? TravelledRouteEvent;

    /// <summary>On every arrival, with the number of different places seen so far.</summary>
    public event Action<int>? FirstVisitToPlaceEvent;

    public event Action? ExploredDungeonRoomEvent;

    public event Action? StartedDungeonEvent;

    public event Action<int>? EnteredDungeonFloorEvent;

    /// <summary>Every room of every floor was seen.</summary>
    public event Action? DungeonCompletedEvent;

    public event Action<bool>? EndedDungeonEvent;

    public event Action<Quest>? StartedQuestEvent;

    /// <summary>"success" or "abandoned"; and whether it had been completed at an earlier time.</summary>
    public event Action<Quest, string, bool>? EndedQuestEvent;

    public event Action? AllSearchCluesFoundEvent;

    public event Action? GameCompletedEvent;

    public event Action? OpenedPlayersHandbookEvent;

    public event Action? MagazineAccessedEvent;

    public event Action? BestiaryAccessedEvent;

    public event Action? FirstGameStartEvent;

    /// <summary>
    /// With nothing to pass on, the lambda captures nothing, which static enforces; where a method
    /// takes an argument, its lambda captures that and can't be static.
    /// </summary>
    public static void TravelledRoute() => Events.TravelledRouteEvent.Tell(static h => h());

    /// <summary>
    /// The count goes out as the caller gives it: nothing here looks whether the place is new.
    /// </summary>
    public static void FirstVisitToPlace(int visitedCount) => Events.FirstVisitToPlaceEvent.Tell(h => h(visitedCount));

    public static void ExploredDungeonRoom() => Events.ExploredDungeonRoomEvent.Tell(static h => h());

    public static void StartedDungeon() => Events.StartedDungeonEvent.Tell(static h => h());

    public static void EnteredDungeonFloor(int floorIndex) => Events.EnteredDungeonFloorEvent.Tell(h => h(floorIndex));

    public static void DungeonCompleted() => Events.DungeonCompletedEvent.Tell(static h => h());

    public static void EndedDungeon(bool succeeded) => Events.EndedDungeonEvent.Tell(h => h(succeeded));

    public static void StartedQuest(Quest quest) => Events.StartedQuestEvent.Tell(h => h(quest));

    /// <summary>
    /// The outcome is plain text that passes through as it is, so caller and listener must agree on
    /// its exact spelling.
    /// </summary>
    public static void EndedQuest(Quest quest, string completed, bool completedBefore) =>
        Events.EndedQuestEvent.Tell(h => h(quest, completed, completedBefore));

    public static void AllSearchCluesFound() => Events.AllSearchCluesFoundEvent.Tell(static h => h());

    public static void GameCompleted() => Events.GameCompletedEvent.Tell(static h => h());

    public static void OpenedPlayersHandbook() => Events.OpenedPlayersHandbookEvent.Tell(static h => h());

    public static void MagazineAccessed() => Events.MagazineAccessedEvent.Tell(static h => h());

    public static void BestiaryAccessed() => Events.BestiaryAccessedEvent.Tell(static h => h());

    public static void FirstGameStart() => Events.FirstGameStartEvent.Tell(static h => h());
}
