namespace FiveChairs.Game;

/// <summary>Gives a figure's pictures a colour for a while. What somebody else coloured meanwhile is left alone.</summary>
public sealed class Tint(Character figure, Colour colour)
{
    private readonly Sprite[] _parts = [.. FigureParts.Of(figure)];
    private bool _isOn;

    public void Set(bool isOn)
    {
        if (isOn == _isOn)
            return;
        _isOn = isOn;
        foreach (var part in _parts)
        {
            // A figure at rest has its own colours; only its opacity is somebody else's.
            if (isOn)
                part.Colour = colour.WithAlpha(part.Alpha);
            else if (part.Colour == colour.WithAlpha(part.Alpha))
                part.Colour = Colour.White.WithAlpha(part.Alpha);
        }
    }
}
