using System.Numerics;

namespace FiveChairs.Screens;

// The map's picture: ground and rooms that scroll below fog and frame.
public sealed partial class DungeonScreen
{
    private const int PinDepth = DungeonRoomIcon.Depth + 10;
    private const float ArrowDistance = 11;
    private const float Margin = 2 * FloorGrid.CellSize;
    private const string Pin = "map_location_party";

    private static readonly Vector2 Middle = new(0, -10);
    private static readonly Vector2 FrameSize = new(600, 313);
    private static readonly Vector2 ViewSize = new(586, 299);

    // Between fog, floor and buttons.
    private static readonly Vector2 OpenView = new(470, 200);

    private static readonly Vector2 PinOffset = new(0, 6);

    private readonly Sprite _ground = new("", Vector2.One) { Name = "Ground", Fill = SpriteFill.Tiled };
    private readonly Sprite _underGround = new("", Vector2.One) { Name = "Below", Fill = SpriteFill.Tiled, Depth = -1 };
    private readonly Sprite _glow = new("warm-light", new(150)) { Name = "Glow", Depth = 1 };
    private readonly Sprite _currRoomArrow = new(Pin) { Name = "Party", Depth = PinDepth };
    private readonly List<Sprite> _arrows = [];
    private readonly SceneObject _nest = new("Nest");
    private readonly Label _dungeonName = Skin.Literal("", Skin.TitleText).OnPicture();
    private readonly Label _floorName = Skin.Literal("", Skin.ButtonText).OnPicture();
    private readonly Sprite _ribbon = Skin.Frame(Skin.Ribbon, 0, 28);
    private readonly Sprite _floorPlate = Skin.Frame(Skin.DarkPanel, 66, 21);
    private ScrollView? _scrollPanel;
    private SimpleButton? _exit;

    public override void Wake()
    {
        Add(new Sprite("map-planks", new(1400, 1032)) { Name = "Wall", Fill = SpriteFill.Tiled, Depth = -10 }).Object.Attach(new HitBox());
        var depth = Object.Get<Panel>().Depth;
        _scrollPanel = Add(new ScrollView(ViewSize, movesX: true) { Name = "Map", Depth = depth + 1, Position = Middle });
        _scrollPanel.Content.Add(_nest);
        _nest.Add(_ground);
        _ground.Add(_underGround).Position = new(FloorGrid.CellSize / 2); // else the wall shines through between the ground's pictures
        _nest.Add(_glow);
        _nest.Add(_currRoomArrow);

        var fog = Object.Add(new SceneObject("Fog", new Panel { Depth = depth + 2, Clip = Rect.Around(default, ViewSize) }) { Position = Middle });
        fog.Add(new Sprite("dungeonmap-fog", new(612, 342)));

        var frame = Object.Add(new SceneObject("Frame", new Panel { Depth = depth + 3 }));
        frame.Add(Skin.Frame("ui-frame", FrameSize.X, FrameSize.Y)).Position = Middle;
        frame.Add(_ribbon).Position = new(0, 138);
        _ribbon.Add(_dungeonName).Position = new(0, 2.5f);
        frame.Add(_floorPlate).Position = new(0, 111);
        _floorPlate.Add(_floorName).Position = new(0, 0.5f);
        (_dungeonName.Depth, _floorName.Depth) = (1, 1);
        frame.Add(new CloseButton(this, nameof(Close)) { Position = new(288, 132) });
        frame.Add(new PartyHealth { Position = new(-288, -137) });
        _exit = frame.Add(new SimpleButton("Dungeon_Exit", this, nameof(Exit)) { Name = "Exit", Look = ButtonLook.Brown, Size = new(141, 30), Position = new(210, -135) });
    }

    private void CreateDungeonVisuals(Dungeon dungeon, DungeonFloor floor)
    {
        _floor = floor;
        foreach (var icon in _icons.Values)
            icon.Object.Destroy();
        _icons.Clear();
        foreach (var room in floor.Rooms)
        {
            var button = new SimpleButton { HighlightOnPress = false };
            var icon = new DungeonRoomIcon(room, dungeon.GraphicsSetName, button);
            button.SetClickDelegate(nameof(ChooseRoom), this, room.RoomId);
            _icons.Add(room.RoomId, _nest.Add(icon));
        }

        // The lines run in the middle of the ground's pictures, and between the cells.
        var cells = floor.Rooms.SelectMany(static room => room.OwnCells).ToList();
        var low = new Vector2(cells.Min(static cell => cell.X), cells.Min(static cell => cell.Y));
        var high = new Vector2(cells.Max(static cell => cell.X), cells.Max(static cell => cell.Y)) + Vector2.One;
        var middle = Vector2.Round((low + high) / 2);
        var size = Vector2.Max(ViewSize + new Vector2(FloorGrid.CellSize), ((high - low) * FloorGrid.CellSize) + new Vector2(2 * Margin));
        size = 2 * FloorGrid.CellSize * new Vector2(MathF.Ceiling(size.X / 2 / FloorGrid.CellSize), MathF.Ceiling(size.Y / 2 / FloorGrid.CellSize));
        (_ground.Picture, _underGround.Picture) = (dungeon.DungeonMap, dungeon.DungeonMap);
        (_ground.Size, _underGround.Size) = (size, size);
        _ground.Position = (middle + new Vector2(0.5f)) * FloorGrid.CellSize;
        _nest.Position = -_ground.Position;
    }

