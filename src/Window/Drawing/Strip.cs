using FiveChairs.Stage;

namespace FiveChairs.Window;

/// <summary>A stretch along one side of a sprite, in units from its start, and the texture pixels that fill it.</summary>
internal readonly record struct Strip(float From, float To, float FirstPixel, float LastPixel)
{
    public const int Most = 64;

    /// <summary>Lays a picture along a side of this length.</summary>
    /// <returns>The number of strips.</returns>
    public static int Lay(Span<Strip> strips, SpriteFill fill, in Picture picture, float length) => fill switch
    {
        SpriteFill.Sliced when picture.StartBorder + picture.EndBorder > 0 => Slice(strips, picture, length),
        SpriteFill.Tiled when picture.Length > 0 => Tile(strips, picture, length),
        _ => Stretch(strips, picture, length),
    };

    /// <summary>What lies within two bounds.</summary>
    public Strip Cut(float from, float to)
    {
        var pixels = (LastPixel - FirstPixel) / (To - From);
        var (start, end) = (Math.Max(From, from), Math.Min(To, to));
        return new(start, end, FirstPixel + ((start - From) * pixels), FirstPixel + ((end - From) * pixels));
    }

    public Strip Mirror(float length) => new(length - To, length - From, LastPixel, FirstPixel);

    private static int Stretch(Span<Strip> strips, in Picture p, float length)
    {
        var stretch = p.Length > 0 ? length / p.Length : 1;
        strips[0] = new(p.Offset * stretch, (p.Offset + (p.Pixels / p.Density)) * stretch, p.Start, p.Start + p.Pixels);
        return 1;
    }

    private static int Slice(Span<Strip> strips, in Picture p, float length)
    {
        // A place that is too small for both borders gets smaller borders.
        var scale = Math.Min(1, length / (p.StartBorder + p.EndBorder));
        var (first, last) = (p.StartBorder * scale, length - (p.EndBorder * scale));
        var firstPixel = p.Start + ((p.StartBorder - p.Offset) * p.Density);
        var lastPixel = p.Start + ((p.Length - p.EndBorder - p.Offset) * p.Density);
        var beyond = p.Offset + (p.Pixels / p.Density) - p.Length;
        strips[0] = new(p.Offset * scale, first, p.Start, firstPixel);
        strips[1] = new(first, last, firstPixel, lastPixel);
        strips[2] = new(last, length + (beyond * scale), lastPixel, p.Start + p.Pixels);
        return 3;
    }

    private static int Tile(Span<Strip> strips, in Picture p, float length)
    {
        var count = 0;
        for (var at = -p.Length * (p.Scroll - MathF.Floor(p.Scroll)); at < length && count < Most; at += p.Length)
            strips[count++] = new Strip(at + p.Offset, at + p.Offset + (p.Pixels / p.Density), p.Start, p.Start + p.Pixels).Cut(0, length);
        return count;
    }

    /// <summary>One side of a picture: its place's length, the pixels and how they lie, and the borders that keep their shape.</summary>
    /// <param name="Scroll">How many pictures a pattern is shifted.</param>
    public readonly record struct Picture(
        float Length, float Offset, float Start, float Pixels, float Density, float StartBorder, float EndBorder, float Scroll);
}
