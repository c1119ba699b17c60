/*
 * Mixes and parses colours as plain floats; nothing is clamped, so a factor or share outside 0 to
 * 1 can push channels out of range.
 */
using System.Globalization;

namespace FiveChairs.Stage;

/// <summary>Red, green, blue and opacity, each from 0 to 1.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1);
    public static readonly Colour Black = new(0, 0, 0);
    /// <summary>
    /// White rather than black beneath, so a blend to White changes only the opacity.
    /// </summary>
    public static readonly Colour Clear = new(1, 1, 1, 0);

    /// <summary>From six or eight hex digits.</summary>
    public static Colour Hex(string digits)
    {
        var value = uint.Parse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        // Six digits carry no opacity, so they move up a byte and become opaque: FF8000 turns into
        // FF8000FF.
        if (digits.Length == 6)
            value = (value << 8) | 0xFF;
        return new((value >> 24) / 255f, ((value >> 16) & 255) / 255f, ((value >> 8) & 255) / 255f, (value & 255) / 255f);
    }

    /// <summary>
    /// Opacities multiply too: 0.5 on 0.5 leaves 0.25.
    /// </summary>
    public static Colour operator *(Colour a, Colour b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Colour Lerp(Colour a, Colour b, float share) =>
        new(a.R + ((b.R - a.R) * share), a.G + ((b.G - a.G) * share), a.B + ((b.B - a.B) * share), a.A + ((b.A - a.A) * share));

    public Colour WithAlpha(float alpha) => this with { A = alpha };
}
