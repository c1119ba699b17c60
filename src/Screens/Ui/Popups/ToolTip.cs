using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The one small box that explains what the mouse points at. Every change of the screen hides it.</summary>
public sealed class ToolTip : Component
{
    private const float MaxWidth = 180;
    private const float Margin = 16;
    private const float CursorDistance = 14;
    private const float Gap = 6;
    private const float FromEdge = 4; // of the window
    private const float StatusBarHeight = 24;

    // Beside anything higher it would be too far from the mouse.
    private const float LargestCovered = 40;

    private readonly Sprite _bg = Skin.Frame(Skin.Tooltip, 0, 0);
    private readonly Label _title = new Line { Pivot = new(0, 1) }.OnPicture();
    private readonly Label _text = new Line { FontSize = Skin.SmallText, MaxLines = 0, Fit = TextFit.GrowHeight, Pivot = new(0, 1) }.OnPicture();
    private double _initTime;
    private bool _initialized;
    private bool _isAsked;
    private Rect? _keepClear;

    private static ToolTip? Current => Scene.Current.Find<ToolTip>();

    /// <summary>Asks for it; with keys or pad the focus explains itself.</summary>
    /// <returns>Whether it will come.</returns>
    public static bool ShowToolTip(string title, string text, Rect? keepClear = null)
    {
        if (ControllerSelector.Instance.Initialized || !MasterManager.ShowToolTips || Current is not { } box)
            return false;
        box.Initialize(title, text, keepClear);
        return true;
    }

    /// <summary>Puts new words into the one that is asked for; where it lies and whether it is seen stay.</summary>
    public static void Rewrite(string title, string text) => Current?.Write(title, text);

    public static void HideToolTip() => Current?.MakeVisible(false);

    public override void Wake()
    {
        Scene.Current.Provide(this);
        _bg.Active = false;
        Add(new Panel { Depth = ScreenList.ToolTipDepth }).Add(_bg);
        _bg.Add(_title);
        _bg.Add(_text);
    }

    public override void Destroyed() => Scene.Current.Withdraw(this);

    public override void EachFrame()
    {
        // What came under a resting mouse by itself waits until that moves: nobody asked about it yet.
        _isAsked |= Devices.Current.Pointer.HasMoved;
        if (!_isAsked)
            _initTime = Scene.Current.Clock.Real;
        if (_initialized && Scene.Current.Clock.Real > _initTime + MasterManager.ToolTipDelay)
            MakeVisible(true);
    }

    private void Initialize(string title, string text, Rect? keepClear)
    {
        _keepClear = keepClear;
        Write(title, text);
        _initTime = Scene.Current.Clock.Real;
        (_initialized, _isAsked) = (true, false);
    }

    private void Write(string title, string text)
    {
        _title.Text = title;
        // The text's first line is left to the title.
        _text.Text = title.Length > 0 ? "\n" + text : text;
        _text.Size = new(MaxWidth, 0);
        _text.Size = new(Math.Min(MaxWidth, MathF.Truncate(Math.Max(_text.PrintedSize.X, _title.PrintedSize.X)) + 1), 0);
        _bg.Size = _text.Size + new Vector2(Margin);
        _title.Position = _text.Position = new Vector2(-_text.Size.X, _text.Size.Y) / 2;
    }

    private void MakeVisible(bool visible)
    {
        _initialized = false;
        if (visible)
            _bg.Object.ScenePosition = PlaceFor(Devices.Current.Pointer);
        _bg.Active = visible;
    }

    // Below what it explains; near the lower edge above it, or beside it where that hides fewer buttons. Never beyond the window.
    private Vector2 PlaceFor(Pointer pointer)
    {
        var room = ((Devices.Current.Window.CanvasSize - _bg.Size) / 2) - new Vector2(FromEdge);
        if (_keepClear is { } figure)
        {
            // Above it, or beside it near the upper edge.
            var highest = room.Y - StatusBarHeight;
            var overIt = figure.Top + Gap + (_bg.Size.Y / 2);
            return overIt <= highest ? new(Math.Clamp(figure.Centre.X, -room.X, room.X), overIt) : new(Beside(figure), Math.Min(figure.Centre.Y, highest));
        }

        var arrow = Rect.Around(pointer.Position, new(2 * (CursorDistance - Gap)));
        var thing = pointer.Hovered is { } box && box.SceneBounds is { Height: < LargestCovered } bounds ? bounds : arrow;
        var x = Math.Clamp(pointer.Position.X, -room.X, Math.Max(-room.X, room.X));
        var below = Math.Min(arrow.Bottom, thing.Bottom) - Gap - (_bg.Size.Y / 2);
        if (below >= -room.Y)
            return new(x, Math.Min(below, room.Y));
        var above = new Vector2(x, Math.Min(Math.Max(arrow.Top, thing.Top) + Gap + (_bg.Size.Y / 2), room.Y));
        var aside = new Vector2(Beside(thing), Math.Max(thing.Centre.Y, -room.Y));
        return HiddenAt(aside) < HiddenAt(above) ? aside : above;

        float Beside(Rect what)
        {
            var distance = ((what.Width + _bg.Size.X) / 2) + Gap;
            return what.Centre.X + (what.Centre.X + distance <= room.X ? distance : -distance);
        }
    }

    // How much that can be pressed it would cover there: looked up at points all over it, since much lies below other screens.
    private int HiddenAt(Vector2 place) =>
        (from x in Enumerable.Range(-2, 5) from y in Enumerable.Range(-1, 3) select Pointer.BoxAt(place + (_bg.Size * new Vector2(x / 4f, y / 2f))))
        .Count(static box => box?.Object.FindAbove<SimpleButton>() is not null);
}
