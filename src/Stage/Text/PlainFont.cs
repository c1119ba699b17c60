namespace FiveChairs.Stage;

/// <summary>A font for games without a window: every letter half as wide as high, East Asian ones and icons square.</summary>
public sealed class PlainFont : IFont
{
    private const char FirstSquare = '\u2E80';

    public float LineHeight => 1.25f;

    public float Advance(char character, char previous) => character switch { < ' ' => 0, < FirstSquare => 0.5f, _ => 1 };

    public float IconWidth(string icon) => 1;
}
