namespace FiveChairs.Screens;

/// <summary>Turns all labels of something in focus blue, and back to the colours they had.</summary>
public static class LabelHighlighter
{
    public static readonly Colour Highlight = new(27 / 255f, 144 / 255f, 1);

    // Wide enough to close between the letters: they stand on paper then.
    private const float PaperWidth = 3.2f;

    private static LooksBefore Before => Scene.Current.Find<LooksBefore>() ?? Scene.Current.Provide(new LooksBefore());

    public static void SetHighlightState(SceneObject thing, bool highlight)
    {
        var before = Before;
        foreach (var label in thing.AllBelow<Label>())
        {
            if (label.IsStandIn)
                continue;
            if (highlight)
            {
                before.TryAdd(label, (label.Colour, label.Outline, label.OutlineWidth));
                label.Colour = Highlight;
                // Blue can't be read on wood and pictures.
                if (label.Outline is not null)
                    (label.Outline, label.OutlineWidth, label.HasOneColour) = (Skin.Paper, PaperWidth, true); // nor can light pieces on such an outline
            }
            else if (before.Remove(label, out var look))
            {
                (label.Colour, label.Outline, label.OutlineWidth, label.HasOneColour) = (look.Colour, look.Outline, look.Width, false);
            }
        }
    }

    /// <summary>Gives a label other colours. One in focus has them afterwards.</summary>
    public static void Dress(Label label, Colour colour, Colour? outline)
    {
        if (Before.TryGetValue(label, out var look))
            Before[label] = look with { Colour = colour, Outline = outline };
        else
            (label.Colour, label.Outline) = (colour, outline);
    }

    private sealed class LooksBefore : Dictionary<Label, (Colour Colour, Colour? Outline, float Width)>;
}
