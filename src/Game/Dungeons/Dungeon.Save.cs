/*
 * Writes the dungeon into the campaign save and builds it up again from there. SaveProgress turns
 * floors, rooms and events into plain records, in which a neighbour is a room id and an event is
 * its source with an index; CountEvent calls it whenever an event is over. LoadPreviousDungeon
 * goes the other way through FloorOf and EventOf, where a null from either rejects the whole
 * record. The dungeon's own fields are set only after everything has been found. Since events are
 * found by index, a new order in the catalogue or in EndEvents changes what an older save brings
 * back.
 */
namespace FiveChairs.Game;

// The dungeon between the game and its record. Events are found again by where they came from.
public partial class Dungeon
{
    /// <summary>Of the party for which it was made; 0 where all find the same.</summary>
    protected virtual int PartyLevel => 0;

    /// <summary>Each step is kept, so that a campaign goes on in the same room, before the same event.</summary>
    private void SaveProgress()
    {
        if (SaveManager.Current?.CampaignSave is not { } campaign)
            return;
        campaign.CurrentDungeon = new()
        {
            PlaceName = Name,
            RoomIndex = RoomIndex,
            FloorIndex = FloorIndex,
            ShowMap = ShowMap,
            IsQuestDungeon = IsQuestDungeon,
            TrapRemoved = TrapsRemoved,
            PartyLevel = PartyLevel,
            Floors = Floors.ConvertAll(static floor => new SaveData.DungeonFloor
            {
                FloorIndex = floor.FloorIndex, Rooms = floor.Rooms.ConvertAll(RecordOf), VisitedRooms = [.. floor.VisitedRooms],
            }),
        };
    }

    /// <summary>
    /// Neighbours are kept as ids, which FloorOf resolves by position. Stacked is null for 0, and
    /// Number reads that back as 0. The background isn't recorded; FloorOf picks one anew.
    /// </summary>
    private static SaveData.DungeonRoom RecordOf(DungeonRoom room) => new()
    {
        RoomId = room.RoomId,
        RoomSize = (int)room.RoomSize,
        IsEntrance = room.IsEntrance,
        RoomType = room.RoomType,
        NearbyRooms = room.NearbyRooms.ConvertAll(static other => other.RoomId),
        DungeonEvents = room.DungeonEvents.ConvertAll(static waiting => new SaveData.DungeonEvent
        {
            DungeonEventType = (int)waiting.Type,
            DECID = waiting.DECID,
            Source = (int)waiting.Source,
            Stacked = waiting.Stacked == 0 ? null : $"{waiting.Stacked}",
        }),
        OwnCells = room.OwnCells,
        RotateIcon = room.RotateIcon,
        ShowDoor = room.ShowDoor,
        RotateDoor = room.RotateDoor,
        IconPosX = room.IconPos.X,
        IconPosY = room.IconPos.Y,
        DoorIconX = room.DoorIcon.X,
        DoorIconY = room.DoorIcon.Y,
    };

    /// <summary>Goes on in the dungeon of the save, if that is this one.</summary>
    /// <returns>False when it has to be built anew, also because the record doesn't fit the game any more.</returns>
    private bool LoadPreviousDungeon()
    {
        // The quest flag has to match as well as the name, because EventOf looks up end events
        // differently while a quest leads here.
        if (SaveManager.Current?.CampaignSave?.CurrentDungeon is not { Floors: { Count: > 0 } floors } record
            || record.PlaceName != Name || record.IsQuestDungeon != IsQuestDungeon)
            return false;
        // One floor that can't be rebuilt spoils all. ElementAtOrDefault gives null for an index
        // that is negative or too high, so a FloorIndex or RoomIndex out of range is turned away
        // here too.
        if (floors.Count != FloorCount || floors.Select(FloorOf).ToList() is not { } restored || restored.Contains(null)
            || restored.ElementAtOrDefault(record.FloorIndex)?.Rooms.ElementAtOrDefault(record.RoomIndex) is not { } room)
        {
            Log.Warning($"{Name}: the saved dungeon doesn't fit the game any more; a new one is built");
            return false;
        }

        // No null is left after the check above, so OfType drops nothing and only gives the list
        // its type.
        Floors = [.. restored.OfType<DungeonFloor>()];
        (FloorIndex, RoomIndex, ShowMap, TrapsRemoved) = (record.FloorIndex, record.RoomIndex, record.ShowMap, record.TrapRemoved);
        (_isStarted, _isCompleted) = (true, room.IsDone && IsAllVisited);
        BackgroundImage = room.Background;
        // A party that is beaten next needs somewhere to retreat to.
        var retreat = room.NearbyRooms.Find(other => other.IsDone && CurrentFloor!.VisitedRooms.Contains(other.RoomId)); // restored above
        GoToRoom(room.RoomId);
        // Set after GoToRoom, so that the retreat stands whatever the move leaves there.
        // HaveBattle sends a beaten party to this id; without a finished and visited neighbour it
        // is room 0.
        PreviousRoom = retreat?.RoomId ?? 0;
        return true;
    }

