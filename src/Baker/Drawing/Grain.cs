using System.Collections.Concurrent;
using SkiaSharp;

namespace FiveChairs.Baker.Drawing;

/// <summary>The paper's grain, a faint noise, and the evening light that turns plum towards the feet.</summary>
internal static class Grain
{
    private const int TileSize = 1024;

    // Waves a unit, and how strongly they show: the paper's fibres and its broad clouds.
    private static readonly (float PerUnit, float Amount)[] Waves = [(1.6f, 0.030f), (0.35f, 0.0125f)];
    private static readonly ConcurrentDictionary<float, float[]> Tiles = new();

    public static void Put(SKBitmap bitmap, float density, float dusk)
    {
        var tile = Tiles.GetOrAdd(density, Tile);
        var pixels = bitmap.GetPixelSpan();
        for (var y = 0; y < bitmap.Height; y++)
        {
            var dark = dusk * Math.Clamp((((float)y / bitmap.Height) - 0.35f) / 0.65f, 0, 1);
            for (var x = 0; x < bitmap.Width; x++)
            {
                var pixel = pixels.Slice(((y * bitmap.Width) + x) * 4, 4);
                if (pixel[3] == 0)
                    continue;
                var light = 1 + tile[(y % TileSize * TileSize) + (x % TileSize)];
                pixel[0] = (byte)Math.Clamp(pixel[0] * light * (1 - (dark * 0.75f)), 0, pixel[3]);
                pixel[1] = (byte)Math.Clamp(pixel[1] * light * (1 - dark), 0, pixel[3]);
                pixel[2] = (byte)Math.Clamp(pixel[2] * light * (1 - (dark * 0.45f)), 0, pixel[3]);
            }
        }
    }

    /// <summary>Smooth noise that repeats without a seam.</summary>
    private static float[] Tile(float density)
    {
        var tile = new float[TileSize * TileSize];
        foreach (var (perUnit, amount) in Waves)
        {
            var cells = Math.Max(2, (int)(TileSize * perUnit / density));
            for (var i = 0; i < tile.Length; i++)
            {
                float x = i % TileSize * cells / (float)TileSize, y = i / TileSize * cells / (float)TileSize;
                int left = (int)x, top = (int)y, right = (left + 1) % cells, bottom = (top + 1) % cells;
                float across = Smooth(x - left), down = Smooth(y - top);
                tile[i] += amount * float.Lerp(
                    float.Lerp(Noise(left, top), Noise(right, top), across),
                    float.Lerp(Noise(left, bottom), Noise(right, bottom), across),
                    down);
            }
        }
        return tile;
    }

    private static float Smooth(float t) => t * t * (3 - (2 * t));

    /// <summary>From -1 to 1, always the same for the same place, so that a picture never changes by itself.</summary>
    private static float Noise(int x, int y)
    {
        var hash = ((uint)x * 374761393u) + ((uint)y * 668265263u);
        hash = (hash ^ (hash >> 13)) * 1274126177u;
        return (((hash ^ (hash >> 16)) & 0xffff) / 32768f) - 1;
    }
}
