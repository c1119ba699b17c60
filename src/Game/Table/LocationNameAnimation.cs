namespace FiveChairs.Game;

/// <summary>The banner that names a place on arrival: it unrolls, can be read, rolls up again and is gone.</summary>
public sealed class LocationNameAnimation : Component
{
    private const float RollSeconds = 0.25f;
    private const float TextSeconds = 0.1f; // only on the open ribbon, which would be too short for it
    private const float Margin = 70;
    private const float Height = 28;

    private readonly string _name;
    private readonly Sprite _ribbon = Skin.Frame(Skin.Ribbon, 0, Height);
    private readonly Label _label;
    private IEnumerator<Wait>? _showing;

    public LocationNameAnimation(string name)
    {
        _name = name;
        _label = Label.Of(name).OnPicture();
        _label.FontSize = Skin.TitleText;
    }

    public override void Wake()
    {
        // Above the squares that cover the room meanwhile.
        Object.Attach(new Panel { Depth = ScreenList.ScreenDepth - 1 });
        Add(_ribbon);
        Add(_label).Position = new(0, 2.5f);
        _label.Depth = 1;
        _label.Alpha = 0;
    }

    // Another screen may hide it for a while; then it goes on where it was, so that the next place can be named too.
    public override void Activated() => Run(_showing ??= Show());

    private IEnumerator<Wait> Show()
    {
        var width = _label.Measure(_name) + Margin;
        yield return Roll(0, width);
        _label.AlphaTo(1, TextSeconds);
        yield return Wait.Seconds(DelayManager.Instance.LocationNameDisplayDelay);
        yield return _label.AlphaTo(0, TextSeconds);
        yield return Roll(width, 0);
        Destroy();
    }

    private Tween Roll(float from, float to) => Scene.Current.Tweens.Start(
        _ribbon, RollSeconds, share => _ribbon.Size = new(from + ((to - from) * share), Height), Ease.CubicOut, realTime: true);
}