    /// <summary>
    /// Rebuilds a floor in two passes, first the rooms and then their links, and returns null as
    /// soon as anything doesn't fit.
    /// </summary>
    private DungeonFloor? FloorOf(SaveData.DungeonFloor record)
    {
        var floor = new DungeonFloor { FloorIndex = record.FloorIndex, VisitedRooms = [.. record.VisitedRooms ?? []] };
        var rooms = record.Rooms ?? [];
        foreach (var saved in rooms)
        {
            var events = (saved.DungeonEvents ?? []).ConvertAll(EventOf);
            // A room's id must be its place in the list, 0, 1, 2 and so on, because neighbours and
            // visited rooms are looked up by it. The size is checked because a cast to an enum
            // takes any number.
            if (events.Contains(null) || saved.RoomId != floor.Rooms.Count
                || saved.OwnCells is not { Count: > 0 } cells || !Enum.IsDefined((RoomSize)saved.RoomSize))
                return null;
            floor.Rooms.Add(new()
            {
                RoomId = saved.RoomId,
                RoomSize = (RoomSize)saved.RoomSize,
                Background = PickBackground(),
                IsEntrance = saved.IsEntrance,
                RoomType = Math.Max(0, saved.RoomType),
                DungeonEvents = [.. events.OfType<DungeonEvent>()],
                OwnCells = cells,
                RotateIcon = saved.RotateIcon,
                ShowDoor = saved.ShowDoor,
                RotateDoor = saved.RotateDoor,
                IconPos = new(saved.IconPosX, saved.IconPosY),
                DoorIcon = new(saved.DoorIconX, saved.DoorIconY),
            });
        }

        // A room may have a neighbour that comes later in the list, so links wait until all rooms
        // exist. Zip pairs by position, as each record has given exactly one room.
        foreach (var (room, saved) in floor.Rooms.Zip(rooms))
        {
            foreach (var id in saved.NearbyRooms ?? [])
            {
                if (floor.Rooms.ElementAtOrDefault(id) is not { } other)
                    return null;
                room.NearbyRooms.Add(other);
            }
        }

        // With five rooms, the visited ids may be 0 to 4.
        return floor.VisitedRooms.Exists(id => id < 0 || id >= floor.Rooms.Count) ? null : floor;
    }

    /// <summary>None when the game doesn't have it any more.</summary>
    private DungeonEvent? EventOf(SaveData.DungeonEvent record)
    {
        var type = (DungeonEventType)record.DungeonEventType;
        var source = (DRESource)record.Source;
        // The source is compared again, since another event may stand at that index by now. A
        // Quest event outside a quest dungeon goes on to the next branch and comes back with only
        // its type, index and source.
        if (source == DRESource.EndEvents || (source == DRESource.Quest && IsQuestDungeon)) // else the quest is over
            return EndEvents.ElementAtOrDefault(record.DECID) is { } end && end.Source == source ? end : null;
        if (source != DRESource.DEC)
            return new(type) { DECID = record.DECID, Source = source };
        // An index past the end of the list gives null, with which FloorOf rejects the floor.
        // Stacked is set on the clone, not on the catalogue's entry.
        var found = DungeonEventsContainer.Instance.ListOf(type).ElementAtOrDefault(record.DECID)?.Clone();
        found?.Stacked = Number(record.Stacked, 0);
        return found;
    }
}
