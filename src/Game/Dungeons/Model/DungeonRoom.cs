using System.Numerics;

namespace FiveChairs.Game;

/// <summary>One room of a dungeon: where it lies, what it leads to and what waits in it.</summary>
public sealed class DungeonRoom
{
    /// <summary>The <see cref="RoomType"/> of a room in which nothing waits any more.</summary>
    public const int RoomDoneType = 100;

    /// <summary>Its place in the floor's list.</summary>
    public int RoomId { get; init; }

    public RoomSize RoomSize { get; init; }

    /// <summary>What is seen behind the table while the party is here.</summary>
    public string Background { get; init; } = "";

    /// <summary>The way in, or the foot of the stairs from the floor above.</summary>
    public bool IsEntrance { get; init; }

    /// <summary>How far the party has got here: the index of the next event, or <see cref="RoomDoneType"/>.</summary>
    public int RoomType { get; set; }

    /// <summary>Those behind its doors.</summary>
    public List<DungeonRoom> NearbyRooms { get; } = [];

    public List<DungeonEvent> DungeonEvents { get; set; } = [];

    public List<SaveData.Cell> OwnCells { get; init; } = [];

    /// <summary>Free cells beside it while its floor is being built; one that touches two of its own is listed twice.</summary>
    public List<SaveData.Cell> OpenNearbyNeighbours { get; } = [];

    /// <summary>Its middle on the map, from the map's lower left corner.</summary>
    public Vector2 IconPos { get; set; }

    /// <summary>A medium room that lies across.</summary>
    public bool RotateIcon { get; set; }

    /// <summary>Between it and the room that it was built next to.</summary>
    public Vector2 DoorIcon { get; set; }

    public bool ShowDoor { get; set; }

    public bool RotateDoor { get; set; }

    public DungeonEvent? NextEvent => RoomType < DungeonEvents.Count ? DungeonEvents[RoomType] : null;

    public bool IsDone => RoomType >= RoomDoneType;

    /// <summary>"_2x2", "_2x1", "_1x2" or "_1x1": ends the names of the pictures for a room of this form.</summary>
    public string Form => RoomSize switch
    {
        RoomSize.Big => "_2x2",
        RoomSize.Medium => RotateIcon ? "_2x1" : "_1x2",
        _ => "_1x1",
    };

    public bool Has(DungeonEventType type) => DungeonEvents.Exists(waiting => waiting.Type == type);

    public void Join(DungeonRoom other)
    {
        NearbyRooms.Add(other);
        other.NearbyRooms.Add(this);
    }

    public override string ToString() => $"room {RoomId}";
}
