using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// Stands on "Panel-Scene": the game room with its furniture, the table, the game master behind it and five chairs in
/// front, "chair 1" to "chair 5" from left to right. Whoever sits on a chair hangs below it.
/// </summary>
public sealed class Room : Component
{
    public static ScreenRow Row => new("Panel-Scene", 8, static () => [new Room(), new SceneSubPanels(), new PlaceStage(), new DungeonStage()]);

    public const int Seats = 5;

    // Within the panel, from back to front. What stands on the table, such as a monster, lies between light and players.
    public const int FloorDepth = 0;
    public const int FurnitureDepth = 2;
    public const int TableDepth = 4;
    public const int LightDepth = 6;
    public const int MasterDepth = 8;
    public const int ChairDepth = 60; // the players sit between these two

    /// <summary>The place of a player's picture, out of sight. High windows show more floor.</summary>
    public static Vector2 BelowWindow => PlayerCharacter.SeatPlace - new Vector2(0, (Devices.Current.Window.CanvasSize.Y / 2) - 55);

    public static readonly Vector2 TablePlace = new(0, -21);

    private static readonly Vector2 BattleTable = new(0, -15);

    private const float ShiftSeconds = 0.18f;

    private static readonly Vector2 OutOfSight = new(0, -1000);

    // Pictures of the whole room reach a little beyond the canvas.
    private static readonly Vector2 PictureSize = new(800, 362);

    // The floor begins here, whatever the window's shape.
    private const float FloorEdge = -7;

    private const float SeatDistance = 114;

    private static readonly float[] SeatHeights = [-161, -164, -166, -164, -161];

    private readonly Sprite _floor = new("room-floor")
    {
        Depth = FloorDepth, Pivot = new(0.5f, 0.5f + (FloorEdge / PictureSize.Y)), Position = new(0, FloorEdge),
    };
    private readonly Sprite _table = new("table") { Name = "Table", Position = TablePlace, Depth = TableDepth };
    private readonly Sprite _light = new("light") { Depth = LightDepth };

    private readonly PaperStage _stage = new() { Name = "Stage" };
    private bool _isInBattle;

    /// <summary>The places for furniture, from back to front.</summary>
    public List<GoodieSelector> Selectors { get; } = [];

