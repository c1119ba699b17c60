/*
 * Builds the finished cut-out from a drawn figure: pale card, ink line, then the figure. CutOut
 * measures how far each pixel is from the figure; from that Mask makes the ink and, by way of a
 * second distance map, the card, to which PutCard adds shadow and thickness. Layer.Edge leaves out
 * the figure; Layer.Fill leaves out the card and takes a shadow and the line between parts
 * instead.
 */
using SkiaSharp;

namespace FiveChairs.Baker.Drawing;

public static partial class Paper
{
    // The card is grown by so many units too far and shrunk again, so that narrow gaps fill up.
    private const float GapFill = 3;

    /// <summary>The ink line around the figure and the die-cut card behind it.</summary>
    private static SKBitmap CutOut(SKBitmap figure, Finish finish, float scale, Layer layer)
    {
        int width = figure.Width, height = figure.Height;
        var away = Distance.To(Opaque(figure), width, height);
        var result = Bitmaps.New(width, height);
        using var canvas = new SKCanvas(result);
        if (finish.Border > 0 && layer != Layer.Fill)
        {
            var outside = new bool[away.Length];
            for (var i = 0; i < away.Length; i++)
                outside[i] = away[i] > (finish.Ink + finish.Border + GapFill) * scale;
            // For "standee" the shape grows to 0.9 + 2 + 3 = 5.9 units around the figure and
            // shrinks by 3, to 2.9. A gap narrower than about 11.8 units has no pixel outside and
            // stays filled.
            var inside = Distance.To(outside, width, height);
            using var card = Mask(inside, 1, -GapFill * scale, width, height, Card);
            using var side = Mask(inside, 1, -GapFill * scale, width, height, CardSide);
            PutCard(canvas, card, side, finish, scale);
            // Must come before ink and figure are put: it caps the alpha of all that is on the
            // bitmap, which so far is only the card.
            if (finish.Grain)
                result.KeepBare();
        }
        if (layer == Layer.Fill)
        {
            // Keeps the default blend mode: the bitmap is still empty here, and SrcATop would draw
            // nothing.
            using var shadow = Bitmaps.Tint(Shadow, 0.45f * finish.Cast * scale);
            canvas.Put(figure, 0.4f * finish.Cast * scale, finish.Cast * scale, shadow);
        }
        var line = (layer == Layer.Fill ? finish.Line : finish.Ink) * scale;
        using var ink = Mask(away, -1, line, width, height, Ink);
        canvas.Put(ink, 0, 0);
        if (layer != Layer.Edge)
            canvas.Put(figure, 0, 0);
        return result;
    }

    private static void PutCard(SKCanvas canvas, SKBitmap card, SKBitmap side, Finish finish, float scale)
    {
        using var shadow = Bitmaps.Tint(new SKColor(0x1d, 0x10, 0x30, 110), 0.6f * scale);
        canvas.Put(card, 0.5f * scale, (finish.Thick + 0.8f) * scale, shadow);
        // Copies of the side, 0.25 units apart, merge into a solid edge: a Thick of 1 gives four,
        // at 1, 0.75, 0.5 and 0.25.
        for (var depth = finish.Thick; depth > 0; depth -= 0.25f)
            canvas.Put(side, 0.35f * depth * scale, depth * scale);
        canvas.Put(card, 0, 0);
    }

    private static bool[] Opaque(SKBitmap figure)
    {
        var pixels = figure.GetPixelSpan();
        var opaque = new bool[figure.Width * figure.Height];
        for (var i = 0; i < opaque.Length; i++)
            opaque[i] = pixels[(i * 4) + 3] > 120;
        return opaque;
    }

    /// <summary>The shape where sign * distance + add is above zero; the pixels on its border are half covered.</summary>
    private static SKBitmap Mask(float[] distance, float sign, float add, int width, int height, SKColor colour)
    {
        var mask = Bitmaps.New(width, height);
        var pixels = mask.GetPixelSpan();
        for (var i = 0; i < distance.Length; i++)
        {
            // For an ink line of 2 pixels, distance 1 gives full cover, 2 gives half and 3 none.
            var cover = Math.Clamp((sign * distance[i]) + add + 0.5f, 0, 1);
            if (cover == 0)
                continue;
            // The colours are scaled by cover too, since the bitmap is premultiplied.
            pixels[i * 4] = (byte)(colour.Red * cover);
            pixels[(i * 4) + 1] = (byte)(colour.Green * cover);
            pixels[(i * 4) + 2] = (byte)(colour.Blue * cover);
            pixels[(i * 4) + 3] = (byte)(255 * cover);
        }
        return mask;
    }
}
