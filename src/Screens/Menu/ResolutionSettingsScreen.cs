/*
 * Lets the player pick a window size, full screen or whole multiples, and takes a change back
 * unless it is confirmed in time. Each of the three choices builds a Look and hands it to Try,
 * which applies it and, if the window did change, starts the countdown in KeepChanges. That ends
 * by remembering the window or applying the earlier Look. Apply rebuilds the list through
 * UpdateResolutionList, while MarkCurrent only moves the marks, also when the resolution changes
 * from elsewhere.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// The size of the window: one that the display offers, or a whole multiple of the smallest, at which every pixel is as drawn.
/// Each change is tried at once, and goes back by itself unless the player, who must see the question for it, keeps it.
/// </summary>
public sealed class ResolutionSettingsScreen : GameScreen
{
    public static ScreenRow Row => new(
        "Panel-ScreenSettings", ScreenList.SettingsDepth, static () => [new ResolutionSettingsScreen()], PanelStates.ScreenSettings)
    {
        Pauses = true,
    };

    private const float Timeout = 5;
    private const float LegiblePixels = 1.6f; // for each unit
    private const int MostMultiples = 6;
    private const float Step = 25;
    private const float ListWidth = 168;

    private static readonly Vector2 ListPlace = new(-94, -6);

    /// <summary>
    /// Runs parallel to _sizes: row i stands for size i and hands i to SetResolution, so the two
    /// must be rebuilt together.
    /// </summary>
    private readonly List<CheckRow> _resolutions = [];
    private List<(int Width, int Height)> _sizes = [];
    private ScrollView _scrollView = null!; // made when the screen wakes
    private CheckRow? _fullscreen;
    private CheckRow? _oneToOne;
    /// <summary>
    /// Decides whether the list offers multiples or the display's modes. The window can't report
    /// it, so a Look carries it along.
    /// </summary>
    private bool _showOneToOneRatio;

    private static WindowState Window => Devices.Current.Window;

    /// <summary>
    /// FindIndex gives -1 when no row is marked, as in full screen; the focus then falls on row 0.
    /// </summary>
    protected override int FirstFocus => Math.Max(0, _resolutions.FindIndex(static row => row.IsOn));

    // The display's largest mode must have room for them.
    private static List<(int Width, int Height)> Multiples =>
    [
        .. Enumerable.Range(1, MostMultiples).Select(static k => ((int)Units.Width * k, (int)Units.Height * k))
            .Where(static size => Window.Modes is [.., var largest] && size.Item1 <= largest.Width && size.Item2 <= largest.Height),
    ];

    public override void Wake()
    {
        Add(new Shade());
        var window = Add(new WindowFrame("System_Display_Button", 400, 226, this, nameof(Close)) { Position = new(0, -14) });
        _scrollView = window.Add(new ScrollView(new(ListWidth + 20, 166)) { Position = ListPlace });
        _scrollView.Add(new ScrollBar(_scrollView));
        _fullscreen = AddBox("System_Fullscreen", 64, nameof(FullscreenToggle));
        _oneToOne = AddBox("Display_OneToOne", 64 - Step, nameof(OneToOne));
        window.Add(new Line("Display_OneToOne_Note")
        {
            FontSize = Skin.SmallText, MaxLines = 0, Colour = Skin.SoftInk,
            Pivot = new(0.5f, 1), Position = new(98, 22), Size = new(150, 0),
        });

        CheckRow AddBox(string caption, float y, string method) =>
            window.Add(new CheckRow(new(caption), 160, isRound: false, this, method) { Position = new(98, y) });
    }

    public override void Activated()
    {
        base.Activated();
        // Worked out from the window itself, and before the list is built, since the list depends
        // on it.
        _showOneToOneRatio = !Window.IsFullScreen && Multiples.Contains((Window.Width, Window.Height));
        UpdateResolutionList();
        ResolutionChange.ResolutionChanged += MarkCurrent;
    }

    public override void Deactivated()
    {
        // Undoes the subscription made on activation; otherwise each return to this screen would
        // add one more call.
        ResolutionChange.ResolutionChanged -= MarkCurrent;
        base.Deactivated();
    }

    public override void Close()
    {
        GoBack();
        ScreenHelper.Instance.Trigger(PanelStates.Settings);
    }

    public override void OnAxisMovement(string evt, Vector2 movement)
    {
        base.OnAxisMovement(evt, movement);
        var focused = ControllerSelector.Instance.CurrentSelection;
        // The selection is read after the base call has handled the movement. When it lies outside
        // the list, no row is found and nothing scrolls.
        if (evt == InputEvents.LeftStick && _resolutions.Find(row => row.Button == focused)?.Button.Collider is { } box)
            _scrollView.Reveal(box);
    }

    /// <summary>A full screen always fills the display, so choosing a size gives a window.</summary>
    public void SetResolution(int i) => Try(new(_sizes[i].Width, _sizes[i].Height, false, _showOneToOneRatio));

    public void FullscreenToggle() => Try(new(Window.Width, Window.Height, !Window.IsFullScreen, false));

    public void OneToOne()
    {
        // When no multiple fits the display, the window's present size takes its place. Switching
        // the ratio off also keeps the size, so then only the list changes and no question
        // follows.
        var smallest = Multiples.FirstOrDefault((Window.Width, Window.Height));
        Try(_showOneToOneRatio
            ? new(Window.Width, Window.Height, Window.IsFullScreen, false)
            : new(smallest.Item1, smallest.Item2, false, true));
    }

    private void Try(Look wanted)
    {
        // Must be taken before Apply, which overwrites both the flag and the window's state.
        var before = new Look(Window.Width, Window.Height, Window.IsFullScreen, _showOneToOneRatio);
        Apply(wanted);
        // Compares what the window now reports, not what was wanted: a request without effect, or
        // a mere change of list, asks nothing.
        if ((before.Width, before.Height, before.IsFullScreen) != (Window.Width, Window.Height, Window.IsFullScreen))
            Run(KeepChanges(before));
    }

    private void Apply(Look look)
    {
        // Set before UpdateResolutionList below, which chooses its sizes by it.
        _showOneToOneRatio = look.IsOneToOne;
        // Leaving the full screen first gives the window that was there before it.
        if (Window.IsFullScreen != look.IsFullScreen)
            Window.RequestSize(look.Width, look.Height, look.IsFullScreen);
        if (!look.IsFullScreen && (Window.Width, Window.Height) != (look.Width, look.Height))
            Window.RequestSize(look.Width, look.Height, fullScreen: false);
        UpdateResolutionList();
    }

    // Asks, and counts down. Whoever can't see the question can't answer it either.
    private IEnumerator<Wait> KeepChanges(Look before)
    {
        var question = Texts.Current.Get("Display_Keep");
        var popup = PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get("Display_Keep_Title"),
            Message = $"{question}\n{Left(Timeout)}",
            AcceptBackgroundClicks = false,
        });
        var end = Clock.Current.Real + Timeout;
        while (!popup.Result.IsDone)
        {
            // At 1.28 pixels per unit the scale is 1.6 / 1.28 = 1.25; at 1 or fewer it stops at
            // 1.6, and from 1.6 on it is 1. It is taken anew in each frame because the window's
            // size can change meanwhile.
            popup.Scale = new(Math.Clamp(LegiblePixels / Window.PixelsPerUnit, 1, LegiblePixels)); // in the smallest window, too
            var left = end - Clock.Current.Real;
            // Running out of time counts as a no: the button is pressed for the player, and the
            // earlier Look is applied below. That goes through Apply and not Try, so going back
            // raises no second question.
            if (left <= 0)
                popup.ButtonPressed(false);
            else
                popup.Message = $"{question}\n{Left(left)}";
            yield return Wait.NextFrame;
        }

        if (popup.Result.Data)
            WindowMemory.Remember();
        else
            Apply(before);

        // Rounded up, so 4.2 seconds read as 5. Since the countdown ends at 0 or less, the lowest
        // number shown is 1.
        static string Left(double seconds) => Texts.Current.Get("Display_Keep_Timeout", parameters: Math.Ceiling(seconds));
    }

    private void UpdateResolutionList()
    {
        _sizes = _showOneToOneRatio ? Multiples : [.. Window.Modes];
        _scrollView.Content.DestroyAllChildren();
        _resolutions.Clear();
        for (var i = 0; i < _sizes.Count; i++)
        {
            // Multiples start at 1 and have no gaps, so in that list row 0 is x1 and the index
            // plus one is the factor.
            var (width, height) = _sizes[i];
            var caption = _showOneToOneRatio ? $"x{i + 1}" : $"{width}x{height}";
            var row = new CheckRow(new() { Text = caption }, ListWidth, isRound: true, this, nameof(SetResolution), i)
            {
                // Rows are placed by their centres: the first at -12.5, the second at -37.5.
                Position = new(-6, -(i + 0.5f) * Step),
            };
            row.Object.Attach(new FocusWay { Right = (i == 0 ? _fullscreen : _oneToOne)?.Button });
            _scrollView.Content.Add(row);
            _resolutions.Add(row);
        }

        // The marks come first, because FirstFocus and the search for the row to reveal both read
        // them.
        MarkCurrent();
        ControllerSelector.Instance.Reset();
        _scrollView.Reset();
        if (_resolutions.Find(static row => row.IsOn)?.Button.Collider is { } current)
            _scrollView.Reveal(current);
    }

    private void MarkCurrent()
    {
        // In full screen no row is marked, nor when the window has a size that the list lacks.
        for (var i = 0; i < _resolutions.Count; i++)
            _resolutions[i].IsOn = !Window.IsFullScreen && _sizes[i] == (Window.Width, Window.Height);
        _fullscreen?.IsOn = Window.IsFullScreen;
        _oneToOne?.IsOn = _showOneToOneRatio;
    }

    [Setup("display")]
    private static void Show()
    {
        // The largest has to stand last, because Multiples takes the last mode as its limit.
        Window.Modes = [(800, 600), (1024, 768), (1152, 864), (1280, 720), (1366, 768), (1440, 900), (1600, 900), (1680, 1050), (1920, 1080)];
        ScreenHelper.Instance.Trigger(PanelStates.ScreenSettings);
    }

    private sealed record Look(int Width, int Height, bool IsFullScreen, bool IsOneToOne);
}
