/*
 * Draws the pictures whose names match the given patterns, trims them and lays them out in rows on
 * one PNG. Draw places them by their sizes alone and only then makes the page, since its height
 * depends on the last row. Trim hands it bitmaps of their own, cut to what is visible.
 */
using System.IO.Enumeration;
using FiveChairs.Baker.Atlases;
using FiveChairs.Baker.Drawing;
using SkiaSharp;

namespace FiveChairs.Baker;

/// <summary>Shows pictures side by side, so that those who draw can judge them.</summary>
public static class ContactSheet
{
    private const int Width = 1280;
    private const int Gap = 6;
    private const float WindowDensity = 2.1f;

    private static readonly SKColor Table = new(0x4a, 0x3b, 0x5c);

    public static void Draw(string art, string target, string[] words)
    {
        var density = words is [var first, ..] && first.StartsWith("scale=", StringComparison.Ordinal) ? first["scale=".Length..].Numbers()[0] : WindowDensity;
        var folder = new ArtFolder(art);
        var pictures = folder.Pictures().Where(p => words.Any(w => FileSystemName.MatchesSimpleExpression(w, p.Name))).ToList();
        foreach (var problem in folder.Problems)
            Console.Error.WriteLine(problem);
        var drawn = pictures.AsParallel().AsOrdered().Select(p => Trim(p with { Density = density })).ToList();
        if (drawn.Count == 0)
            throw new InvalidDataException("no sprite has such a name");

        var places = new List<SKPointI>();
        int x = Gap, y = Gap, row = 0;
        foreach (var size in drawn.Select(b => b.Info.Size))
        {
            // A picture wider than the page still gets the start of a row, without an empty row
            // before it; the page is widened for it below.
            if (x + size.Width > Width && x > Gap)
                (x, y, row) = (Gap, y + row + Gap, 0);
            places.Add(new(x, y));
            (x, row) = (x + size.Width + Gap, Math.Max(row, size.Height));
        }
        using var page = new SKBitmap(Math.Max(Width, drawn.Max(b => b.Width) + (2 * Gap)), y + row + Gap);
        using var canvas = new SKCanvas(page);
        canvas.Clear(Table);
        foreach (var (bitmap, at) in drawn.Zip(places))
            canvas.Put(bitmap, at.X, at.Y);
        File.WriteAllBytes(target, page.Encode(SKEncodedImageFormat.Png, 100).ToArray());
    }

    private static SKBitmap Trim(Picture picture)
    {
        using var whole = picture.Draw();
        var part = new SKBitmap();
        // The subset shares its pixels with whole, which is disposed on return, so it is copied; a
        // picture with nothing visible has no subset and keeps its full size.
        return whole.ExtractSubset(part, whole.Bounds(alpha: 3)) ? part.Copy() : whole.Copy();
    }
}
