/*
 * Plays the closing parade over a street that changes its colours. Wake builds the layers and
 * LineUp gives each figure a fixed place in one long row; from then on March derives all positions
 * from the time passed, so nothing is moved step by step. Activated starts the Leave that ends the
 * show by itself, and Close starts a quicker one. Either way Leave fades to black, turns on the
 * menu music and destroys the screen.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// Every monster of the game passes by, the weakest first and the beast of the last page last. Then the main menu opens.
/// All of it is in real time: a dialog that comes up in the menu meanwhile waits there, and holds the game.
/// </summary>
public sealed class CreditsMonsters : GameScreen
{
    private const string Beast = "tarrastuv";
    private const string Music = "music-tavern";
    private const float Step = 1.2f * Units.World;
    private const float BeyondLast = 5 * Units.World;
    private const float ParadeSeconds = 90;
    /// <summary>
    /// Five seconds longer than the march, so the last figures stand in view for a while before the
    /// fade begins.
    /// </summary>
    private const float StaySeconds = 95;
    private const float FadeInSeconds = 2;
    private const float FadeOutSeconds = 5;
    private const float LeaveSeconds = 0.5f;
    private const float ColourSeconds = 12;
    private const float BlendSeconds = 0.2f;

    private const float StreetHeight = -121;
    private const float TallestFigure = 158;
    private const float LargestScale = 1.9f;
    private const float Gap = 30;
    private const float HopHeight = 9;
    private const float HopSeconds = 0.62f;
    private const float Sway = 3;

    // A card's edge reaches this far into the window before its figure does.
    private const float SightMargin = 220;

    private static readonly string[] Colours = ["", "-rose", "-sky", "-leaf", "-violet", "-ember"];

    private readonly Sprite _background = new("parade-street") { Name = "Street" };
    private readonly Sprite _next = new("parade-street") { Name = "Next street", Alpha = 0, Depth = 1 };
    /// <summary>
    /// Starts opaque over street and figures; Activated fades it out and Leave fades it in again.
    /// </summary>
    private readonly Sprite _black = new(Sprite.Plain, new Vector2(4000)) { Name = "Black", Colour = Colour.Black, Depth = 9 };
    private readonly SceneObject _monsterList = new("Monsters");
    /// <summary>
    /// Place is the distance of a figure's middle from the head of the row. It doesn't change after
    /// LineUp.
    /// </summary>
    private readonly List<(Sprite Figure, float Place)> _figures = [];
    private float _length;
    private float _time;
    private int _index;
    private readonly SimpleButton _skip = new("Story_Skip_Button") { Name = "Skip", Look = ButtonLook.Brown, Size = new(66, 21), Active = false };
    /// <summary>
    /// Begins a whole period below zero, so ShowColours is first called after 24 seconds and then
    /// every 12.
    /// </summary>
    private float _timer = -ColourSeconds;
    private bool _isLeaving;

    /// <summary>Leaves the campaign, which is over, for the parade.</summary>
    public static void Show()
    {
        GameManager.Instance.ExitGame(save: true);
        Scene.Current.Root.Add(new SceneObject("Parade", new Panel { Depth = ScreenList.LoadingDepth - 2 }, new CreditsMonsters()));
    }

    public override void Wake()
    {
        Object.Add(new SceneObject("Ground")).Attach(new HitBox(new Vector2(4000))).Clicked += ShowWayOut;
        Add(_background);
        Add(_next);
        Object.Add(_monsterList);
        Add(new Confetti(45, depth: 2, goesOn: true));
        // The button has a panel of its own, one above the parade's, so the black doesn't cover
        // it.
        Object.Add(new SceneObject("Front", new Panel { Depth = ScreenList.LoadingDepth - 1 })).Add(_skip).SetClickDelegate(nameof(Close), this);
        Add(_black);
        LineUp();
    }

    public override void Activated()
    {
        base.Activated();
        MediaLibrary.PlayMusic(Music);
        _black.AlphaTo(0, FadeInSeconds);
        Run(Leave(StaySeconds, FadeOutSeconds));
        Devices.Current.Window.Resized += Cover;
        // Resized tells of later changes only, so the first fit is made by hand.
        Cover();
    }

    public override void Deactivated()
    {
        base.Deactivated();
        // The window outlives this screen and would otherwise go on calling Cover on it.
        Devices.Current.Window.Resized -= Cover;
    }

    /// <summary>Nobody has to watch it to its end.</summary>
    public override void Close()
    {
        // While the long Leave still waits, the flag is false and a quick one may start; once a
        // fade runs, further calls do nothing.
        if (!_isLeaving)
            Run(Leave(0, LeaveSeconds));
    }

    protected override bool PerformKey(string evt)
    {
        if (evt == InputEvents.Close)
            Close();
        else if (evt == InputEvents.Confirm)
            ShowWayOut();
        return false;
    }

    // Whoever has read on until here still presses and clicks, and would miss it: only the button itself and Escape lead out.
    private void ShowWayOut() => _skip.Active = true;

    public override void OnAxisMovement(string evt, Vector2 movement)
    {
    }

    public override void EachFrame()
    {
        var delta = Clock.Current.RealDelta;
        _time += delta;
        March();
        _timer += delta;
        _next.Alpha = Math.Clamp(_timer / BlendSeconds, 0, 1);
        if (_timer <= ColourSeconds)
            return;
        _timer = 0;
        _index = (_index + 1) % Colours.Length;
        ShowColours();
    }

    private IEnumerator<Wait> Leave(float afterSeconds, float fadeSeconds)
    {
        yield return Wait.RealSeconds(afterSeconds);
        // Set after the wait and not before it, or the parade could not be skipped during its 95
        // seconds.
        _isLeaving = true;
        yield return _black.AlphaTo(1, fadeSeconds);
        MediaLibrary.PlayMenuMusic();
        Destroy();
    }

    // Each kind of figure once, however many wear it.
    private void LineUp()
    {
        // DistinctBy keeps the first of each sprite, so the order must come before it: a figure
        // stands where its weakest wearer belongs. The beast sorts as int.MaxValue and so comes
        // last, whatever its level.
        var templates = GameLibrary.Instance.MonsterTypes.OrderBy(static monster => monster.BaseSpriteName == Beast ? int.MaxValue : monster.BaseLevel)
            .DistinctBy(static monster => monster.BaseSpriteName);
        // With last one step before zero, the first figure is held back only by half its own
        // width.
        var (place, last) = (0f, -Step);
        foreach (var template in templates)
        {
            var isBeast = template.BaseSpriteName == Beast;
            var figure = new Sprite(isBeast ? "tarrastuv-kind" : $"{template.BaseSpriteName}-idle-1")
            {
                Name = template.Name, Thing = template.Name, Pivot = new(0.5f, 0), Active = false,
            };
            var size = figure.NaturalSize;
            // A picture 316 high is halved to 158, while one 40 high grows by 1.9 and not by 3.95.
            // A height of zero keeps scale 1 and avoids the division.
            var scale = size.Y > 0 ? Math.Min(LargestScale, TallestFigure / size.Y) : 1;
            figure.Scale = new(scale);
            // The largest need more room.
            place = Math.Max(last + Step, place + (size.X * scale / 2));
            if (!isBeast)
                figure.Object.Attach(new SpriteAnimation($"{template.BaseSpriteName}-idle", 5));
            _monsterList.Add(figure).Depth = 3;
            _figures.Add((figure, place));
            last = place;
            // From here place is the left edge of the next figure, which adds half its own width.
            // Figures 200 and 100 wide thus stand at least 100 + 30 + 50 = 180 apart, or a Step if
            // that is more.
            place += (size.X * scale / 2) + Gap;
        }

        _length = last + BeyondLast;
    }

    // They walk by hopping, each in its own time.
    private void March()
    {
        var edge = Devices.Current.Window.CanvasSize.X / 2;
        // Capped at the whole length, so after 90 seconds the row stops and the figures hop on the
        // spot.
        var way = _length * Math.Min(1, _time / ParadeSeconds);
        foreach (var (figure, place) in _figures)
        {
            // At time zero the head of the row is SightMargin beyond the right edge; with an edge
            // of 400 that is 620. The way then draws all figures to the left alike.
            var x = edge + SightMargin + place - way;
            var isInSight = MathF.Abs(x) < edge + SightMargin;
            // Switches a figure only when its state changes, not in each frame.
            if (figure.Active != isInSight)
                figure.Active = isInSight;
            if (!isInSight)
                continue;
            // Counts hops. A figure one Step further back is 0.37 seconds ahead in its hop, so
            // neighbours don't land together.
            var step = (_time + (place / Step * 0.37f)) / HopSeconds;
            figure.Position = new(x, StreetHeight + (HopHeight * MathF.Abs(MathF.Sin(step * MathF.PI))));
            // Without the absolute value used for the height, the sine changes sign with each hop,
            // so a figure leans to one side and then to the other.
            figure.Object.Rotation = Sway * MathF.Sin(step * MathF.PI);
        }
    }

    private void ShowColours()
    {
        _background.Picture = "parade-street" + Colours[_index];
        _next.Picture = "parade-street" + Colours[(_index + 1) % Colours.Length];
        // Once the cycle runs, the lower street has just taken the picture the upper one was
        // showing, so hiding the upper one isn't noticed.
        _next.Alpha = 0;
    }

    private void Cover()
    {
        var seen = Devices.Current.Window.CanvasSize;
        _skip.Position = (seen / 2) - new Vector2(41, 18);
        // The larger ratio wins, so neither direction falls short: a window of 1000 by 400 gives
        // 1.25 and about 1.1, and 1.25 is used. Small windows stay at 1.
        _background.Scale = _next.Scale = new(Math.Max(1, Math.Max(seen.X / 800, seen.Y / 362)));
    }

    [Setup("parade")]
    private static void ShowParade() => Show();

    /// <summary>Its last guest.</summary>
    [Setup("parade-end")]
    private static void ShowEnd()
    {
        Show();
        // Moves only the march forward, to 85 of its 90 seconds; the colours and the wait before
        // leaving still start from their beginning.
        Scene.Current.Root.Child("Parade")!.Find<CreditsMonsters>()!._time = 85; // just added
    }
}
