using FontStashSharp;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace FiveChairs.Window;

/// <summary>Letters drawn for exactly the size they have in the window, on textures of their own.</summary>
internal sealed class Glyphs : IDisposable
{
    private const int SheetWidth = 1024;
    private const int SheetHeight = 512; // the menu fills a third of it, and a letter must fit into a very large window
    private const int MostSheets = 8;
    private const int Gap = 1;

    private readonly Dictionary<(char Letter, float Size, float Growth), Glyph> _known = [];
    private readonly List<FontAtlas> _sheets = [];

    private readonly GraphicsDevice _device;
    private readonly ScreenFont _font;
    private bool _isOutdated;

    public Glyphs(GraphicsDevice device, ScreenFont font)
    {
        (_device, _font) = (device, font);
        font.Changed += () => _isOutdated = true;
        AddSheet();
    }

    /// <summary>Plain white, for lines.</summary>
    public Glyph White { get; private set; }

    /// <param name="size">Font size in pixels.</param>
    /// <param name="growth">How many pixels fatter, for outlines and bold text.</param>
    public Glyph Find(char letter, float size, float growth)
    {
        if (!_known.TryGetValue((letter, size, growth), out var glyph))
            _known[(letter, size, growth)] = glyph = Draw(letter, size, growth);
        return glyph;
    }

    /// <summary>Between two pictures: forgets all letters when there are too many, as after many changes of the window's size.</summary>
    public void Tidy()
    {
        if (_sheets.Count <= MostSheets && !_isOutdated)
            return;
        _isOutdated = false;
        Dispose();
        _known.Clear();
        _sheets.Clear();
        AddSheet();
    }

    public void Dispose()
    {
        foreach (var sheet in _sheets)
            sheet.Texture.Dispose();
    }

    private Glyph Draw(char letter, float size, float growth)
    {
        var found = _font.Find(letter);
        var ink = found.Face.Draw(found.Glyph, size, (int)MathF.Ceiling(growth), out var width, out var height, out var left, out var top);
        if (ink.Length == 0)
            return default;
        if (growth > 0)
            ink = Grow(ink, width, height, growth);
        return Put(ink, width, height) with { Left = left, Top = top };
    }

    private Glyph Put(byte[] ink, int width, int height)
    {
        var (x, y) = (0, 0);
        if (!_sheets[^1].AddRect(width + Gap, height + Gap, ref x, ref y))
        {
            AddSheet();
            if (!_sheets[^1].AddRect(width + Gap, height + Gap, ref x, ref y))
                return default; // larger than a whole sheet
        }
        var pixels = new byte[ink.Length * 4];
        for (var i = 0; i < pixels.Length; i++)
            pixels[i] = ink[i / 4];
        var texture = _sheets[^1].Texture;
        texture.SetData(0, new Rectangle(x, y, width, height), pixels, 0, pixels.Length);
        return new(texture, new(x, y, x + width, y + height), width, height, 0, 0);
    }

    private void AddSheet()
    {
        _sheets.Add(new(SheetWidth, SheetHeight, 256, QuickTexture.Create(_device, SheetWidth, SheetHeight)));
        var square = Put([255, 255, 255, 255, 255, 255, 255, 255, 255], 3, 3);
        // Its middle alone: the edges mix with what lies beside them.
        White = square with { Part = new(square.Part.Left + 1, square.Part.Top + 1, square.Part.Right - 1, square.Part.Bottom - 1) };
    }

    // Each pixel takes the strongest ink within reach; a soft rim keeps the edge smooth.
    private static byte[] Grow(byte[] ink, int width, int height, float reach)
    {
        var grown = new byte[ink.Length];
        var steps = (int)MathF.Ceiling(reach);
        for (var dy = -steps; dy <= steps; dy++)
        {
            for (var dx = -steps; dx <= steps; dx++)
            {
                var share = Math.Clamp(reach + 0.5f - MathF.Sqrt((dx * dx) + (dy * dy)), 0, 1);
                if (share == 0)
                    continue;
                var (firstX, endX) = (Math.Max(0, -dx), Math.Min(width, width - dx));
                for (var y = Math.Max(0, -dy); y < Math.Min(height, height - dy); y++)
                {
                    var from = ((y + dy) * width) + dx;
                    for (var x = firstX; x < endX; x++)
                    {
                        var value = (byte)(ink[from + x] * share);
                        ref var pixel = ref grown[(y * width) + x];
                        if (value > pixel)
                            pixel = value;
                    }
                }
            }
        }
        return grown;
    }
}
