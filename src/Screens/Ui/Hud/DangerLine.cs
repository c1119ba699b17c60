using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>How dangerous a fight ahead is: the bar and the words that stand before any fight. Its place is that of its left end.</summary>
public sealed class DangerLine : Component
{
    private const float Height = 11;
    private const float TextStart = 40;

    private static readonly Vector2 BarSize = new(34, 6);

    private readonly ProgressBar _bar = new(BarSize, Skin.BarBack, "ui-bar-plain") { Name = "Danger", Depth = 1, Position = new(BarSize.X / 2, 0) };
    private readonly Line _outlook = new() { Name = "Outlook", FontSize = Skin.SmallText, Pivot = new(0, 0.5f), Position = new(TextStart, 0), Depth = 1 };

    public DangerLine()
    {
        Add(_bar);
        Add(_outlook);
    }

    public void Show(float danger, float width)
    {
        (_bar.Value, _bar.Foreground.Colour) = (danger, BattleScreen.ColourOf(danger));
        (_outlook.Text, _outlook.Size) = (BattleProspect.WordsFor(danger), new(width - TextStart, Height));
    }
}
