namespace FiveChairs.Game;

/// <summary>One floor of a dungeon. Its rooms form a tree, so there is one way between any two.</summary>
public sealed class DungeonFloor
{
    /// <summary>0 for the first.</summary>
    public int FloorIndex { get; init; }

    public List<DungeonRoom> Rooms { get; } = [];

    /// <summary>In the order in which the party first entered them.</summary>
    public List<int> VisitedRooms { get; init; } = [];

    /// <summary>The stairs down; none on the last floor.</summary>
    public DungeonRoom? Ladder => Rooms.Find(static room => !room.IsEntrance && room.Has(DungeonEventType.ChangeFloor));

    /// <summary>The shortest way through rooms where nothing waits any more, up to the goal itself; empty where there is none.</summary>
    public static List<DungeonRoom> WayThroughCleared(DungeonRoom from, DungeonRoom goal)
    {
        var before = new Dictionary<DungeonRoom, DungeonRoom> { [from] = from };
        var ahead = new Queue<DungeonRoom>([from]);
        while (ahead.TryDequeue(out var room) && room != goal)
        {
            if (room != from && (!room.IsDone || room.Has(DungeonEventType.ChangeFloor)))
                continue;
            foreach (var next in room.NearbyRooms.Where(next => before.TryAdd(next, room)))
                ahead.Enqueue(next);
        }

        List<DungeonRoom> way = [];
        for (var room = goal; room != from && before.TryGetValue(room, out var earlier); room = earlier)
            way.Insert(0, room);
        return way;
    }

    /// <summary>How many rooms one walks through from this one to each other, both included.</summary>
    public int[] PathLengths(DungeonRoom from)
    {
        var lengths = new int[Rooms.Count];
        var ahead = new Queue<DungeonRoom>([from]);
        lengths[from.RoomId] = 1;
        while (ahead.TryDequeue(out var room))
        {
            foreach (var next in room.NearbyRooms.Where(next => lengths[next.RoomId] == 0))
            {
                lengths[next.RoomId] = lengths[room.RoomId] + 1;
                ahead.Enqueue(next);
            }
        }

        return lengths;
    }
}
