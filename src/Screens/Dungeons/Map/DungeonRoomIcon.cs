using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// A room on the map. Until the party was there the dark lies on it, and a sign on its door tells what may wait; then what happened
/// there stays to be seen.
/// </summary>
public sealed class DungeonRoomIcon : Component
{
    /// <summary>Of the room; the dark, the stairs and the door lie on it.</summary>
    public const int Depth = 10;

    private const int SignDepth = Depth + 4; // over doors
    private const float SignScale = 0.7f;
    private const float LiftSeconds = 0.2f;
    private const float LiftHeight = 8;
    private const float TurnSeconds = 0.15f;
    private const float SwingSeconds = 0.5f;
    private const float Swing = 6; // degrees, twice

    private static readonly Vector2 Nail = new(0, 12);

    private readonly Sprite _dark;
    private readonly Sprite _sign;
    private readonly Sprite? _mark;
    private bool _isLifted; // the dark, for whoever was there

    public DungeonRoomIcon(DungeonRoom room, string look, DoorSign sign, SimpleButton button)
    {
        (Room, Sign) = (room, sign);
        Name = $"Room {room.RoomId}";
        Position = room.IconPos;
        Object.Attach(new Sprite(look + room.Form) { Depth = Depth });
        Object.Attach(new HitBox()).Hovered += isOver => (isOver ? Pointed : null)?.Invoke();
        Button = Object.Attach(button);
        _dark = Add(new Sprite("dungeon_darken" + room.Form) { Name = "Dark", Depth = Depth + 1 });
        if (MarkOf(room, look) is var (picture, scale))
            _mark = Add(new Sprite(picture) { Name = "Mark", Depth = Depth + 2, Scale = new(scale), Active = false });
        // It swings below its nail.
        _sign = Add(new Sprite(PictureOf(sign)) { Name = "Sign", Depth = SignDepth, Pivot = new(0.5f, 1), Position = Nail, Scale = new(SignScale) });
        if (!room.ShowDoor)
            return;
        var door = Add(new Sprite(look + "_doorway") { Name = "Door", Depth = Depth + 3, Position = room.DoorIcon - room.IconPos });
        door.Object.Rotation = room.RotateDoor ? 90 : 0;
    }

    public DungeonRoom Room { get; }

    public DoorSign Sign { get; }

    public SimpleButton Button { get; }

    /// <summary>The pointer came over it.</summary>
    public Action? Pointed { get; set; }

    public static string PictureOf(DoorSign sign) => $"doorsign-{sign.ToString().ToLowerInvariant()}";

    /// <summary>The party knows of it, or has been there.</summary>
    public void Show(bool isKnown, bool isVisited)
    {
        Active = isKnown;
        _mark?.Active = isVisited;
        if (isVisited && _dark.Active && IsActiveInScene)
        {
            LiftDark();
            return;
        }

        _dark.Active = _sign.Active = !isVisited;
        if (!isVisited && _isLifted) // a beaten party was driven out again
        {
            _isLifted = false;
            _dark.Object.StopTweens();
            _sign.Object.StopTweens();
            (_dark.Position, _dark.Alpha, _sign.Scale) = (default, 1, new(SignScale));
        }
    }

    /// <summary>Somebody points at it.</summary>
    public void SwingSign()
    {
        if (!_sign.Active || _isLifted)
            return;
        _sign.Object.StopTweens();
        Scene.Current.Tweens.Start(_sign.Object, SwingSeconds, Turn, realTime: true);

        void Turn(float share) => _sign.Object.Rotation = Swing * MathF.Sin(share * 2 * MathF.Tau) * (1 - share);
    }

    // What there was to see, the largest thing first.
    private static (string Picture, float Scale)? MarkOf(DungeonRoom room, string look) => room switch
    {
        { IsEntrance: true } => (look + "_stairsdown", 1),
        _ when room.Has(DungeonEventType.ChangeFloor) => (look + "_stairsdown", 1),
        _ when room.Has(DungeonEventType.Treasure) => ("chest-open", room.RoomSize == RoomSize.Big ? 0.3f : 0.22f),
        _ when room.Has(DungeonEventType.Battle) => ("dungeon_skull", room.RoomSize == RoomSize.Big ? 0.8f : 0.6f),
        _ => null,
    };

    // The sign turns over; then the dark goes like a sheet of paper.
    private void LiftDark()
    {
        if (_isLifted)
            return;
        _isLifted = true;
        _sign.Object.StopTweens();
        _sign.Object.ScaleTo(new(0, SignScale), TurnSeconds, Ease.CubicIn, realTime: true).Landed = () => _sign.Active = false;
        _dark.Object.MoveTo(new(0, LiftHeight), LiftSeconds, realTime: true, delay: TurnSeconds);
        Scene.Current.Tweens.Start(_dark, LiftSeconds, share => _dark.Alpha = 1 - share, realTime: true).Delay = TurnSeconds;
    }

    public override string ToString() => $"icon of {Room}";
}
