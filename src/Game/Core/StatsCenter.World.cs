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

    public static void TravelledRoute() => Raise(Events.TravelledRouteEvent, static h => h());

    public static void FirstVisitToPlace(int visitedCount) => Raise(Events.FirstVisitToPlaceEvent, h => h(visitedCount));

    public static void ExploredDungeonRoom() => Raise(Events.ExploredDungeonRoomEvent, static h => h());

    public static void StartedDungeon() => Raise(Events.StartedDungeonEvent, static h => h());

    public static void EnteredDungeonFloor(int floorIndex) => Raise(Events.EnteredDungeonFloorEvent, h => h(floorIndex));

    public static void DungeonCompleted() => Raise(Events.DungeonCompletedEvent, static h => h());

    public static void EndedDungeon(bool succeeded) => Raise(Events.EndedDungeonEvent, h => h(succeeded));

    public static void StartedQuest(Quest quest) => Raise(Events.StartedQuestEvent, h => h(quest));

    public static void EndedQuest(Quest quest, string completed, bool completedBefore) =>
        Raise(Events.EndedQuestEvent, h => h(quest, completed, completedBefore));

    public static void AllSearchCluesFound() => Raise(Events.AllSearchCluesFoundEvent, static h => h());

    public static void GameCompleted() => Raise(Events.GameCompletedEvent, static h => h());

    public static void OpenedPlayersHandbook() => Raise(Events.OpenedPlayersHandbookEvent, static h => h());

    public static void MagazineAccessed() => Raise(Events.MagazineAccessedEvent, static h => h());

    public static void BestiaryAccessed() => Raise(Events.BestiaryAccessedEvent, static h => h());

    public static void FirstGameStart() => Raise(Events.FirstGameStartEvent, static h => h());
}
