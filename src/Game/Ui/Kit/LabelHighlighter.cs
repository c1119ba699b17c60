namespace FiveChairs.Game;

/// <summary>Turns all labels of something in focus blue, and back to the colours they had.</summary>
public static class LabelHighlighter
{
    public static readonly Colour Highlight = new(27 / 255f, 144 / 255f, 1);

    private static ColoursBefore Before => Scene.Current.Find<ColoursBefore>() ?? Scene.Current.Provide(new ColoursBefore());

    public static void SetHighlightState(SceneObject thing, bool highlight, bool includeChildren)
    {
        var before = Before;
        foreach (var label in thing.AllBelow<Label>())
        {
            if (highlight)
            {
                before.TryAdd(label, label.Colour);
                // Blue can't be read on wood and coloured buttons.
                label.Colour = label.Outline is null ? Highlight : Skin.Gold;
            }
            else if (before.Remove(label, out var colour))
            {
                label.Colour = colour;
            }
        }
    }

    private sealed class ColoursBefore : Dictionary<Label, Colour>;
}
