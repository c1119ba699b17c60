using System.Buffers.Binary;
using FiveChairs.Stage;
using FontStashSharp.Interfaces;
using FontStashSharp.Rasterizers.StbTrueTypeSharp;

namespace FiveChairs.Window;

/// <summary>A font file, read when a letter is first looked for in it. All lengths are shares of the font size.</summary>
internal sealed class Typeface(string file)
{
    private const float Fine = 1000; // lengths come in whole pixels, so they are asked for at this size

    // Bytes in the file.
    private const int DirectoryHeader = 12;
    private const int DirectoryEntry = 16;

    // Fonts differ in how large they draw their letters. Ours all have capitals of this share of the font size.
    private const float CapitalHeight = 0.7f;

    private readonly Lazy<IFontSource?> _source = new(() => Load(file));
    private float _scale;

    // Only asked for glyphs that were found.
    private IFontSource Source
    {
        get
        {
            var source = _source.Value ?? throw new InvalidOperationException($"{file} has no glyphs");
            if (_scale == 0)
                _scale = MeasureScale(source);
            return source;
        }
    }

    /// <returns>Null when it lacks the letter, or is no font at all.</returns>
    public int? Find(char letter) => _source.Value?.GetGlyphId(letter);

    public float Advance(int glyph)
    {
        Source.GetGlyphMetrics(glyph, Fine, out var advance, out _, out _, out _, out _);
        return advance * _scale / Fine;
    }

    public float Kerning(int left, int right) => Source.GetGlyphKernAdvance(left, right, Fine) * _scale / Fine;

    /// <summary>The glyph's ink, a byte of cover a pixel, with empty pixels around it.</summary>
    /// <param name="left">From the pen to the first column.</param>
    /// <param name="top">From the baseline down to the first row; mostly negative.</param>
    public byte[] Draw(int glyph, float size, int margin, out int width, out int height, out int left, out int top)
    {
        Source.GetGlyphMetrics(glyph, size * _scale, out _, out var x, out var y, out var right, out var bottom);
        (left, top, width, height) = (x - margin, y - margin, right - x + (2 * margin), bottom - y + (2 * margin));
        if (right <= x || bottom <= y)
            (width, height) = (0, 0);
        var ink = new byte[width * height];
        if (ink.Length > 0)
            Source.RasterizeGlyphBitmap(glyph, size * _scale, ink, margin + (margin * width), right - x, bottom - y, width);
        return ink;
    }

    private static float MeasureScale(IFontSource source)
    {
        if (source.GetGlyphId('H') is not { } capital)
            return 1.2f;
        source.GetGlyphMetrics(capital, Fine, out _, out _, out var top, out _, out var bottom);
        return CapitalHeight * Fine / (bottom - top);
    }

    private static IFontSource? Load(string file)
    {
        try
        {
            var bytes = File.ReadAllBytes(file);
            if (!IsWhole(bytes))
                throw new InvalidDataException("no font, or broken off");
            return new StbTrueTypeSharpLoader(new()).Load(bytes);
        }
        catch (Exception error)
        {
            Log.Error($"{file}: can't be read as a font ({error.Message}); install the game anew. Another font serves");
            return null;
        }
    }

    // The reader of fonts trusts this directory blindly, and a wrong one would end the program.
    private static bool IsWhole(ReadOnlySpan<byte> font)
    {
        if (font.Length < DirectoryHeader || !(font.StartsWith("OTTO"u8) || font.StartsWith("true"u8) || font.StartsWith("\0\x01\0\0"u8)))
            return false;
        var tables = BinaryPrimitives.ReadUInt16BigEndian(font[4..]);
        if (font.Length < DirectoryHeader + (tables * DirectoryEntry))
            return false;
        for (var i = 0; i < tables; i++)
        {
            var entry = font[(DirectoryHeader + (i * DirectoryEntry))..];
            if ((long)BinaryPrimitives.ReadUInt32BigEndian(entry[8..]) + BinaryPrimitives.ReadUInt32BigEndian(entry[12..]) > font.Length)
                return false;
        }

        return true;
    }
}
