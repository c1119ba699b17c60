using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// Shows the known rooms of a floor as large as the window allows. It keeps still while the party walks, and makes room when there are
/// more; a floor that would get too small scrolls instead.
/// </summary>
public sealed class FloorView : Component
{
    private const float LargestCell = 58;
    private const float SmallestCell = 0.7f * FloorGrid.CellSize;
    private const float ShrinkSeconds = 0.3f;

    /// <summary>What no card, line or title covers.</summary>
    private static readonly Vector2 Room = new(464, 214);

    // Rooms cast a shadow, and the pin and the focus reach over the uppermost one.
    private static readonly Vector2 Border = new(14, 14);

    private readonly Vector2 _groundSize;
    private readonly Sprite _ground = new("", Vector2.One) { Name = "Ground", Fill = SpriteFill.Tiled };
    private readonly Sprite _underGround = new("", Vector2.One) { Name = "Below", Fill = SpriteFill.Tiled, Depth = -1 };
    private readonly ScrollView _view;
    private Rect _known;
    private Matrix3x2 _seen;

    /// <param name="groundSize">Of the table that the floor lies on.</param>
    /// <param name="depth">Of the panel with the ground; the rooms lie one above it.</param>
    public FloorView(Vector2 groundSize, int depth)
    {
        _groundSize = groundSize;
        Object.Attach(new Panel { Depth = depth, Clip = Rect.Around(default, groundSize) });
        _view = new(Room + Border, movesX: true) { Name = "Map", Depth = depth + 1 };
    }

    /// <summary>What lies on it has the places of the floor's own plan.</summary>
    public SceneObject Nest { get; } = new("Nest");

    public Vector2 RoomPlace { set => _view.Position = value; }

    public string Picture { set => (_ground.Picture, _underGround.Picture) = (value, value); }

    public override void Wake()
    {
        Add(_underGround);
        Add(_ground);
        Add(new Sprite("dungeonmap-fog", new(612, 342)) { Depth = 1 });
        Add(_view).Content.Add(Nest);
    }

    /// <summary>Brings all these cells into sight.</summary>
    /// <param name="party">Where the view stands when there are too many.</param>
    public void Show(IEnumerable<SaveData.Cell> cells, Vector2 party, bool atOnce)
    {
        var known = cells.Aggregate(
            (Low: new Vector2(float.MaxValue), High: new Vector2(float.MinValue)),
            static (all, cell) => (Vector2.Min(all.Low, new(cell.X, cell.Y)), Vector2.Max(all.High, new(cell.X + 1, cell.Y + 1))));
        var (low, size) = (known.Low * FloorGrid.CellSize, (known.High - known.Low) * FloorGrid.CellSize);
        _known = new(low.X, low.Y, size.X, size.Y);
        var cell = Math.Min(LargestCell, Math.Min(Room.X / (known.High.X - known.Low.X), Room.Y / (known.High.Y - known.Low.Y)));
        var (scrolls, scrolled) = (cell < SmallestCell, _view.MovesX || _view.MovesY);
        (_view.MovesX, _view.MovesY) = (scrolls && size.X > Room.X, scrolls && size.Y > Room.Y);
        if (scrolls)
        {
            Nest.StopTweens();
            Place(1, default);
            // Along the side that fits, all of it stands in the middle.
            _view.Content.Position = new(
                _view.MovesX ? _view.Content.Position.X : -_known.Centre.X,
                _view.MovesY ? _view.Content.Position.Y : -_known.Centre.Y);
            if (atOnce || !scrolled)
                _view.CentreOn(party);
            return;
        }

        if (!atOnce && IsInSight)
            return;
        _view.Content.Position = default;
        var scale = cell / FloorGrid.CellSize;
        var place = -_known.Centre * scale;
        Nest.StopTweens();
        if (atOnce)
        {
            Place(scale, place);
            return;
        }

        var (scaleBefore, placeBefore) = (Nest.Scale.X, Nest.Position);
        Scene.Current.Tweens.Start(Nest, ShrinkSeconds, Shrink, Ease.CubicOut, realTime: true);

        void Shrink(float share) => Place(float.Lerp(scaleBefore, scale, share), Vector2.Lerp(placeBefore, place, share));
    }

    public void Reveal(HitBox box)
    {
        if (_view.MovesX || _view.MovesY)
            _view.Reveal(box);
    }

    /// <summary>The lines run between the cells, wherever these are.</summary>
    public override void LateFrame()
    {
        if (_seen == Nest.World)
            return;
        _seen = Nest.World;
        var scale = Nest.Scale.X;
        var tile = FloorGrid.CellSize * scale;
        var corner = (Object.FromScene(Nest.ScenePosition) + (_groundSize / 2)) / tile;
        // The picture has its lines in the middle.
        var shift = new Vector2(0.5f) - corner;
        (_ground.Size, _ground.Scale, _ground.Scroll) = (_groundSize / scale, new(scale), shift);
        (_underGround.Size, _underGround.Scale, _underGround.Scroll) = (_groundSize / scale, new(scale), shift + new Vector2(0.5f));
    }

    private bool IsInSight
    {
        get
        {
            var low = (new Vector2(_known.Left, _known.Bottom) * Nest.Scale) + Nest.Position;
            var high = (new Vector2(_known.Right, _known.Top) * Nest.Scale) + Nest.Position;
            var half = (Room / 2) + Vector2.One;
            return low.X >= -half.X && low.Y >= -half.Y && high.X <= half.X && high.Y <= half.Y;
        }
    }

    private void Place(float scale, Vector2 place) => (Nest.Scale, Nest.Position) = (new(scale), place);
}
