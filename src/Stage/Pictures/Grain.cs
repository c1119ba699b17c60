using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace FiveChairs.Stage;

/// <summary>
/// The paper's grain on a picture: a faint noise, put on when the picture is loaded. Noise can't be packed; without it a file
/// takes a quarter of the room and is read in half the time.
/// </summary>
/// <param name="X">Where the picture lies on its page, like the next three.</param>
/// <param name="FromX">Where its corner lay when it was drawn: a figure that moves keeps its grain in place, or it would flicker.</param>
/// <param name="Density">Pixels a canvas unit.</param>
public readonly record struct Grain(int X, int Y, int Width, int Height, int FromX, int FromY, float Density)
{
    // Pixels that are changed at once.
    private const int Together = 4;

    // Pixels. A row of the tile begins anew at its end, so that any pixel has its next ones beside it.
    private const int TileSize = 256;
    private const int TileRow = TileSize + Together - 1;

    // A light is the share of a colour that is added to it, times 2 to this.
    private const int LightBits = 11;

    // Waves a unit, and how strongly they show: the paper's fibres and its broad clouds.
    private static readonly (float PerUnit, float Amount)[] Waves = [(1.6f, 0.030f), (0.35f, 0.0125f)];
    private static readonly ConcurrentDictionary<float, sbyte[]> Tiles = new();

    public bool Fits(int pageWidth, int pageHeight) =>
        X >= 0 && Y >= 0 && Width >= 0 && Height >= 0 && FromX >= 0 && FromY >= 0 && X <= pageWidth - Width && Y <= pageHeight - Height && Density > 0;

    /// <summary>Puts it on those rows of the page that the span holds.</summary>
    public void Put(Span<byte> rows, int pageWidth, int firstRow)
    {
        var tile = Tiles.GetOrAdd(Density, Tile);
        var pixels = MemoryMarshal.Cast<byte, uint>(rows);
        var end = Math.Min(Y + Height, firstRow + (pixels.Length / pageWidth));
        Span<uint> last = stackalloc uint[Together];
        for (var y = Math.Max(Y, firstRow); y < end; y++)
        {
            var lights = tile.AsSpan((y - Y + FromY) % TileSize * TileRow, TileRow);
            var row = pixels.Slice(((y - firstRow) * pageWidth) + X, Width);
            var x = 0;
            for (; x <= row.Length - Together; x += Together)
                Light(row[x..], lights[((x + FromX) % TileSize)..]);
            row[x..].CopyTo(last);
            Light(last, lights[((x + FromX) % TileSize)..]);
            last[..(row.Length - x)].CopyTo(row[x..]);
        }
    }

    /// <summary>Changes the first pixels, but none that lets something through, as the bare card around a figure does.</summary>
    private static void Light(Span<uint> pixels, ReadOnlySpan<sbyte> lights)
    {
        var before = Vector128.Create<uint>(pixels);
        var (colours, moreColours) = Vector128.Widen(before.AsByte());
        // A pixel's light is for its red, green and blue, and none for its alpha.
        var each = Vector128.Shuffle(
            Vector128.CreateScalar(MemoryMarshal.Read<uint>(MemoryMarshal.AsBytes(lights))).AsSByte(),
            Vector128.Create(0, 0, 0, 4, 1, 1, 1, 4, 2, 2, 2, 4, 3, 3, 3, 4));
        var (light, moreLight) = Vector128.Widen(each);
        var lit = Vector128.NarrowWithSaturation(Lit(colours.AsInt16(), light), Lit(moreColours.AsInt16(), moreLight)).AsUInt32();
        Vector128.ConditionalSelect(Vector128.GreaterThanOrEqual(before, Vector128.Create(0xFF000000)), lit, before).CopyTo(pixels);
    }

    private static Vector128<ushort> Lit(Vector128<short> colours, Vector128<short> lights) =>
        (colours + (((colours * lights) + Vector128.Create((short)(1 << (LightBits - 1)))) >> LightBits)).AsUInt16();

    /// <summary>Smooth noise that repeats without a seam.</summary>
    private static sbyte[] Tile(float density)
    {
        var lights = new float[TileSize * TileRow];
        foreach (var (perUnit, amount) in Waves)
        {
            var cells = Math.Max(2, (int)(TileSize * perUnit / density));
            var seen = amount * (1 << LightBits) * Math.Min(1, density / perUnit); // waves within a pixel blur each other
            var corners = new float[cells + 1];
            for (var y = 0; y < TileSize; y++)
            {
                var (top, down) = Place(y, cells);
                for (var i = 0; i < cells; i++)
                    corners[i] = seen * Between(Noise(i, top), Noise(i, (top + 1) % cells), down);
                corners[cells] = corners[0];
                for (var x = 0; x < TileRow; x++)
                {
                    var (left, across) = Place(x % TileSize, cells);
                    lights[(y * TileRow) + x] += Between(corners[left], corners[left + 1], across);
                }
            }
        }

        return Array.ConvertAll(lights, static light => (sbyte)MathF.Round(light));
    }

    /// <summary>The cell of the noise that a pixel lies in, and how near it is to the next.</summary>
    private static (int Cell, float Share) Place(int pixel, int cells)
    {
        var place = pixel * cells / (float)TileSize;
        var share = place - (int)place;
        return ((int)place, share * share * (3 - (2 * share)));
    }

    // The system's own is compiled only when first called, which would halt the game.
    private static float Between(float a, float b, float share) => a + ((b - a) * share);

    /// <summary>From -1 to 1, always the same for the same place, so that a picture never changes by itself.</summary>
    private static float Noise(int x, int y)
    {
        var hash = ((uint)x * 374761393u) + ((uint)y * 668265263u);
        hash = (hash ^ (hash >> 13)) * 1274126177u;
        return (((hash ^ (hash >> 16)) & 0xffff) / 32768f) - 1;
    }
}
