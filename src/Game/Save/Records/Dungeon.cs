namespace FiveChairs.Game;

public static partial class SaveData
{
    /// <summary>The dungeon in progress, as it was generated.</summary>
    public sealed class Dungeon
    {
        [SaveField(1)]
        public string? PlaceName { get; set; }

        [SaveField(2)]
        public int RoomIndex { get; set; }

        [SaveField(3)]
        public int FloorIndex { get; set; }

        [SaveField(4)]
        public bool ShowMap { get; set; }

        [SaveField(5)]
        public bool IsQuestDungeon { get; set; }

        [SaveField(6)]
        public List<DungeonFloor>? Floors { get; set; }

        [SaveField(7)]
        public bool TrapRemoved { get; set; }

        /// <summary>Of the party that entered it, where prizes and floors depend on that.</summary>
        [SaveField(50)]
        public int PartyLevel { get; set; }
    }

    /// <summary>One floor of a dungeon.</summary>
    public sealed class DungeonFloor
    {
        [SaveField(1)]
        public int FloorIndex { get; set; }

        [SaveField(2)]
        public List<Item>? UniqueItems { get; set; }

        [SaveField(3)]
        public List<DungeonRoom>? Rooms { get; set; }

        /// <summary>In the order of the visits.</summary>
        [SaveField(4)]
        public List<int>? VisitedRooms { get; set; }
    }

    /// <summary>One room and its icons on the dungeon map.</summary>
    public sealed class DungeonRoom
    {
        [SaveField(1)]
        public int RoomId { get; set; }

        [SaveField(2)]
        public int RoomSize { get; set; }

        [SaveField(3)]
        public bool IsEntrance { get; set; }

        [SaveField(4)]
        public int RoomType { get; set; }

        [SaveField(5)]
        public List<int>? NearbyRooms { get; set; }

        [SaveField(6)]
        public List<DungeonEvent>? DungeonEvents { get; set; }

        [SaveField(7)]
        public List<Cell>? OwnCells { get; set; }

        [SaveField(8)]
        public bool RotateIcon { get; set; }

        [SaveField(9)]
        public bool ShowDoor { get; set; }

        [SaveField(10)]
        public bool RotateDoor { get; set; }

        [SaveField(11)]
        public float IconPosX { get; set; }

        [SaveField(12)]
        public float IconPosY { get; set; }

        [SaveField(13)]
        public float DoorIconX { get; set; }

        [SaveField(14)]
        public float DoorIconY { get; set; }
    }

    /// <summary>What waits in a room.</summary>
    public sealed class DungeonEvent
    {
        [SaveField(1)]
        public int DungeonEventType { get; set; }

        /// <summary>Index in the collection it came from, or -1.</summary>
        [SaveField(2)]
        public int DECID { get; set; }

        /// <summary>0 generated, 1 event collection, 2 end events, 3 quest.</summary>
        [SaveField(3)]
        public int Source { get; set; }

        /// <summary>The event's parameter, such as a battle's difficulty.</summary>
        [SaveField(4)]
        public string? Stacked { get; set; }
    }
}
