/*
 * Builds and updates the picture of a dungeon floor. Wake makes the lasting frame, the floor view
 * and the party's pin; CreateDungeonVisuals replaces the room icons when given a floor; Refresh
 * then brings icons, names, pin, arrows and focus up to date with the dungeon. _icons finds a
 * room's icon by its id, and _shown holds what the last Refresh showed, so that the first one
 * places things at once and later ones animate. LateFrame keeps the glow under the party while the
 * floor moves or is scaled.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// The map's picture: rooms that fill the window, and around them what tells about them and about the party.
public sealed partial class DungeonScreen
{
    /// <summary>The middle of the lower edge of what the story says meanwhile; it covers the line about signs, which nobody needs then.</summary>
    public static readonly Vector2 PlaceForWords = new(-21, -167);

    /// <summary>The middle of the upper edge of a remark: below the status bar, in place of the names.</summary>
    public static readonly Vector2 PlaceForRemarks = new(0, 148);

    /// <summary>
    /// Above everything a room icon draws, which reaches to its Depth + 4; the arrows lie one
    /// higher still.
    /// </summary>
    private const int PinDepth = DungeonRoomIcon.Depth + 10;
    private const float PinScale = 0.66f; // within the scaled floor: two arrows and it share the smallest room
    private const float ArrowScale = 0.72f;
    private const string Pin = "map_location_party";

    private static readonly Vector2 ArrowReach = new(22);
    private static readonly Vector2 Middle = new(0, -10);
    private static readonly Vector2 FrameSize = new(600, 313);
    private static readonly Vector2 ViewSize = new(586, 299);

    // Within the view: clear of the party's cards, of the title and of the line below.
    private static readonly Vector2 RoomPlace = new(54, -2);

    private static readonly Vector2 PinOffset = new(0, 1);

    private readonly Sprite _glow = new("warm-light", new(150)) { Name = "Glow", Depth = 2 };
    /// <summary>
    /// An empty marker that moves and scales with the floor's nest. The glow itself lies outside
    /// the nest and is set to this place in LateFrame.
    /// </summary>
    private readonly SceneObject _glowPlace = new("Glow");
    private readonly Sprite _currRoomArrow = new(Pin) { Name = "Party", Depth = PinDepth, Scale = new(PinScale) };
    /// <summary>
    /// Kept and used again from room to room; those not needed are switched off.
    /// </summary>
    private readonly List<Sprite> _arrows = [];
    private readonly DoorSignNote _note = new() { Name = "Note", Position = new(-21, -140) };
    private readonly SceneObject _names = new("Names");
    private readonly Label _dungeonName = new Line { FontSize = Skin.TitleText, Position = new(0, 2.5f), Depth = 1 }.OnPicture();
    private readonly Label _floorName = new Line { FontSize = Skin.ButtonText, Position = new(0, 0.5f), Depth = 1 }.OnPicture();
    private readonly Sprite _ribbon = Skin.Frame(Skin.Ribbon, 0, 28);
    private readonly Sprite _floorPlate = Skin.Frame(Skin.DarkPanel, 66, 21);
    private readonly PartyHealth _party = new();
    /// <summary>
    /// Null until Wake has run, like the exit button.
    /// </summary>
    private FloorView? _view;
    private SimpleButton? _exit;

    public override void Wake()
    {
        Add(new Sprite("map-planks", new(1400, 1032)) { Name = "Wall", Fill = SpriteFill.Tiled, Depth = -10 }).Object.Attach(new HitBox());
        // The frame gets a higher panel depth than the floor view, so that names, buttons and the
        // note stay above the rooms.
        var depth = Object.Get<Panel>().Depth;
        _view = Add(new FloorView(ViewSize, depth + 1) { Name = "Floor", Position = Middle, RoomPlace = RoomPlace });
        _view.Add(_glow); // on the ground: the rooms' own view would cut its edges off
        _view.Nest.Add(_glowPlace);
        _view.Nest.Add(_currRoomArrow);

        var frame = Object.Add(new SceneObject("Frame", new Panel { Depth = depth + 3 }));
        frame.Add(Skin.Frame("ui-frame", FrameSize.X, FrameSize.Y)).Position = Middle;
        frame.Add(_names);
        _names.Add(_ribbon).Position = new(0, 138);
        _ribbon.Add(_dungeonName);
        _names.Add(_floorPlate).Position = new(0, 114);
        _floorPlate.Add(_floorName);
        frame.Add(new CloseButton(this, nameof(Close)) { Position = new(288, 132) });
        frame.Add(_party).Position = new(-237, 84);
        frame.Add(_note);
        _exit = frame.Add(new SimpleButton("Dungeon_Exit", this, nameof(Exit))
        {
            Name = "Exit", Look = ButtonLook.Brown, Size = new(140, 30), Position = new(216, -140),
        });
        KeyTag.AddForPad(_exit, InputEvents.Action3);
    }

    private void CreateDungeonVisuals(Dungeon dungeon, DungeonFloor floor)
    {
        _floor = floor;
        foreach (var icon in _icons.Values)
            icon.Object.DestroyNow(); // else they would count for what can be scrolled to
        _icons.Clear();
        _view?.Picture = dungeon.DungeonMap;
        foreach (var room in floor.Rooms)
        {
            var button = new SimpleButton { HighlightOnPress = false };
            var icon = new DungeonRoomIcon(room, dungeon.GraphicsSetName, dungeon.SignOf(room), button);
            button.SetClickDelegate(nameof(ChooseRoom), this, room.RoomId);
            button.SetMouseOverEnterDelegate(nameof(ReadSign), this, room.RoomId);
            _view?.Nest.Add(icon);
            // The button's delegate and the icon's own hit box both lead to ReadSign, so the sign
            // is read whichever of them the pointer meets.
            icon.Pointed = () => ReadSign(room.RoomId);
            _icons.Add(room.RoomId, icon);
        }
    }

    // Before the last room a warning takes its place.
    private void ShowNames(Dungeon dungeon)
    {
        _dungeonName.Text = dungeon.PlaceName;
        // The ribbon grows with the name between 120 and 380, and the name gets 58 less. A text
        // 200 wide gives a ribbon of 264 and a label of 206.
        _ribbon.Size = new(Math.Clamp(_dungeonName.Measure(dungeon.PlaceName) + 64, 120, 380), 28);
        _dungeonName.Size = new(_ribbon.Size.X - 58, 20);
        var isWarning = dungeon.IsBeforeLastRoom;
        var isSeen = dungeon.CurrentFloor is { } floor && floor.VisitedRooms.Count == floor.Rooms.Count;
        // With a single floor there is no number worth showing, so the plate appears only for the
        // warning or once all rooms are seen.
        _floorPlate.Active = isWarning || isSeen || dungeon.FloorCount > 1;
        // Numbers count from StartingFloor: with 3 floors starting at 5 the last is 7, and
        // FloorIndex 0 shows as 5.
        var lastFloor = dungeon.FloorCount + dungeon.StartingFloor - 1;
        _floorName.Text = isWarning ? Texts.Current.Get(dungeon is DungeonDaily ? "Dungeon_LastRoom_Daily" : "Dungeon_LastRoom") // it ends there
            : isSeen ? Texts.Current.Get("Dungeon_AllSeen")
            : Texts.Current.Get("Dungeon_FloorOf", Texts.DefaultSheet, dungeon.FloorIndex + dungeon.StartingFloor, lastFloor);
        _floorPlate.Size = new(Math.Max(66, _floorName.Measure(_floorName.Text) + 22), 21);
    }

    /// <summary>
    /// The order matters. The icons are switched first, because the view is told the cells of
    /// active icons, and _shown is set near the end, because the steps before it compare with what
    /// was shown last.
    /// </summary>
    private void Refresh()
    {
        if (Place is not { CurrentRoom: { } here } dungeon || _floor is not { } floor)
            return;
        // Known are the visited rooms and their direct neighbours. Room ids serve as indices into
        // floor.Rooms here.
        var known = floor.VisitedRooms.SelectMany(id => floor.Rooms[id].NearbyRooms.Select(static room => room.RoomId)).Concat(floor.VisitedRooms).ToHashSet();
        foreach (var (id, icon) in _icons)
        {
            icon.Show(dungeon.ShowMap || known.Contains(id), floor.VisitedRooms.Contains(id));
            if (_shown is not null && id == here.RoomId && icon.Button.Collider is { } box)
                _view?.Reveal(box);
        }

        _isLookingAround = false;
        ShowNames(dungeon);
        MoveParty(here);
        // While the party can't move, null switches the arrows off.
        ShowArrows(CanChangeRoom ? here : null);
        _view?.Show(_icons.Values.Where(static icon => icon.Active).SelectMany(static icon => icon.Room.OwnCells), here.IconPos, atOnce: _shown is null);
        _exit?.IsEnabled = CanChangeRoom;
        LeadToExit();
        ReadSign(Reachable[FirstFocus].RoomId);
        _shown = (dungeon.RoomIndex, CanChangeRoom);
        ControllerSelector.Instance.Reset();
    }

    // It lies far from the rooms: the lowest and the rightmost lead there.
    private void LeadToExit()
    {
        // Rooms without an icon are left out, as their buttons are looked up below.
        var rooms = Reachable.Where(room => _icons.ContainsKey(room.RoomId)).ToList();
        if (_exit is not { } exit || rooms.Count == 0)
            return;
        var (lowest, rightmost) = (rooms.MinBy(static room => room.IconPos.Y), rooms.MaxBy(static room => room.IconPos.X));
        foreach (var room in rooms)
        {
            // The other rooms get null, so that a way to the exit from an earlier Refresh doesn't
            // stay. A room that is both lowest and rightmost leads there in both directions.
            var way = FocusWay.From(_icons[room.RoomId].Button);
            (way.Down, way.Right) = (room == lowest ? exit : null, room == rightmost ? exit : null);
        }

        var back = FocusWay.From(exit);
        (back.Up, back.Left) = (_icons[rightmost!.RoomId].Button, _icons[lowest!.RoomId].Button); // there are rooms
    }

    /// <summary>
    /// The party hops only if another room was shown before; at the first showing, or in the same
    /// room, pin and glow are simply placed.
    /// </summary>
    private void MoveParty(DungeonRoom here)
    {
        var hops = _shown is { } shown && shown.Room != here.RoomId;
        var place = here.IconPos + PinOffset;
        if (!hops)
        {
            (_glowPlace.Position, _currRoomArrow.Position) = (here.IconPos, place);
            return;
        }

        _glowPlace.MoveTo(here.IconPos, HopSeconds, realTime: true);
        // The top of the hop lies 16 above the midpoint: between (0, 0) and (40, 0) it is (20,
        // 16). Up and down take half of HopSeconds each.
        var peak = ((_currRoomArrow.Position + place) / 2) + new Vector2(0, 16);
        Run(_currRoomArrow.Object.JumpToPosition(_currRoomArrow.Position, peak, place, HopSeconds / 2, HopSeconds / 2));
    }

    /// <summary>The light goes with the party, wherever the floor lies.</summary>
    public override void LateFrame()
    {
        if (_view is not { } view)
            return;
        // The marker's place is converted through the scene into the view's coordinates, since the
        // glow isn't a child of the nest and gets neither its shift nor its scale.
        var (place, scale) = (view.Object.FromScene(_glowPlace.ScenePosition), view.Nest.Scale);
        if (_glow.Position != place || _glow.Scale != scale)
            (_glow.Position, _glow.Scale) = (place, scale);
    }

    // In each door that the party can take.
    private void ShowArrows(DungeonRoom? here)
    {
        var doors = here?.NearbyRooms ?? [];
        // Runs to the larger count, so that missing arrows are made and surplus ones, from a room
        // with more doors, are switched off.
        for (var i = 0; i < Math.Max(doors.Count, _arrows.Count); i++)
        {
            if (i == _arrows.Count)
                AddArrow(i);
            _arrows[i].Active = i < doors.Count;
            if (here is null || i >= doors.Count)
                continue;
            var (from, there) = DoorBetween(here, doors[i]);
            // Halfway between the two cells, which is where the door is.
            _arrows[i].Position = (FloorGrid.CentreOf(from) + FloorGrid.CentreOf(there)) / 2;
            // Unturned, the arrow points up. A neighbour with the larger X gets -90 and so points
            // right; one with the smaller Y gets 180 and points down.
            _arrows[i].Object.Rotation = (there.X - from.X, there.Y - from.Y) switch { ( > 0, _) => -90, ( < 0, _) => 90, (_, < 0) => 180, _ => 0 };
        }
    }

    // It leads where it points.
    private void AddArrow(int number)
    {
        var arrow = _view!.Nest.Add(new Sprite("dungeon_arrow") { Name = "Arrow", Depth = PinDepth + 1, Scale = new(ArrowScale) }); // made with the screen
        // The room is looked up when clicked, not when the arrow is made, because the arrow serves
        // other rooms later. The number matches the order of NearbyRooms in ShowArrows; if there
        // is no such neighbour, nothing happens.
        arrow.Object.Attach(new HitBox(ArrowReach) { Depth = PinDepth + 1 }).Clicked += () =>
        {
            if (Place?.CurrentRoom?.NearbyRooms.ElementAtOrDefault(number) is { } room)
                ChooseRoom(room.RoomId);
        };
        _arrows.Add(arrow);
    }

    /// <summary>The cells on both sides of a door.</summary>
    private static (SaveData.Cell From, SaveData.Cell There) DoorBetween(DungeonRoom here, DungeonRoom next)
    {
        // Starts from the first cell of the present room, finds the next room's cell nearest to
        // it, then the present room's cell nearest to that. The room needs at least one cell.
        var there = FloorGrid.GetNearestCell(next.OwnCells, here.OwnCells[0]);
        return (FloorGrid.GetNearestCell(here.OwnCells, there), there);
    }

    // By one unit, once a second.
    private void NudgeArrows()
    {
        // The step is 1 during the first 0.15 of each second, otherwise 0.
        var step = Clock.Current.Real % 1 < 0.15 ? 1 : 0;
        foreach (var arrow in _arrows)
            arrow.Pivot = new(0.5f, 0.5f - (step / 14f));
    }
}
