namespace FiveChairs.Screens;

/// <summary>A room on the map. Until the party was there the dark lies on it.</summary>
public sealed class DungeonRoomIcon : Component
{
    /// <summary>Of the room; the dark, the stairs and the door lie on it.</summary>
    public const int Depth = 10;

    private const float LiftSeconds = 0.2f;
    private const float LiftHeight = 8;

    private readonly DungeonRoom _room;
    private readonly Sprite _dark;

    public DungeonRoomIcon(DungeonRoom room, string look, SimpleButton button)
    {
        _room = room;
        Name = $"Room {room.RoomId}";
        Position = room.IconPos;
        Object.Attach(new Sprite(look + room.Form) { Depth = Depth });
        Object.Attach(new HitBox());
        Button = Object.Attach(button);
        _dark = Add(new Sprite("dungeon_darken" + room.Form) { Name = "Dark", Depth = Depth + 1 });
        if (room.Has(DungeonEventType.ChangeFloor) || room is { IsEntrance: true })
            Add(new Sprite(look + "_stairsdown") { Name = "Stairs", Depth = Depth + 2 });
        if (!room.ShowDoor)
            return;
        var door = Add(new Sprite(look + "_doorway") { Name = "Door", Depth = Depth + 3, Position = room.DoorIcon - room.IconPos });
        door.Object.Rotation = room.RotateDoor ? 90 : 0;
    }

    public SimpleButton Button { get; }

    /// <summary>The party knows of it, or has been there.</summary>
    public void Show(bool isKnown, bool isVisited)
    {
        Active = isKnown;
        if (isVisited && _dark.Active && IsActiveInScene)
        {
            LiftDark();
            return;
        }

        _dark.Active = !isVisited;
        if (!isVisited && _dark.Name == "Lifted") // a beaten party was driven out again
        {
            _dark.Object.StopTweens();
            (_dark.Name, _dark.Position, _dark.Alpha) = ("Dark", default, 1);
        }
    }

    // Like a sheet of paper.
    private void LiftDark()
    {
        if (_dark.Name == "Lifted")
            return;
        _dark.Name = "Lifted";
        _dark.Object.MoveBy(new(0, LiftHeight), LiftSeconds, realTime: true);
        _dark.AlphaTo(0, LiftSeconds);
    }

    public override string ToString() => $"icon of {_room}";
}