    /// <summary>Everybody has left, so that the furniture can be seen.</summary>
    public bool IsEmpty
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            foreach (var figure in Object.Children.Where(static thing => thing.Name == "Master" || thing.Name.StartsWith("chair", StringComparison.Ordinal)))
                figure.Position += value ? OutOfSight : -OutOfSight;
            _stage.Active = !value;
            ChooseTable();
        }
    }

    /// <summary>The room stands at home, wherever the party may be: for whoever furnishes it.</summary>
    public bool IsAtHome
    {
        set
        {
            ScreenHelper.Current?.GetScreen<RoomBackground>()?.IsHome = value;
            Object.FindBelow<OutdoorFrame>()?.Look();
        }
    }

    public override void Wake()
    {
        Add(_floor);
        Add(_table);
        Add(_light);
        AddFurniture();
        Add(new GameMasterFigure { Name = "Master", Position = new(0, 46) });
        Add(_stage);
        for (var seat = 0; seat < Seats; seat++)
            AddChair(seat);
        Devices.Current.Window.Resized += Cover;
        Cover();
    }

    public override void Destroyed() => Devices.Current.Window.Resized -= Cover;

    /// <summary>A fight needs the whole table.</summary>
    /// <param name="sheet">What lies on it meanwhile.</param>
    public void SetTable(bool inBattle, string sheet = "")
    {
        _isInBattle = inBattle;
        _stage.IsCleared = inBattle;
        _stage.LayForFight(sheet);
        ChooseTable();
    }

    /// <summary>
    /// The large one for fights and for the paper stage, so that nothing changes its size when one follows the other. The players' own
    /// one carries the stage, too.
    /// </summary>
    public void ChooseTable()
    {
        var isStage = _stage.IsLaid && !IsEmpty && !_isInBattle;
        var place = _isInBattle ? BattleTable : TablePlace;
        if (_table.Position != place)
            _table.Object.MoveTo(place, ShiftSeconds);
        ReplaceTable(_isInBattle || isStage ? "table-battle" : null, keepsOwn: isStage);
    }

    /// <summary>The room goes up; its floor still reaches down to the edge of the window.</summary>
    public void StretchFloor(float by, float seconds)
    {
        var toEdge = (Devices.Current.Window.CanvasSize.Y / 2) + FloorEdge;
        _floor.Object.StopTweens();
        _floor.Object.ScaleTo(new(1, (toEdge + by) / toEdge), seconds, Ease.SineInOut, realTime: true);
    }

    /// <summary>Shows another table, without the furniture that stands on it; none brings the usual one back.</summary>
    public void ReplaceTable(string? picture, bool keepsOwn = false)
    {
        foreach (var selector in Selectors)
        {
            if (selector.Slot == GoodieSlot.CenterTable)
                selector.Instead = keepsOwn && GoodieManager.Instance?.GetActiveGoodieForSlot(selector.Slot) is { IsPlaceholder: false } ? null : picture;
            else if (selector.Slot is GoodieSlot.CenterTableItemLeft or GoodieSlot.CenterTableItemRight)
                selector.Instead = picture is null ? null : "";
        }
    }

    private void AddFurniture()
    {
        foreach (var place in FurniturePlace.All)
        {
            var picture = new Sprite { Name = "Piece", Pivot = place.Pivot, Depth = place.Depth, Scale = new(place.Scale) };
            AddSelector(place, picture).Add(picture);
        }

        // These two are never missing.
        AddSelector(new(GoodieSlot.Floor, new(0, -115), Fills: true, Depth: FloorDepth), _floor);
        AddSelector(new(GoodieSlot.CenterTable, TablePlace, Fills: true, Depth: TableDepth), _table);
        Add(new OutdoorFrame(Selectors) { Name = "Frame" });
    }

    private GoodieSelector AddSelector(FurniturePlace place, Sprite picture)
    {
        var selector = new GoodieSelector(place, picture) { Name = $"Place-{place.Slot}" };
        Selectors.Add(selector);
        return Add(selector);
    }

    private void Cover()
    {
        var seen = Vector2.Max(Devices.Current.Window.CanvasSize, PictureSize);
        _light.Size = seen;
        _floor.Size = seen with { Y = PictureSize.Y * ((seen.Y / 2) + FloorEdge) / ((PictureSize.Y / 2) + FloorEdge) };
    }

    private void AddChair(int seat)
    {
        var chair = Object.Add(new SceneObject($"chair {seat + 1}") { Position = new((seat - (Seats / 2)) * SeatDistance, SeatHeights[seat]) });
        chair.Add(new Sprite("chair") { Name = "Back", Depth = ChairDepth });
    }

    /// <summary>The table with a full party, seen from behind.</summary>
    [Setup("table")]
    private static void ShowTable()
    {
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        var room = ScreenHelper.Instance.GetScreen("Panel-Scene")!;
        string[][] party =
        [
            ["back-marga", "race-back-elf", "class-back-knight"], ["back-otto", "class-back-mage"], ["back-marga"],
            ["back-otto", "class-back-knight"], ["back-marga", "class-back-mage"],
        ];
        for (var seat = 0; seat < Seats; seat++)
        {
            var chair = room.Child($"chair {seat + 1}")!;
            // All edges first: a layer's edge must not cut through the one below.
            foreach (var part in (string[])["edge", "fill"])
            {
                foreach (var layer in party[seat])
                    chair.Add(new Sprite($"{layer}-{part}") { Position = PlayerCharacter.SeatPlace, Depth = PlayerCharacter.SeatDepth });
            }
        }
    }
}
