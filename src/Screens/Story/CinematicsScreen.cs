using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Two black bars that slide in at the upper and lower edge: from now on there is only something to watch.</summary>
public sealed class CinematicsScreen : Component
{
    public static ScreenRow Row => new(PanelName, ScreenList.ScreenDepth + 2, static () => [new CinematicsScreen()]) { ShowsItself = true };

    public const string PanelName = "Panel-Cinematics";

    private const float BarHeight = 30;
    private const float SlideSeconds = 1.2f;

    private readonly Sprite _blackTop = Bar("Top");
    private readonly Sprite _blackBottom = Bar("Bottom");

    /// <summary>Each time they are shown, the bars come in anew.</summary>
    public static void Show(bool isShown) => TableLayers.Find(PanelName)?.Active = isShown;

    public override void Wake()
    {
        Object.Add(new SceneObject("Upper edge", new EdgeAnchor(new(0, 1), default))).Add(_blackTop);
        Object.Add(new SceneObject("Lower edge", new EdgeAnchor(new(0, -1), default))).Add(_blackBottom);
    }

    public override void Activated()
    {
        Slide(_blackTop, BarHeight / 2);
        Slide(_blackBottom, -BarHeight / 2);
    }

    private static void Slide(Sprite bar, float outside)
    {
        bar.Object.StopTweens();
        bar.Position = new(0, outside);
        bar.Object.MoveTo(new(0, -outside), SlideSeconds, Ease.SineInOut);
    }

    private static Sprite Bar(string name) => new(Sprite.Plain, new Vector2(Units.Width * 4, BarHeight)) { Name = name, Colour = Colour.Black };
}
