using System.Globalization;

namespace FiveChairs.Stage;

/// <summary>
/// The text file that lists the sprites: a line <c>page file width height</c>, then one line for each sprite on it:
/// name, x y width height in pixels, size and offset in units, pixels a unit and, if it stretches, its four borders.
/// </summary>
public static class AtlasIndex
{
    public const string FileName = "sprites.txt";

    private const string PageLine = "\"page file width height\"";
    private const string SpriteLine = "a name with 9 numbers, or 13 for one that stretches";

    public static void Write(string folder, IEnumerable<SpriteData> sprites)
    {
        using var text = new StreamWriter(Path.Combine(folder, FileName));
        foreach (var page in sprites.GroupBy(s => s.Page))
        {
            text.WriteLine($"page {Path.GetFileName(page.Key.File)} {page.Key.Width} {page.Key.Height}");
            foreach (var s in page)
            {
                text.Write(FormattableString.Invariant(
                    $"{s.Name} {s.X} {s.Y} {s.Width} {s.Height} {s.Size.X} {s.Size.Y} {s.Offset.X} {s.Offset.Y} {s.Density}"));
                text.WriteLine(s.Slice is { } b ? FormattableString.Invariant($" {b.Left} {b.Top} {b.Right} {b.Bottom}") : "");
            }
        }
    }

    public static IReadOnlyList<SpriteData> Read(string folder)
    {
        var file = Path.Combine(folder, FileName);
        if (!File.Exists(file))
            throw new InvalidDataException($"{file}: not found; building the program makes it");
        var sprites = new List<SpriteData>();
        AtlasPage? page = null;
        var number = 0;
        foreach (var line in File.ReadAllText(file).AsSpan().TrimEnd("\r\n").EnumerateLines())
        {
            number++;
            if (line.StartsWith("page "))
                page = ReadPage(folder, line.ToString()) ?? throw Broken(line, PageLine);
            else
                sprites.Add(ReadSprite(page ?? throw Broken(line, PageLine), line) ?? throw Broken(line, SpriteLine));
        }
        return sprites;

        InvalidDataException Broken(ReadOnlySpan<char> line, string right) => new($"{file}({number}): \"{line}\" must be {right}; build again");
    }

    private static AtlasPage? ReadPage(string folder, string line) =>
        line.Split(' ') is [_, var file, var w, var h] && int.TryParse(w, out var width) && int.TryParse(h, out var height)
        && width > 0 && height > 0 && file == Path.GetFileName(file)
            ? new(Path.Combine(folder, file), width, height)
            : null;

    private static SpriteData? ReadSprite(AtlasPage page, ReadOnlySpan<char> line)
    {
        Span<float> n = stackalloc float[13];
        var count = -1;
        var name = "";
        foreach (var range in line.Split(' '))
        {
            var word = line[range];
            if (count < 0)
                name = word.ToString();
            else if (count == n.Length || !float.TryParse(word, CultureInfo.InvariantCulture, out n[count]))
                return null;
            count++;
        }
        if (count is not (9 or 13) || n[8] <= 0 || n[0] < 0 || n[1] < 0 || n[0] + n[2] > page.Width || n[1] + n[3] > page.Height)
            return null;
        return new(name, page, (int)n[0], (int)n[1], (int)n[2], (int)n[3], new(n[4], n[5]), new(n[6], n[7]), n[8],
            count == 13 ? new(n[9], n[10], n[11], n[12]) : null);
    }
}
