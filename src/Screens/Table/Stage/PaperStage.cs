using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// The board as a small paper stage: a printed sheet lies on the table, the game master holds a screen behind it, and cut-outs stand
/// on it. Places are canvas units from the middle of the room; whoever stands farther to the front hides those behind.
/// </summary>
public sealed class PaperStage : Component
{
    /// <summary>The upper edge of the screen behind it.</summary>
    public const float Top = 84;

    /// <summary>Nothing on it lies higher.</summary>
    public const int FrontDepth = BackDepth + (int)((Back - Front) / UnitsADepth) + 2;

    private const int SheetDepth = Room.MasterDepth + 1;
    private const int ScreenDepth = SheetDepth + 1;
    private const int BackDepth = ScreenDepth + 2;

    // Feet between these two lines keep off the screen and off the answers.
    private const float Back = 33;
    private const float Front = -18;
    private const float UnitsADepth = 3;

    private const float UnrollSeconds = 0.25f;
    private const float ClearSeconds = 0.18f;
    private const float UnfoldSeconds = 0.2f;
    private const float RiseDelay = 0.04f;
    private const float HopEverySeconds = 6;
    private const float DarkShare = 0.75f;

    private static readonly Vector2 ScreenAboveMaster = new(0, 18);

    private readonly Sprite _sheet = new() { Name = "Sheet", Position = new(0, 69), Pivot = new(0.5f, 1), Depth = SheetDepth };
    private readonly Sprite _fightSheet = new() { Name = "Fight", Position = new(0, 69), Pivot = new(0.5f, 1), Depth = SheetDepth };
    private readonly SceneObject _held = new("Held");
    private readonly Sprite _screen = new() { Name = "Screen", Position = ScreenAboveMaster, Depth = ScreenDepth };
    private readonly Sprite _hands = new("master-hands") { Pivot = new(0.5f, 0), Depth = ScreenDepth + 1 };
    private readonly Sprite _dark = new("story-dark") { Name = "Dark", Depth = Room.LightDepth + 1, Alpha = DarkShare, Active = false };
    private readonly List<CutOut> _cutOuts = [];
    private SceneObject? _master;

    /// <summary>None in games without a room.</summary>
    public static PaperStage? Instance => Scene.Current.Find<PaperStage>();

    /// <summary>The picture of the sheet that lies there; none on a bare table.</summary>
    public string Sheet => _sheet.Picture;

    public bool IsLaid => Sheet.Length > 0;

    /// <summary>Something takes place on it; in a fight monsters stand there.</summary>
    public bool IsInUse => IsLaid && !IsCleared;

    /// <summary>A fight needs the table: all lies flat until it is over.</summary>
    public bool IsCleared
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (value)
            {
                _cutOuts.ForEach(static thing => thing.Fall());
                RollSheet(ClearSeconds).Landed = ShowSheet;
                return;
            }

