using System.Runtime.InteropServices;
using SkiaSharp;

namespace FiveChairs.Baker.Drawing;

internal static class Bitmaps
{
    public static SKBitmap New(int width, int height)
    {
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);
        return bitmap;
    }

    public static void Put(this SKCanvas canvas, SKBitmap bitmap, float x, float y, SKPaint? paint = null)
    {
        // DrawBitmap would copy all pixels first, each time.
        using var pixels = bitmap.PeekPixels();
        using var image = SKImage.FromPixels(pixels);
        canvas.DrawImage(image, x, y, SKSamplingOptions.Default, paint);
    }

    /// <summary>Paints whatever is drawn in one colour, blurred by so many pixels.</summary>
    public static SKPaint Tint(SKColor colour, float blur = 0) => new()
    {
        ColorFilter = SKColorFilter.CreateBlendMode(colour, SKBlendMode.SrcIn),
        ImageFilter = blur > 0 ? SKImageFilter.CreateBlur(blur, blur) : null,
    };

    /// <summary>
    /// Makes odd colours even. Nobody sees one step of 255 below the paper's grain, but soft shades then take a fifth less room.
    /// </summary>
    public static void Coarsen(this SKBitmap bitmap)
    {
        foreach (ref var pixel in MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan()))
            pixel &= 0xFFFEFEFE; // alpha is the highest byte
    }

    /// <summary>Keeps the grain away from what is drawn so far: it lies only on what lets nothing through.</summary>
    public static void KeepBare(this SKBitmap bitmap)
    {
        var pixels = bitmap.GetPixelSpan();
        for (var i = 3; i < pixels.Length; i += 4)
            pixels[i] = Math.Min(pixels[i], (byte)(byte.MaxValue - 1));
    }

    /// <summary>The smallest rectangle that holds every pixel more opaque than the given alpha.</summary>
    public static SKRectI Bounds(this SKBitmap bitmap, byte alpha = 0)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        var least = ((uint)alpha << 24) | 0xFFFFFF; // alpha is the highest byte
        int left = bitmap.Width, top = -1, right = 0, bottom = 0;
        for (var y = 0; y < bitmap.Height; y++)
        {
            var row = pixels.Slice(y * bitmap.Width, bitmap.Width);
            var first = row.IndexOfAnyExceptInRange(0u, least);
            if (first < 0)
                continue;
            if (top < 0)
                top = y;
            bottom = y + 1;
            left = Math.Min(left, first);
            right = Math.Max(right, row.LastIndexOfAnyExceptInRange(0u, least) + 1);
        }
        return top < 0 ? SKRectI.Empty : new(left, top, right, bottom);
    }
}
