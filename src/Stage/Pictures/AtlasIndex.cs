/*
 * Writes the list of sprites as text and reads it back. Read walks through the bytes line by line
 * and keeps the current page, to which the sprites after it belong, so a page line must come
 * before its sprites. ReadPage and ReadSprite take words off the front of a line and return null
 * for a wrong one, which Read turns into an exception with file and line number.
 */
using System.Buffers.Text;
using System.Text;

namespace FiveChairs.Stage;

/// <summary>
/// The text file that lists the sprites: a line <c>page file width height</c>, then one line for each sprite on it:
/// name, x y width height in pixels, size and offset in units, pixels a unit and, if it stretches, its four borders.
/// </summary>
public static class AtlasIndex
{
    public const string FileName = "sprites.txt";

    private const string PageLine = "\"page file width height\"";
    private const int UsualCount = 1 << 13;
    private const string SpriteLine = "a name with 9 numbers, or 13 for one that stretches";

    public static void Write(string folder, IEnumerable<SpriteData> sprites)
    {
        using var text = new StreamWriter(Path.Combine(folder, FileName));
        // Pages are records and compare by value, so equal ones share one page line even if they
        // are different objects.
        foreach (var page in sprites.GroupBy(s => s.Page))
        {
            text.WriteLine($"page {Path.GetFileName(page.Key.File)} {page.Key.Width} {page.Key.Height}");
            foreach (var s in page)
            {
                // Invariant, so that fractions get a dot in every culture, as the parser expects.
                // A space ends a word, so a name must not contain one.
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
        var sprites = new List<SpriteData>(UsualCount);
        AtlasPage? page = null;
        ReadOnlySpan<byte> text = File.ReadAllBytes(file); // there are thousands of lines, and the main menu waits for them
        for (var number = 1; !text.IsEmpty; number++)
        {
            // The last line may lack its line break; then the rest of the text is the line. An
            // empty line between others counts as a broken sprite.
            var end = text.IndexOf((byte)'\n');
            var line = (end < 0 ? text : text[..end]).TrimEnd((byte)'\r');
            text = end < 0 ? [] : text[(end + 1)..];
            if (line.StartsWith("page "u8))
                page = ReadPage(folder, line) ?? throw Broken(line, number, PageLine);
            else
                sprites.Add(ReadSprite(page ?? throw Broken(line, number, PageLine), line) ?? throw Broken(line, number, SpriteLine));
        }

        return sprites;

        InvalidDataException Broken(ReadOnlySpan<byte> line, int number, string right) =>
            new($"{file}({number}): \"{Encoding.UTF8.GetString(line)}\" must be {right}; build again");
    }

    private static AtlasPage? ReadPage(string folder, ReadOnlySpan<byte> line)
    {
        Cut(ref line);
        var file = Encoding.UTF8.GetString(Cut(ref line));
        // Nothing may follow the height, and a file name with a folder in it is refused, so the
        // page lies beside the index.
        return Read(ref line, out var width) && Read(ref line, out var height) && line.IsEmpty && width > 0 && height > 0 && file == Path.GetFileName(file)
            ? new(Path.Combine(folder, file), (int)width, (int)height)
            : null;
    }

    private static SpriteData? ReadSprite(AtlasPage page, ReadOnlySpan<byte> line)
    {
        var name = Encoding.UTF8.GetString(Cut(ref line));
        Span<float> n = stackalloc float[13];
        var count = 0;
        while (!line.IsEmpty)
        {
            // The count is checked first, so a 14th number is refused before it could be written
            // past the end of the span.
            if (count == n.Length || !Read(ref line, out n[count++]))
                return null;
        }

        // The sprite must lie within its page: x 90 and width 20 make 110, too much for a page 100
        // wide.
        if (count is not (9 or 13) || n[8] <= 0 || n[0] < 0 || n[1] < 0 || n[0] + n[2] > page.Width || n[1] + n[3] > page.Height)
            return null;
        return new(name, page, (int)n[0], (int)n[1], (int)n[2], (int)n[3], new(n[4], n[5]), new(n[6], n[7]), n[8],
            count == 13 ? new(n[9], n[10], n[11], n[12]) : null);
    }

    private static bool Read(ref ReadOnlySpan<byte> line, out float number)
    {
        var word = Cut(ref line);
        // The parser stops at the first byte that doesn't fit, so the whole word must be used up:
        // "12px" gives 12 from 2 of 4 bytes and is refused.
        return Utf8Parser.TryParse(word, out number, out int length) && length == word.Length;
    }

    /// <summary>Takes the first word from the line.</summary>
    private static ReadOnlySpan<byte> Cut(ref ReadOnlySpan<byte> line)
    {
        var end = line.IndexOf((byte)' ');
        var word = end < 0 ? line : line[..end];
        // The line moves on past the space: "bat 3 4" gives "bat" and leaves "3 4". Without a
        // space the whole line is the word, and nothing is left.
        line = end < 0 ? [] : line[(end + 1)..];
        return word;
    }
}
