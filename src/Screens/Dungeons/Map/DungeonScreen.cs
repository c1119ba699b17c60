using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The map of the floor: it grows with each door, and a press on a room goes there, through those that are cleared.</summary>
public sealed partial class DungeonScreen : GameScreen
{
    public static ScreenRow Row => new("Panel-Dungeon", ScreenList.ScreenDepth, static () => [new DungeonScreen()], PanelStates.Dungeon) { HidesHud = true };

    private const float HopSeconds = 0.25f;

    private readonly Dictionary<int, DungeonRoomIcon> _icons = [];
    private DungeonFloor? _floor;
    private (int Room, bool IsFree)? _shown;
    private bool _isLookingAround;

    // On towards what is new, and into the last room last. Whoever ran from the only one left stays: nobody gets back to that fight by pressing on.
    protected override int FirstFocus
    {
        get
        {
            if (Place is not { CurrentRoom: { } here } dungeon)
                return 0;
            var rooms = Reachable;
            var unseen = rooms.FindAll(room => _floor?.VisitedRooms.Contains(room.RoomId) == false);
            var next = unseen.Where(room => room.RoomId != dungeon.PreviousRoom).MinBy(room => dungeon.SignOf(room) == DoorSign.Boss);
            return unseen.Count == 0 ? 0 : rooms.IndexOf(next ?? here);
        }
    }

    private static Dungeon? Place => Journey.Current.CurrentPlace as Dungeon;

    /// <summary>Nothing happens in the room; the party may leave it.</summary>
    private static bool CanChangeRoom => Place is { AllowMasterMenu: true };

    /// <summary>The rooms behind the doors, then the party's own, then those that a press leads to through others.</summary>
    private List<DungeonRoom> Reachable
    {
        get
        {
            if (Place?.CurrentRoom is not { } here)
                return [];
            var others = _floor?.Rooms.Where(room => _icons.TryGetValue(room.RoomId, out var icon) && icon.Active) ?? [];
            return [.. here.NearbyRooms, here, .. others.Where(room => DungeonFloor.WayThroughCleared(here, room).Count > 1)];
        }
    }

    public override void Activated()
    {
        base.Activated();
        ShowBuffs(false);
        if (Place is not { CurrentFloor: { } floor } dungeon)
            return; // an empty map, with a way back

        if (_floor != floor)
            CreateDungeonVisuals(dungeon, floor);
        _shown = null;
        Refresh();
        dungeon.DungeonScreenOpened();
    }

    public override void Deactivated()
    {
        base.Deactivated();
        ControllerSelector.Instance.Close(exit: false);
        ShowBuffs(true);
    }

    /// <summary>The party may have come into another room, or be free to go on by now.</summary>
    public override void EachFrame()
    {
        if (_shown is { } shown && shown != (Place?.RoomIndex, CanChangeRoom))
            Refresh();
        _names.Active = ChatBalloon.WordsInSight is not { Centre.Y: > 0 }; // a remark takes their place
        NudgeArrows();
    }

    /// <summary>A room was pressed.</summary>
    public void ChooseRoom(int id)
    {
        if (!CanChangeRoom || Party.Current.PlayersAlive() == 0 || Place is not { CurrentRoom: { } here } dungeon || here.RoomId == id)
            return;
        if (_floor?.Rooms.ElementAtOrDefault(id) is not { } goal || DungeonFloor.WayThroughCleared(here, goal) is not { Count: > 0 } way)
            _note.ShowTooFar();
        else if (way.Count > 1 && !goal.IsDone && dungeon.SignOf(goal) == DoorSign.Boss)
            Run(Walk(dungeon, way[..^1])); // at the last door everybody is warned first
        else
            Run(Walk(dungeon, way));
    }

    // It ends when something happens on the way: then this map closes.
    private static IEnumerator<Wait> Walk(Dungeon dungeon, List<DungeonRoom> way)
    {
        foreach (var room in way)
        {
            dungeon.GoToRoom(room.RoomId);
            yield return Wait.Until(static () => CanChangeRoom);
        }
    }

    /// <summary>Somebody points at a room.</summary>
    public void ReadSign(int id)
    {
        if (_floor is not { } floor || !_icons.TryGetValue(id, out var icon))
            return;
        icon.SwingSign();
        if (id == Place?.RoomIndex)
            _note.ShowHere();
        else
            _note.Show(icon.Sign, floor.VisitedRooms.Contains(id));
    }

