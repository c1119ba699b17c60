/*
 * Prepares one card of a figure and marks the cards that lie below it. Lay changes the card's own
 * pixels with Edge, then stamps its silhouette on the canvas as a shadow and, through Line, as an
 * ink line. It doesn't draw the card itself, which has to go on top afterwards to hide the middle
 * of both.
 */
using SkiaSharp;

namespace FiveChairs.Baker.Drawing;

public static partial class Paper
{
    /// <summary>Lights the card's own edges, then puts its shadow and ink line on the cards below.</summary>
    private static void Lay(SKCanvas canvas, SKBitmap card, SKPointI at, Finish finish, float scale)
    {
        if (finish.Rim > 0)
        {
            // Moved right and down, the copy leaves the upper left edge free for the light; moved
            // the other way, the lower right edge for the shade.
            Edge(card, 0.55f * finish.Rim * scale, 0.8f * finish.Rim * scale, Lamp, 0.42f);
            Edge(card, -0.7f * finish.Rim * scale, -1.3f * finish.Rim * scale, Dusk, 0.30f);
        }
        if (finish.Cast > 0)
        {
            using var shadow = Bitmaps.Tint(Shadow, 0.45f * finish.Cast * scale);
            // Falls only where the canvas already holds something, so the shadow doesn't reach
            // past the cards below.
            shadow.BlendMode = SKBlendMode.SrcATop;
            canvas.Put(card, at.X + (0.4f * finish.Cast * scale), at.Y + ((finish.Ink > 0 ? 1 : 0.2f) * finish.Cast * scale), shadow);
        }
        if (finish.Line > 0)
            Line(canvas, card, at, finish.Line * scale);
    }

    /// <summary>Tints the strip of the card that its own copy, moved by (x, y), leaves free.</summary>
    private static void Edge(SKBitmap card, float x, float y, SKColor colour, float alpha)
    {
        using var strip = Bitmaps.New(card.Width, card.Height);
        using (var cut = new SKCanvas(strip))
        using (var tint = Bitmaps.Tint(colour))
        using (var away = new SKPaint { BlendMode = SKBlendMode.DstOut })
        {
            cut.Put(card, 0, 0, tint);
            cut.Put(card, x, y, away);
        }
        using var canvas = new SKCanvas(card);
        using var paint = new SKPaint { BlendMode = SKBlendMode.SrcATop, Color = SKColors.White.WithAlpha((byte)(alpha * 255)) };
        canvas.Put(strip, 0, 0, paint);
    }

    private static void Line(SKCanvas canvas, SKBitmap card, SKPointI at, float width)
    {
        const int Directions = 16;
        using var shape = Bitmaps.New(card.Width, card.Height);
        using (var cut = new SKCanvas(shape))
        using (var ink = Bitmaps.Tint(Ink))
            cut.Put(card, 0, 0, ink);
        using var paint = new SKPaint { BlendMode = SKBlendMode.SrcATop };
        // Copies of the silhouette, 22.5 degrees apart on a circle, together make it wider by the
        // line's width on all sides.
        for (var i = 0; i < Directions; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Directions);
            canvas.Put(shape, at.X + (width * cos), at.Y + (width * sin), paint);
        }
    }
}
