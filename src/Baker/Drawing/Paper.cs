/*
 * Turns the elements of an SVG figure into card shapes stacked on one bitmap. Draw calls DrawFully
 * for the bitmap and adds grain last, at the final size. DrawFully has DrawParts render the
 * top-level elements one after another; a figure without ink is then finished, while one with ink
 * is cropped, cut out at double size and shrunk by half. Sizes are kept as multiples of that
 * factor, so the halving leaves no remainder.
 */
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace FiveChairs.Baker.Drawing;

/// <summary>Cuts a picture out of card: flat shapes in, a lit and outlined paper figure out.</summary>
public static partial class Paper
{
    private const float MarginForMoves = 36;
    private const float MarginForBorder = 7;

    private static readonly SKColor Ink = new(0x2b, 0x20, 0x38);
    private static readonly SKColor Card = new(0xf6, 0xe6, 0xc6);
    private static readonly SKColor CardSide = new(0xb9, 0x8d, 0x64);
    private static readonly SKColor Shadow = new(0x24, 0x12, 0x38, 120);
    private static readonly SKColor Lamp = new(0xff, 0xf4, 0xd0);
    private static readonly SKColor Dusk = new(0x3a, 0x1c, 0x4a);

    /// <summary>Free units around the view box, for the border and the moves.</summary>
    public static float MarginOf(XElement svg) =>
        Finish.Of(svg).Ink == 0 ? 0 : svg.Attribute("moves") is null ? MarginForBorder : MarginForMoves;

    /// <summary>Whether the picture needs <see cref="Grain"/> when it is loaded.</summary>
    public static bool HasGrain(XElement figure, Layer layer) => Finish.Of(figure).Grain && layer != Layer.Edge;

    /// <summary>Draws a figure that <see cref="Frame.Of"/> has prepared, with its margin, at so many pixels a unit.</summary>
    public static SKBitmap Draw(XElement figure, float density, Layer layer = Layer.Whole)
    {
        var drawn = DrawFully(figure, density, layer);
        if (HasGrain(figure, layer))
            drawn.Coarsen();
        return drawn;
    }

    /// <summary>
    /// The result measures the view box plus margin, times density, rounded up, whichever way the
    /// method returns. The caller owns the bitmap and has to dispose of it.
    /// </summary>
    private static SKBitmap DrawFully(XElement figure, float density, Layer layer)
    {
        var finish = Finish.Of(figure);
        var box = figure.ViewBox();
        var margin = MarginOf(figure);
        box.Inflate(margin, margin);
        var fine = finish.Ink > 0 ? 2 : 1; // outlines are cut at double size
        var scale = density * fine;
        // Rounding comes before doubling, so the size divides evenly by fine. A box 100.2 units
        // wide at density 1 gives 101 * 2 = 202 pixels; rounding 200.4 instead would give 201,
        // which has no exact half.
        var size = new SKSizeI((int)MathF.Ceiling(box.Width * density) * fine, (int)MathF.Ceiling(box.Height * density) * fine);

        var drawn = DrawParts(figure, size, box.Location, finish, scale);
        // The margin is part of the bitmap, so a shape may go past the view box itself and only
        // fails on reaching the outermost pixels.
        if (finish.Ink > 0 && TouchesSide(drawn))
            throw new InvalidDataException("the figure leaves its view box");
        if (finish is { Grain: true, Border: > 0 })
            Evening.Put(drawn);
        // Without ink, fine is 1 and the margin 0, so this bitmap already has its final size. It
        // goes to the caller, which is why the using block starts only after this return.
        if (finish.Ink == 0)
            return drawn;

        using (drawn)
        {
            // The border keeps room around the figure for the outline, and passing fine as the
            // step makes the divisions below exact.
            var area = Around(drawn, (int)MathF.Ceiling(MarginForBorder * density) * fine, fine);
            var done = Bitmaps.New(size.Width / fine, size.Height / fine);
            if (area.IsEmpty)
                return done; // a state that shows nothing
            using var figureOnly = Crop(drawn, area);
            using var cut = CutOut(figureOnly, finish, scale, layer);
            using var small = cut.Resize(new SKSizeI(area.Width / fine, area.Height / fine), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            using var canvas = new SKCanvas(done);
            canvas.Put(small, area.Left / fine, area.Top / fine);
            return done;
        }
    }

    /// <summary>The area that is drawn on, with its border: to work on the rest would only take time.</summary>
    private static SKRectI Around(SKBitmap drawn, int border, int step)
    {
        // Edges are rounded outwards to multiples of step. With border 14 and step 2, a left edge
        // of 31 becomes 17 and then 16, and a right edge of 100 becomes 114. An empty area comes
        // back without a border, so callers can still test IsEmpty.
        var bounds = drawn.Bounds();
        return bounds.IsEmpty ? bounds : new(
            Math.Max(0, bounds.Left - border) / step * step,
            Math.Max(0, bounds.Top - border) / step * step,
            Math.Min(drawn.Width, (bounds.Right + border + step - 1) / step * step),
            Math.Min(drawn.Height, (bounds.Bottom + border + step - 1) / step * step));
    }

    private static SKBitmap Crop(SKBitmap drawn, SKRectI area)
    {
        var part = Bitmaps.New(area.Width, area.Height);
        using var canvas = new SKCanvas(part);
        canvas.Put(drawn, -area.Left, -area.Top);
        return part;
    }

    /// <summary>
    /// Elements are drawn in document order, so later ones cover earlier ones.
    /// </summary>
    private static SKBitmap DrawParts(XElement figure, SKSizeI size, SKPoint corner, Finish finish, float scale)
    {
        var space = figure.Name.Namespace;
        var shared = figure.Elements(space + "defs").ToList();
        var drawn = Bitmaps.New(size.Width, size.Height);
        using var canvas = new SKCanvas(drawn);
        using var sheet = Bitmaps.New(size.Width, size.Height);
        using var onSheet = new SKCanvas(sheet);
        foreach (var part in figure.Elements().Except(shared))
        {
            // A page holds one element and all defs, so that references to them still resolve.
            // XElement copies nodes that already have a parent, which leaves the figure unchanged.
            // The viewBox is worked out from the rounded pixel size to keep one unit at exactly
            // scale pixels.
            var page = new XElement(
                space + "svg",
                new XAttribute("width", size.Width),
                new XAttribute("height", size.Height),
                new XAttribute("viewBox", FormattableString.Invariant($"{corner.X} {corner.Y} {size.Width / scale} {size.Height / scale}")),
                shared,
                part);
            using var svg = new SKSvg();
            // The sheet is used again for the next element, which would otherwise include the last
            // one.
            onSheet.Clear();
            onSheet.DrawPicture(svg.FromSvg(page.ToString()));
            var area = Around(sheet, (int)(3 * finish.Cast * scale) + 2, 1);
            if (area.IsEmpty)
                continue;
            using var card = Crop(sheet, area);
            // Lay comes before the card is put down, so that the card covers what it draws.
            if ((string?)part.Attribute("finish") != "flat")
                Lay(canvas, card, area.Location, finish, scale);
            canvas.Put(card, area.Left, area.Top);
        }
        return drawn;
    }

    private static bool TouchesSide(SKBitmap figure)
    {
        var bounds = figure.Bounds(alpha: 120);
        return !bounds.IsEmpty && (bounds.Left == 0 || bounds.Top == 0 || bounds.Right == figure.Width || bounds.Bottom == figure.Height);
    }
}