            ShowSheet();
            Grow(_sheet.Object, new(1, 0), UnrollSeconds);
            RiseInTurn();
        }
    }

    /// <summary>The party is on its way to another place.</summary>
    public bool IsRolledUp { get; private set; }

    /// <summary>Around the table it is darker than on it.</summary>
    public bool IsDark { get => _dark.Active; set => _dark.Active = value; }

    public IReadOnlyList<CutOut> CutOuts => _cutOuts;

    public override void Wake()
    {
        Scene.Current.Provide(this);
        Add(_dark);
        Add(_sheet);
        Add(_fightSheet);
        Object.Add(_held);
        _held.Add(_screen);
        _held.Add(_hands);
        ShowSheet();
    }

    public override void Start() => _master = Object.Parent?.Child("Master");

    public override void Activated() => Run(HopNowAndThen());

    public override void Destroyed() => Scene.Current.Withdraw(this);

    /// <summary>He holds it wherever he is, and it goes down with him.</summary>
    public override void LateFrame()
    {
        if (_master is not { } master)
            return;
        _held.Active = IsInUse && _screen.Picture.Length > 0 && master.Active;
        (_held.Position, _held.Scale) = (master.Position, master.Scale);
        if (IsDark)
            _dark.Size = Vector2.Max(_dark.NaturalSize, Devices.Current.Window.CanvasSize);
    }

    /// <summary>Lays another sheet; what stood on the one before goes with it.</summary>
    /// <param name="screen">What the game master holds; without one it is his own.</param>
    public void Lay(string sheet, string screen = "")
    {
        if (_sheet.Picture == sheet && _screen.Picture == screen && !IsRolledUp)
            return;
        IsRolledUp = false;
        Clear();
        IsDark = false;
        (_sheet.Picture, _screen.Picture) = (sheet, screen);
        ShowSheet();
        Object.Parent?.Find<Room>()?.ChooseTable();
        if (!IsInUse)
            return;
        Grow(_sheet.Object, new(1, 0), UnrollSeconds);
        Grow(_screen.Object, new(0, 1), UnfoldSeconds);
    }

    /// <summary>For as long as a fight lasts; none leaves the table bare.</summary>
    public void LayForFight(string sheet)
    {
        if (_fightSheet.Picture == sheet)
            return;
        _fightSheet.Picture = sheet;
        if (sheet.Length > 0)
            Grow(_fightSheet.Object, new(1, 0), UnrollSeconds);
    }

    /// <summary>The party leaves: all falls flat, and the sheet goes with it.</summary>
    public void RollUp(float seconds)
    {
        IsRolledUp = true;
        Clear();
        RollSheet(seconds);
    }

    /// <summary>Takes all of it away: the table is bare.</summary>
    public void PutAway() => Lay("");

    /// <summary>Sends everything away that stands on the sheet.</summary>
    public void Clear()
    {
        _cutOuts.ForEach(static thing => thing.Leave());
        _cutOuts.Clear();
    }

    public void Remove(CutOut thing)
    {
        if (_cutOuts.Remove(thing))
            thing.Leave();
    }

    /// <summary>Sets a picture up.</summary>
    public CutOut Stand(string picture, Vector2 feet, float scale = 1) =>
        Stand(new Sprite(picture) { Pivot = new(0.5f, 0), Scale = new(scale) }, feet);

    /// <summary>Sets anything up whose feet are at its own place.</summary>
    public CutOut Stand(Component figure, Vector2 feet)
    {
        var thing = new CutOut(figure, feet, BackDepth + (int)((Back - Math.Clamp(feet.Y, Front, Back)) / UnitsADepth));
        thing.Active = !IsCleared;
        _cutOuts.Add(Add(thing));
        return thing;
    }

    /// <summary>The party's miniatures, one at each of these places.</summary>
    public void StandParty(IReadOnlyList<Vector2> places)
    {
        foreach (var (member, feet) in Party.Current.Players.Values.Zip(places))
            Stand(new Miniature(member), feet);
    }

    /// <summary>From back to front.</summary>
    public void RiseInTurn()
    {
        if (IsCleared)
            return;
        var delay = UnfoldSeconds;
        foreach (var thing in _cutOuts.OrderBy(static thing => thing.IsOfParty).ThenByDescending(static thing => thing.Position.Y))
            thing.Rise(delay += RiseDelay);
    }

    private void ShowSheet() => _sheet.Active = IsInUse;

    private Tween RollSheet(float seconds)
    {
        _sheet.Object.StopTweens();
        return _sheet.Object.ScaleTo(new(1, 0), seconds, Ease.CubicIn, realTime: true);
    }

    private static void Grow(SceneObject paper, Vector2 from, float seconds)
    {
        paper.StopTweens();
        paper.Scale = from;
        paper.ScaleTo(Vector2.One, seconds, realTime: true);
    }

    // The table breathes a little.
    private IEnumerator<Wait> HopNowAndThen()
    {
        while (true)
        {
            yield return Wait.Seconds(HopEverySeconds);
            var party = IsInUse ? _cutOuts.FindAll(static thing => thing.IsOfParty) : [];
            if (party.Count > 0)
                Dice.Looks.Pick(party).Hop();
        }
    }
}
