namespace FiveChairs.Screens;

/// <summary>
/// Text on card, set up like a sprite. Given a <see cref="Label.Size"/>, its letters shrink until it fits there; a line of its own
/// unless <see cref="Label.MaxLines"/> says otherwise.
/// </summary>
public sealed class Line : Label
{
    public Line(string key = "", params object?[] arguments)
        : base(key, arguments) =>
        (FontSize, Colour, Fit, MaxLines) = (Skin.BodyText, Skin.Ink, TextFit.Shrink, 1);
}
