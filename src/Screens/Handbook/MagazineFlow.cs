namespace FiveChairs.Screens;

/// <summary>A column of printed text, set in the largest letters in which all of it fits.</summary>
public sealed class MagazineFlow(SceneObject page, float left, float width)
{
    private const float PaperMargin = 4;

    // Room that is left over opens the lines up, but doesn't tear them apart.
    private const float MostAir = 7;

    private readonly List<Entry> _entries = [];

    public void AddHeading(string text, float size)
    {
        var label = page.Add(new Line { Text = text, FontSize = size, Pivot = new(0, 1), Size = new(width, size * 1.3f), Depth = 3 });
        _entries.Add(new(label, 0, 0, null, null, IsHeading: true));
    }

    /// <param name="gap">To the line above.</param>
    /// <param name="mark">Stands in the room that the indent leaves.</param>
    /// <param name="paper">The text stands on this.</param>
    public void Add(string text, Colour colour, float gap, float indent = 0, Sprite? mark = null, string paper = "")
    {
        var room = width - indent - (paper.Length > 0 ? indent : 0);
        var label = page.Add(new Line { Text = text, MaxLines = 0, Colour = colour, Pivot = new(0, 1), Size = new(room, 0), Depth = 3 });
        if (mark is not null)
            page.Add(mark).Depth = 2;
        _entries.Add(new(label, gap, indent, mark, paper.Length > 0 ? page.Add(Skin.Frame(paper, width, 0)) : null, IsHeading: false));
    }

    public void Lay(float top, float bottom, IReadOnlyList<float> letterSizes)
    {
        var end = top;
        foreach (var size in letterSizes)
        {
            end = Lay(top, size, 0);
            if (end >= bottom)
                break;
        }

        if (end > bottom && _entries.Count > 2)
            Lay(top, 0, Math.Min(MostAir, (end - bottom) / (_entries.Count - 1)));
    }

    /// <param name="size">0 keeps the letters as they are.</param>
    private float Lay(float top, float size, float air)
    {
        var y = top;
        foreach (var entry in _entries)
        {
            if (size > 0 && !entry.IsHeading)
                entry.Label.FontSize = size;
            y -= entry.Gap + (entry.Gap > 2 ? air : 0);
            var height = entry.Label.Size.Y;
            entry.Label.Position = new(left + entry.Indent, y);
            entry.Mark?.Position = new(left + (entry.Mark.Size.X / 2), y - (Math.Min(height, entry.Label.FontSize * 1.2f) / 2));
            if (entry.Paper is { } paper)
            {
                paper.Size = new(width, height + (2 * PaperMargin));
                (paper.Position, paper.Depth) = (new(left + (width / 2), y - (height / 2)), 1);
                y -= PaperMargin;
            }

            y -= height;
        }

        return y;
    }

    private sealed record Entry(Label Label, float Gap, float Indent, Sprite? Mark, Sprite? Paper, bool IsHeading);
}
