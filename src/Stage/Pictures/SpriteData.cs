using System.Numerics;

namespace FiveChairs.Stage;

/// <summary>
/// Where a sprite's pixels lie on its page, and how they lie around the place the sprite takes in the scene.
/// Lengths are canvas units, counted right and down from the place's upper left corner.
/// </summary>
/// <param name="Size">The place the sprite takes. Its shadow and card border, and a figure's lunge, reach beyond.</param>
/// <param name="Offset">Where the pixels begin; mostly negative, since the border lies outside.</param>
/// <param name="Density">Pixels a canvas unit.</param>
/// <param name="Slice">For a picture that stretches: how much at each side of the place keeps its shape.</param>
public sealed record SpriteData(
    string Name, AtlasPage Page, int X, int Y, int Width, int Height, Vector2 Size, Vector2 Offset, float Density, Borders? Slice = null)
{
    /// <summary>Width and height of the drawn pixels.</summary>
    public Vector2 Extent => new(Width / Density, Height / Density);

    /// <summary>Its own pixels, without the rest of the page.</summary>
    public byte[] ReadPixels()
    {
        var pixels = new byte[Width * Height * 4];
        var buffer = new byte[Math.Max(1 << 16, Page.Width * 4)];
        foreach (var (first, count) in Page.ReadRows(buffer))
        {
            for (var y = Math.Max(Y, first); y < Math.Min(Y + Height, first + count); y++)
                buffer.AsSpan((((y - first) * Page.Width) + X) * 4, Width * 4).CopyTo(pixels.AsSpan((y - Y) * Width * 4));
            if (first + count >= Y + Height)
                break;
        }

        return pixels;
    }
}
