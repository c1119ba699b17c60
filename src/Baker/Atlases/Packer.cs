using SkiaSharp;

namespace FiveChairs.Baker.Atlases;

/// <summary>Lays rectangles in rows onto pages, the highest first.</summary>
public static class Packer
{
    public const int PageSize = 2048;

    // Free pixels between neighbours, or they would bleed into each other when drawn smaller.
    private const int Gap = 2;

    public sealed record Sheet(SKSizeI Size, List<(int Index, SKPointI At)> Places);

    /// <summary>Tries several widths and keeps the one that needs the smallest pages.</summary>
    public static List<Sheet> Pack(IReadOnlyList<SKSizeI> sizes)
    {
        var order = Enumerable.Range(0, sizes.Count).OrderByDescending(i => sizes[i].Height).ThenByDescending(i => sizes[i].Width).ToArray();
        var widest = sizes.Max(s => s.Width);
        return Enumerable.Range(1, 32)
            .Select(part => PageSize * part / 32)
            .Where(width => width >= widest)
            .Select(width => Rows(sizes, order, width))
            .MinBy(sheets => (sheets.Count, sheets.Sum(s => (long)s.Size.Width * s.Size.Height)))!; // the full width always fits
    }

    private static List<Sheet> Rows(IReadOnlyList<SKSizeI> sizes, int[] order, int width)
    {
        var sheets = new List<Sheet>();
        int x = 0, y = 0, row = 0;
        foreach (var i in order)
        {
            var size = sizes[i];
            if (x + size.Width > width)
                (x, y, row) = (0, y + row + Gap, 0);
            if (sheets.Count == 0 || y + size.Height > PageSize)
            {
                sheets.Add(new(SKSizeI.Empty, []));
                (x, y, row) = (0, 0, 0);
            }
            var sheet = sheets[^1];
            sheet.Places.Add((i, new(x, y)));
            sheets[^1] = sheet with { Size = new(Math.Max(sheet.Size.Width, x + size.Width), Math.Max(sheet.Size.Height, y + size.Height)) };
            (x, row) = (x + size.Width + Gap, Math.Max(row, size.Height));
        }
        return sheets;
    }
}
