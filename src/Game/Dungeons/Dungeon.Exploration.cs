namespace FiveChairs.Game;

// The party's way through the rooms.
public partial class Dungeon
{
    private const int VisitsEachTime = 5;
    private const float ArrivalSeconds = 1;
    private const float OccasionTalk = 0.5f;
    private const float IdleTalk = 0.15f;

    private Steps _steps = new();
    private bool _isCompleted;
    private bool _isWon;
    private bool _isStarted;
    private ChatCategory _occasion; // what this room gave to talk about

    /// <summary>
    /// The party is free: it may go on, or ask the game master for something. Talk at the table would set him free too early,
    /// so while the party is here he only does what this says.
    /// </summary>
    public bool AllowMasterMenu
    {
        get;
        private set
        {
            field = value;
            TableState.Current?.IsAvailable = IsMasterFree;
        }
    }

    = true;

    // After the last room the quest's own end is told. Whoever was attacked in camp can't walk on into the next fight.
    private bool IsMasterFree => AllowMasterMenu && ITalk.Current is not { IsStoryAhead: true } && BattleManager.Instance is not { IsAmbushing: true };

    private bool IsAllVisited => Floors.TrueForAll(static floor => floor.VisitedRooms.Count == floor.Rooms.Count);

    public override Place Enter()
    {
        var dungeon = (Dungeon)base.Enter();
        (dungeon._steps, dungeon._battleEffects) = (new(), []);
        return dungeon;
    }

    public override void Begin()
    {
        for (var i = 0; i < VisitsEachTime; i++)
            Journey.Current.AddPlaceVisited(Name);
        TableState.AvailableSetTo += HandleAvailableSetTo;
        BattleEvents.Current.StatesCleared += CountBattle;
        CreateEndEvents();
        if (!LoadPreviousDungeon())
        {
            CreateFloors(FloorCount);
            BackgroundImage = Floors[0].Rooms[0].Background; // the change of place is under way, and shows this one
            GoToRoom(0);
        }
    }

    public override void End()
    {
        _steps.StopAll();
        TableState.AvailableSetTo -= HandleAvailableSetTo;
        BattleEvents.Current.StatesCleared -= CountBattle;
        ExplorationEvents.Current.TrapActs.Tell(static listener => listener(null));
        TableState.Current?.IsAvailable = ITalk.Current is not { IsInChat: true };
        if (Floors is [{ VisitedRooms.Count: > 0 }, ..])
            StatsCenter.EndedDungeon(_isWon);
    }

    /// <summary>The party goes through a door, or is driven back through one.</summary>
    public void GoToRoom(int id)
    {
        if (CurrentFloor is not { } floor || id >= floor.Rooms.Count)
            return;
        StopEvents();
        (PreviousRoom, RoomIndex) = (RoomIndex, id);
        if (!floor.VisitedRooms.Contains(id))
        {
            StatsCenter.ExploredDungeonRoom();
            floor.VisitedRooms.Add(id);
        }

        _steps.Run(EnterRoom(floor.Rooms[id]));
    }

    /// <summary>The map is open.</summary>
    public void DungeonScreenOpened()
    {
        if (!_isStarted)
            StatsCenter.StartedDungeon();
        _isStarted = true;
    }

    /// <summary>Leaves for good: next time it is another dungeon.</summary>
    public void Exit()
    {
        Journey.Current.ChangePlace(WayOut);
        TableState.Current?.IsAvailable = true;
        if (_isWon)
            ITalk.Current?.RandomChat(ChatCategory.DungeonSuccess, 1);
        var isGameOver = Party.Current.PlayersAlive() == 0 && !Revival.CanPayForOne();
        ExplorationEvents.Current.Left.Tell(listener => listener(isGameOver));
    }

    /// <summary>The dungeon is beaten.</summary>
    protected virtual void SetVictory() => _isWon = true;

    /// <summary>Before anything happens in a room.</summary>
    protected virtual IEnumerator<Wait> Welcome(DungeonRoom room)
    {
        yield break;
    }

    // What went on here no longer waits for its end: a battle won later, in camp, has nothing to do with it.
    private void StopEvents()
    {
        _steps.StopAll();
        _current = null;
    }

    private IEnumerator<Wait> EnterRoom(DungeonRoom room)
    {
        Log.Info($"Enter room fid: {FloorIndex} rid: {room.RoomId}", "dungeon");
        AllowMasterMenu = false;
        _occasion = ChatCategory.None;
        SaveProgress();
        _battleEffects.Clear();
        ShowBackground(room);
        ExplorationEvents.Current.RoomEntered.Tell(listener => listener(room));
        yield return Wait.Seconds(ArrivalSeconds);
        yield return Wait.For(Welcome(room));
        if (room.NextEvent is not null)
        {
            yield return Wait.For(PlayEvents(room));
        }
        else if (!room.IsDone && !room.IsEntrance)
        {
            ExplorationEvents.Current.HeldUp.Tell(static listener => listener());
            var lines = DungeonEventsContainer.Instance;
            yield return Wait.For(Say(lines.Pick(lines.EmptyRoomChats)));
        }

        FinishRoom(room);
    }

    // The place's own change of picture may be under way; it shows what it finds then.
    private void ShowBackground(DungeonRoom room)
    {
        if (BackgroundImage == room.Background)
            return;
        BackgroundImage = room.Background;
        SessionEvents.Current.PlaceLooksDifferent.Tell(static listener => listener());
    }

    private void FinishRoom(DungeonRoom room)
    {
        room.RoomType = DungeonRoom.RoomDoneType;
        CheckIfAllRoomsVisited(room);
        SaveProgress();
        AllowMasterMenu = true;
        if (SaveManager.Campaign is { AheadOnRoad: not null })
            return; // the game was left during an attack on the camp, and that comes first
        ExplorationEvents.Current.SetFree.Tell(static listener => listener());
        Remark();
    }

    // Now that nobody else has anything to say. Where nothing happened, the game master enjoys his dungeon.
    private void Remark()
    {
        if (ITalk.Current is not { IsStoryAhead: false } table)
            return;
        if (_occasion != ChatCategory.None)
            table.RandomChat(_occasion, OccasionTalk);
        else
            table.RandomChat(ChatCategory.Master_Dungeon, IdleTalk);
    }

    private void CheckIfAllRoomsVisited(DungeonRoom room)
    {
        if (EndEvents.ElementAtOrDefault(FloorCount - 1) is { } end && room.DungeonEvents.Contains(end))
        {
            SetVictory();
            DeliverQuest();
        }

        CountIfAllVisited();
    }

    // Some of the last rooms lead straight out.
    private void CountIfAllVisited()
    {
        if (_isCompleted || !IsAllVisited)
            return;
        _isCompleted = true;
        StatsCenter.DungeonCompleted();
    }

    private void HandleAvailableSetTo(bool value)
    {
        if (value != IsMasterFree)
            TableState.Current?.IsAvailable = IsMasterFree;
    }

    /// <summary>Runs what happens here; all of it ends when the party leaves.</summary>
    private sealed class Steps : RoutineOwner;
}