    // Before the last room a warning takes its place.
    private void ShowNames(Dungeon dungeon)
    {
        _dungeonName.Text = dungeon.PlaceName;
        _ribbon.Size = new(Math.Clamp(_dungeonName.Measure(dungeon.PlaceName) + 64, 120, 380), 28);
        (_dungeonName.Size, _dungeonName.Fit, _dungeonName.MaxLines) = (new(_ribbon.Size.X - 58, 20), TextFit.Shrink, 1);
        var isWarning = dungeon.IsBeforeLastRoom;
        _floorPlate.Active = isWarning || dungeon.FloorCount > 1;
        _floorName.Text = isWarning ? Texts.Current.Get("Dungeon_LastRoom") : Texts.Current.Get("Dungeon_Floor", parameters: dungeon.FloorIndex + dungeon.StartingFloor);
        _floorPlate.Size = new(Math.Max(66, _floorName.Measure(_floorName.Text) + 22), 21);
    }

    private void Refresh()
    {
        if (Place is not { CurrentRoom: { } here } dungeon || _floor is not { } floor)
            return;
        var known = floor.VisitedRooms.SelectMany(id => floor.Rooms[id].NearbyRooms.Select(static room => room.RoomId)).Concat(floor.VisitedRooms).ToHashSet();
        foreach (var (id, icon) in _icons)
        {
            icon.Show(dungeon.ShowMap || known.Contains(id), floor.VisitedRooms.Contains(id));
            if (_shown is not null && id == here.RoomId && icon.Button.Collider is { } box)
                _scrollPanel?.Reveal(box);
        }

        ShowNames(dungeon);
        MoveParty(here);
        ShowArrows(CanChangeRoom ? here : null);
        _exit?.IsEnabled = CanChangeRoom;
        _shown = (dungeon.RoomIndex, CanChangeRoom);
        ControllerSelector.Instance.Reset();
    }

    private void MoveParty(DungeonRoom here)
    {
        var hops = _shown is { } shown && shown.Room != here.RoomId;
        _glow.Object.MoveTo(here.IconPos, hops ? HopSeconds : 0, realTime: true);
        var place = here.IconPos + PinOffset;
        if (!hops)
            _currRoomArrow.Position = place;
        else
            Run(_currRoomArrow.Object.JumpToPosition(_currRoomArrow.Position, ((_currRoomArrow.Position + place) / 2) + new Vector2(0, 16), place, HopSeconds / 2, HopSeconds / 2));
    }

    // In each door that the party can take.
    private void ShowArrows(DungeonRoom? here)
    {
        var doors = here?.NearbyRooms ?? [];
        for (var i = 0; i < Math.Max(doors.Count, _arrows.Count); i++)
        {
            if (i == _arrows.Count)
                _arrows.Add(_nest.Add(new Sprite("dungeon_arrow") { Name = "Arrow", Depth = PinDepth + 1 }));
            _arrows[i].Active = i < doors.Count;
            if (here is null || i >= doors.Count)
                continue;
            var there = FloorGrid.GetNearestCell(doors[i].OwnCells, here.OwnCells[0]);
            var from = FloorGrid.GetNearestCell(here.OwnCells, there);
            var way = new Vector2(there.X - from.X, there.Y - from.Y);
            _arrows[i].Position = ((FloorGrid.CentreOf(from) + FloorGrid.CentreOf(there)) / 2) + (way * ArrowDistance);
            _arrows[i].Object.Rotation = way switch { { X: > 0 } => -90, { X: < 0 } => 90, { Y: < 0 } => 180, _ => 0 };
        }
    }

    // By one unit, once a second.
    private void NudgeArrows()
    {
        var step = Clock.Current.Real % 1 < 0.15 ? 1 : 0;
        foreach (var arrow in _arrows)
            arrow.Pivot = new(0.5f, 0.5f - (step / 14f));
    }

    /// <summary>All that is known, if it can be seen at once; else where the party is.</summary>
    private void Centre(DungeonRoomIcon here)
    {
        var known = _icons.Values.Where(static icon => icon.Active).Select(static icon => icon.Button.Collider!.SceneBounds).ToList(); // icons have one
        var low = known.Select(static box => new Vector2(box.Left, box.Bottom)).Aggregate(Vector2.Min);
        var high = known.Select(static box => new Vector2(box.Right, box.Top)).Aggregate(Vector2.Max);
        var fits = high.X - low.X <= OpenView.X && high.Y - low.Y <= OpenView.Y;
        _scrollPanel?.CentreOn(fits ? _scrollPanel.Content.FromScene((low + high) / 2) : _scrollPanel.Content.FromScene(here.Object.ScenePosition));
    }
}