    /// <summary>Gives the dungeon up, if the player is sure.</summary>
    public void Exit()
    {
        if (CanChangeRoom)
            Run(AskToLeave());
    }

    public override void Close() => ScreenHelper.Instance.Trigger(PanelStates.Background);

    protected override bool PerformKey(string evt)
    {
        switch (evt)
        {
            case InputEvents.Action3:
                Exit();
                return true;
            case InputEvents.CharacterSheet when Party.Current.Players.Values.FirstOrDefault(static member => !member.IsDead) is { } member:
                MasterManager.Instance?.Chair(member.SeatIndex);
                return true;
            default:
                return base.PerformKey(evt);
        }
    }

    public override void OnAxisMovement(string evt, Vector2 movement)
    {
        if (!CanChangeRoom && movement != default && evt != InputEvents.RightStick)
            return;
        if (movement == default || IsAmongFriends || Place?.CurrentRoom is not { } here || TowardsFrom(here, -movement) is not { } next)
        {
            base.OnAxisMovement(evt, movement);
            return;
        }

        var selector = ControllerSelector.Instance;
        if (!selector.Initialized)
            base.OnAxisMovement(evt, default);
        selector.MoveTo(_icons[next.RoomId].Button);
        _isLookingAround = true;
    }

    private bool IsAmongFriends => ControllerSelector.Instance.CurrentSelection is { } focused && _party.Buttons.Contains(focused);

    // At first a direction means the door on that side of the party, whatever has the focus; then it leads on to the next room there.
    // Only without one it goes on to what else can be pressed.
    private DungeonRoom? TowardsFrom(DungeonRoom here, Vector2 way)
    {
        var (focused, reachable) = (ControllerSelector.Instance.CurrentSelection?.Object.FindAbove<DungeonRoomIcon>()?.Room, Reachable);
        if (!_isLookingAround || focused is null)
            return Behind(here) ?? Beyond(here);
        var next = (_floor?.VisitedRooms.Contains(focused.RoomId) == true ? Behind(focused) : null) ?? Beyond(focused);
        var door = Behind(here);
        if (next == here)
            return door ?? next;
        return next ?? (door == focused ? door : null);

        DungeonRoom? Behind(DungeonRoom from)
        {
            var rooms = from.NearbyRooms.FindAll(room => reachable.Contains(room) && IsTowards(from, room, way));
            return rooms.Find(room => room == focused) ?? rooms.FirstOrDefault();
        }

        DungeonRoom? Beyond(DungeonRoom from) => reachable.Select(room => (Room: room, Way: room.IconPos - from.IconPos))
            .Select(found => (
                found.Room,
                Along: Vector2.Dot(found.Way, Vector2.Normalize(way)),
                Aside: MathF.Abs((found.Way.X * way.Y) - (found.Way.Y * way.X)) / way.Length()))
            .Where(static found => found.Along > FloorGrid.CellSize / 2 && found.Aside <= found.Along)
            .OrderBy(static found => found.Along + (2 * found.Aside)).FirstOrDefault().Room;
    }

    private static bool IsTowards(DungeonRoom here, DungeonRoom room, Vector2 way)
    {
        var (from, there) = DoorBetween(here, room);
        var (x, y) = (there.X - from.X, there.Y - from.Y);
        return MathF.Abs(way.X) > MathF.Abs(way.Y) ? Math.Sign(x) == MathF.Sign(way.X) : x == 0 && Math.Sign(y) == MathF.Sign(way.Y);
    }

    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
    [
        .. Reachable.Where(room => _icons.ContainsKey(room.RoomId)).Select(room => _icons[room.RoomId].Button),
        .. new[] { _exit }.OfType<SimpleButton>(),
        .. _party.Buttons,
    ];

    // Their signs would lie on the frame.
    private static void ShowBuffs(bool isShown) => ScreenHelper.Instance.GetScreen("Panel-TimedBuffHud")?.Find<Panel>()?.Alpha = isShown ? 1 : 0;

    private IEnumerator<Wait> AskToLeave()
    {
        var question = PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get("Dungeon_Exit"),
            Message = Texts.Current.Get("Dungeon_Quit_Message"),
            IsCareful = true,
        });
        yield return Wait.For(question.Result);
        if (!question.Result.Data || !CanChangeRoom || Place is not { } dungeon)
            yield break;
        Close();
        dungeon.Exit();
    }
}
