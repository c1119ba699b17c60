namespace FiveChairs.Game;

// How floors are built: rooms grow from one in the middle, each joined by a door to one that stands already.
public partial class Dungeon
{
    // It never takes more than a few dozen; a floor that can't grow any further stays smaller.
    private const int MostTries = 10_000;

    // The end of a floor is one of its farthest rooms.
    private const int FarthestRooms = 4;

    public void CreateFloors(int count)
    {
        Floors = [];
        for (var i = 0; i < count; i++)
        {
            var floor = new DungeonFloor { FloorIndex = i };
            CreateRooms(floor);
            Floors.Add(floor);
        }
    }

    /// <summary>A room behind a new door of the neighbour; without one, in the middle.</summary>
    protected DungeonRoom AddRoom(DungeonFloor floor, FloorGrid grid, RoomSize size, DungeonRoom? neighbour, bool isEntrance = false)
    {
        var room = new DungeonRoom { RoomId = floor.Rooms.Count, RoomSize = size, Background = PickBackground(), IsEntrance = isEntrance };
        grid.Place(room, neighbour);
        neighbour?.Join(room);
        floor.Rooms.Add(room);
        grid.CloseTaken(floor.Rooms);
        return room;
    }

    private void CreateRooms(DungeonFloor floor)
    {
        int[] left = [BigRooms, MediumRoomCount, SmallRoomCount];
        var grid = new FloorGrid(left.Sum());
        var isFirst = floor.FloorIndex == 0;
        var arrival = isFirst ? null : AddStairs(floor, grid, neighbour: null);
        var start = AddRoom(floor, grid, Take((RoomSize)Dice.Rules.Next(0, left.Length)), arrival, isEntrance: isFirst);
        for (var tries = 0; left.Any(static count => count > 0); tries++)
        {
            if (tries == MostTries)
            {
                Log.Warning($"{Name}: floor {floor.FloorIndex} has no place for all of its rooms");
                break;
            }

            var sizes = Enum.GetValues<RoomSize>().Where(size => left[(int)size] > 0).ToList();
            var neighbour = floor.Rooms[Dice.Rules.Next(start.RoomId, floor.Rooms.Count)]; // the foot of the stairs has one door
            if (neighbour.OpenNearbyNeighbours.Count > 0 && Dice.Rules.Pick(sizes) is var size && grid.HasRoom(neighbour, size))
                AddRoom(floor, grid, Take(size), neighbour);
        }

        var end = AddEnd(floor, grid, start);
        FillRooms(floor, end);

        // The first room is of any size, so one kind may end up with a room more than it should have.
        RoomSize Take(RoomSize size)
        {
            left[(int)size]--;
            return size;
        }
    }

    private DungeonRoom AddStairs(DungeonFloor floor, FloorGrid grid, DungeonRoom? neighbour)
    {
        var stairs = AddRoom(floor, grid, RoomSize.Small, neighbour, isEntrance: neighbour is null);
        stairs.DungeonEvents.Add(new(DungeonEventType.ChangeFloor));
        return stairs;
    }

    /// <summary>Chooses the room where the floor ends, and puts there what waits at the end, or the way down.</summary>
    private DungeonRoom AddEnd(DungeonFloor floor, FloorGrid grid, DungeonRoom start)
    {
        var isLast = floor.FloorIndex == FloorCount - 1;
        var lengths = floor.PathLengths(start);
        var far = floor.Rooms.Where(room => (room.RoomId > 0 || floor.Rooms.Count == 1) && (isLast || room.OpenNearbyNeighbours.Count > 0))
            .OrderByDescending(room => lengths[room.RoomId]).Take(FarthestRooms).ToList();
        var end = Dice.Rules.Pick(far);
        if (EndEvents.ElementAtOrDefault(floor.FloorIndex) is { } waiting)
            end.DungeonEvents.Add(waiting); // itself: whoever meets it there has reached the end
        if (!isLast)
            AddStairs(floor, grid, end);
        else
            FurnishLastRoom(end);
        return end;
    }

    /// <summary>More for the room where the dungeon ends.</summary>
    protected virtual void FurnishLastRoom(DungeonRoom room)
    {
    }

    private string PickBackground() => Backgrounds.GetRandomItem() ?? BackgroundImage;
}
