using System.Numerics;

namespace FiveChairs.Game;

/// <summary>The square grid on which the rooms of one floor find their places.</summary>
public sealed class FloorGrid
{
    /// <summary>Of a cell, in the map's units.</summary>
    public const float CellSize = 33;

    // In a smaller grid the first rooms can leave no place for the others.
    private const int FewestRooms = 9;

    private readonly HashSet<SaveData.Cell> _taken = [];
    private readonly int _side;

    /// <param name="roomCount">There is place for all of them in a row.</param>
    public FloorGrid(int roomCount)
    {
        _side = (2 * Math.Max(roomCount, FewestRooms)) + 1;
        var middle = (int)MathF.Round(_side / 2f);
        Middle = new(middle, middle);
    }

    public SaveData.Cell Middle { get; }

    /// <summary>In the map's units, from its lower left corner.</summary>
    public static Vector2 CentreOf(SaveData.Cell cell) => new((CellSize * cell.X) + 17, (CellSize * cell.Y) + 17);

    /// <summary>The one with the shortest way; the first of several.</summary>
    public static SaveData.Cell GetNearestCell(IEnumerable<SaveData.Cell> cells, SaveData.Cell to) =>
        cells.MinBy(cell => Math.Abs(cell.X - to.X) + Math.Abs(cell.Y - to.Y)) ?? to;

    /// <summary>Whether a room of this size can stand beside the other. A medium one must have the choice how it lies.</summary>
    public bool HasRoom(DungeonRoom neighbour, RoomSize size) => neighbour.OpenNearbyNeighbours.Exists(cell => size switch
    {
        RoomSize.Small => true,
        RoomSize.Medium => IsFree(Down(cell)) && IsFree(Across(cell)),
        _ => IsFree(Square(cell)),
    });

    /// <summary>Gives a room its cells: beside another one, or in the middle.</summary>
    public void Place(DungeonRoom room, DungeonRoom? neighbour)
    {
        List<SaveData.Cell> starts = neighbour?.OpenNearbyNeighbours ?? [Middle];
        var (cells, isAcross) = Dice.Rules.Pick(starts.SelectMany(start => Forms(room.RoomSize, start)).Where(form => IsFree(form.Cells)).ToList());
        room.RotateIcon = isAcross;
        room.OwnCells.AddRange(cells);
        _taken.UnionWith(cells);
        foreach (var (x, y) in cells.Select(static cell => (cell.X, cell.Y)))
            room.OpenNearbyNeighbours.AddRange(((SaveData.Cell[])[new(x - 1, y), new(x + 1, y), new(x, y + 1), new(x, y - 1)]).Where(IsFree));
        room.IconPos = CentreOf(cells[0]) + room.Form switch
        {
            "_2x2" => new(17, 17),
            "_2x1" => new(16, 0),
            "_1x2" => new(0, 17),
            _ => Vector2.Zero,
        };
        if (neighbour is not null)
            PlaceDoor(room, neighbour);
    }

    /// <summary>What was open beside other rooms may be taken now.</summary>
    public void CloseTaken(IEnumerable<DungeonRoom> rooms)
    {
        foreach (var room in rooms)
            room.OpenNearbyNeighbours.RemoveAll(_taken.Contains);
    }

    private static void PlaceDoor(DungeonRoom room, DungeonRoom neighbour)
    {
        var other = GetNearestCell(neighbour.OwnCells, room.OwnCells[0]);
        var (from, to) = (CentreOf(GetNearestCell(room.OwnCells, other)), CentreOf(other));
        room.ShowDoor = true;
        room.DoorIcon = from + new Vector2(Aside(to.X - from.X, 17, -16), Aside(to.Y - from.Y, 16, -17));
        room.RotateDoor = room.DoorIcon.Y == to.Y;

        static float Aside(float way, float forward, float back) => way switch { > 0 => forward, < 0 => back, _ => 0 };
    }

    private static IEnumerable<(SaveData.Cell[] Cells, bool IsAcross)> Forms(RoomSize size, SaveData.Cell start) => size switch
    {
        RoomSize.Small => [([start], false)],
        RoomSize.Medium => [(Down(start), false), (Across(start), true)],
        _ => [(Square(start), false)],
    };

    private static SaveData.Cell[] Down(SaveData.Cell cell) => [cell, new(cell.X, cell.Y + 1)];

    private static SaveData.Cell[] Across(SaveData.Cell cell) => [cell, new(cell.X + 1, cell.Y)];

    private static SaveData.Cell[] Square(SaveData.Cell cell) => [cell, new(cell.X + 1, cell.Y), new(cell.X + 1, cell.Y + 1), new(cell.X, cell.Y + 1)];

    private bool IsFree(SaveData.Cell[] cells) => Array.TrueForAll(cells, IsFree);

    private bool IsFree(SaveData.Cell cell) => cell.X >= 0 && cell.Y >= 0 && cell.X < _side && cell.Y < _side && !_taken.Contains(cell);
}
