using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Shows for a moment who made the game: five chairs, as the pips of a die. The menu is ready behind it, and any key leads there.</summary>
public sealed class SplashScreen : GameScreen
{
    private const float AppearSeconds = 0.15f;
    private const float WaitSeconds = 0.2f;
    private const float FadeOutSeconds = 0.15f;
    private const float FaceSize = 104;
    private const float PipDistance = 29;
    private const float Tilt = 7;

    private static readonly Colour Night = Colour.Hex("1D1528");
    private static readonly Vector2 PipSize = new(24, 28);
    private static readonly Vector2[] Pips = [new(-1, 1), new(1, 1), default, new(-1, -1), new(1, -1)];

    private readonly Sprite _logo = Skin.Frame("ui-row", FaceSize, FaceSize);

    /// <summary>Once, at the start.</summary>
    public static void Show() =>
        ScreenHelper.Instance.Object.Add(new SceneObject("Panel-Splash", new Panel { Depth = ScreenList.ToolTipDepth + 1 }, new SplashScreen()));

    public override void Wake()
    {
        Add(new Sprite(Sprite.Plain, new Vector2(4000)) { Colour = Night, Depth = -100 });
        Add(new Shade(isDark: false));
        Add(_logo);
        (_logo.Object.Rotation, _logo.Object.Scale) = (Tilt, new(0.8f));
        foreach (var pip in Pips)
            _logo.Add(new Sprite("chair", PipSize) { Position = pip * PipDistance, Depth = 1 });
        Run(OneBrand());
    }

    public override void EachFrame()
    {
        if (Devices.Current.AnythingPressed)
            Skip();
    }

    /// <summary>Whoever presses something wants to play.</summary>
    public void Skip() => Destroy();

    /// <summary>Its keys only end it.</summary>
    public override void OnKeyPress(string evt, bool pressed)
    {
    }

    private IEnumerator<Wait> OneBrand()
    {
        yield return Wait.For(_logo.Object.ScaleTo(Vector2.One, AppearSeconds, Ease.BackOut, realTime: true));
        yield return Wait.RealSeconds(WaitSeconds);
        ScreenHelper.Instance.GetScreen<MainMenu>()?.Rise();
        yield return Wait.For(Get<Panel>().AlphaTo(0, FadeOutSeconds));
        Destroy();
    }

    [Setup("splash")]
    private static void ShowLogo() => Show();
}
