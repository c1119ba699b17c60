namespace FiveChairs.Screens;

/// <summary>Gives a figure's pictures a colour for a while. What somebody else coloured meanwhile is left alone.</summary>
public sealed class Tint(Character figure, Colour colour)
{
    private readonly Sprite[] _parts = [.. FigureParts.Of(figure)];
    private Colour _shown = Colour.White;

    /// <param name="strength">From none, 0, to the whole colour, 1.</param>
    public void Set(float strength)
    {
        var next = Colour.Lerp(Colour.White, colour, strength);
        if (next == _shown)
            return;
        foreach (var part in _parts)
        {
            // After a blink it has its own colours again; its opacity is always somebody else's.
            if (part.Colour == _shown.WithAlpha(part.Alpha) || part.Colour == Colour.White.WithAlpha(part.Alpha))
                part.Colour = next.WithAlpha(part.Alpha);
        }

        _shown = next;
    }
}
