using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The banner that names a place on arrival: it unrolls, can be read, rolls up again and is gone.</summary>
public sealed class LocationNameAnimation : Component, IOnLanguageChange
{
    private const float RollSeconds = 0.25f;
    private const float TextSeconds = 0.1f; // only on the open ribbon, which would be too short for it
    private const float Margin = 70;
    private const float Height = 28;
    private const float SizeAside = 0.78f;
    private const float Gap = 236; // between purse and buttons
    private const float BelowGap = 8;
    private const float EdgeMargin = 7;
    private const float SkipHeight = 26; // of the button that hangs there while a fight of the story can be skipped
    private const float MoveSpeed = 14; // shares of the way a second

    private readonly string _name;
    private readonly float _height;
    private readonly float _heightAside;
    private readonly float _width;
    private readonly Sprite _ribbon = Skin.Frame(Skin.Ribbon, 0, Height);
    private readonly Label _label;
    private IEnumerator<Wait>? _showing;

    /// <param name="height">Of its middle, over the table.</param>
    /// <param name="heightAside">The same at the left edge.</param>
    public LocationNameAnimation(string name, float height, float heightAside)
    {
        (_name, _height, _heightAside) = (name, height, heightAside);
        _label = new Line { Text = name, FontSize = Skin.TitleText, Position = new(0, 2.5f), Depth = 1 }.OnPicture();
        _width = _label.Measure(_name) + Margin;
    }

    /// <summary>Who stands in the middle is to be seen: it hangs at the left.</summary>
    public bool IsAside { get; set; }

    /// <summary>In the scene, once it has unrolled.</summary>
    public Rect Bounds => Rect.Around(Object.ScenePosition, new Vector2(_width, Height) * SizeNow);

    private float SizeNow => IsAside || _width > Gap ? SizeAside : 1;

    private Vector2 Place
    {
        get
        {
            if (!IsAside)
                return new(0, _width > Gap ? _height - BelowGap : _height);
            var middle = ((_width * SizeAside) - Devices.Current.Window.CanvasSize.X) / 2;
            var lowered = CutsceneManager.Instance is { CanSkip: true } ? SkipHeight : 0;
            return new(middle + EdgeMargin, _heightAside - lowered);
        }
    }

    public override void Wake()
    {
        // Above all that is in the room.
        Object.Attach(new Panel { Depth = ScreenList.ScreenDepth - 1 });
        Add(_ribbon);
        Add(_label).Alpha = 0;
        (Position, Scale) = (Place, new(SizeNow));
    }

    public override void EachFrame()
    {
        Position = Vector2.DistanceSquared(Position, Place) < 1 ? Place : Vector2.Lerp(Position, Place, Math.Min(1, MoveSpeed * Clock.Current.RealDelta));
        Scale = new(SizeNow);
    }

    // Another screen may hide it for a while; then it goes on where it was, so that the next place can be named too.
    public override void Activated() => Run(_showing ??= Show());

    /// <summary>Whoever chose another language knows where he is.</summary>
    public void OnLanguageChange() => Destroy();

    private IEnumerator<Wait> Show()
    {
        yield return Roll(0, _width);
        _label.AlphaTo(1, TextSeconds);
        yield return Wait.Seconds(DelayManager.Instance.LocationNameDisplayDelay);
        yield return _label.AlphaTo(0, TextSeconds);
        yield return Roll(_width, 0);
        Destroy();
    }

    private Tween Roll(float from, float to) => Scene.Current.Tweens.Start(
        _ribbon, RollSeconds, share => _ribbon.Size = new(from + ((to - from) * share), Height), Ease.CubicOut, realTime: true);
}
