namespace FiveChairs.Stage;

/// <summary>Measures letters. All lengths are for a font size of 1 and grow with the size.</summary>
public interface IFont
{
    float LineHeight { get; }

    /// <summary>How far a character moves the pen, kerning after the previous one (or '\0') included; 0 for one without a picture.</summary>
    float Advance(char character, char previous);

    float IconWidth(string icon);
}
