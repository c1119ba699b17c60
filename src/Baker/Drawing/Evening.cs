/*
 * Darkens a bitmap in place from 35% of its height down to its last row, green most and blue
 * least, so that what is low turns plum.
 */
using SkiaSharp;

namespace FiveChairs.Baker.Drawing;

/// <summary>The evening light that turns plum towards a figure's feet.</summary>
internal static class Evening
{
    private const float Most = 0.22f;
    private const float Begins = 0.35f;

    public static void Put(SKBitmap bitmap)
    {
        var pixels = bitmap.GetPixelSpan();
        for (var y = 0; y < bitmap.Height; y++)
        {
            // Zero down to 35% of the height, then rising: at half height 0.22 * 0.15 / 0.65,
            // about 0.05.
            var dark = Most * Math.Clamp((((float)y / bitmap.Height) - Begins) / (1 - Begins), 0, 1);
            var row = pixels.Slice(y * bitmap.RowBytes, bitmap.Width * 4);
            for (var i = 0; i < row.Length; i += 4)
            {
                row[i] = (byte)(row[i] * (1 - (dark * 0.75f)));
                row[i + 1] = (byte)(row[i + 1] * (1 - dark));
                row[i + 2] = (byte)(row[i + 2] * (1 - (dark * 0.45f)));
            }
        }
    }
}
