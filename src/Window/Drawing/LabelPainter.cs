/*
 * Draws a label's pieces through the brush, in units that go up. Paint goes over the pieces twice:
 * Letters first gets the outline's ink and width, then the text's ink without extra growth, while
 * Icon takes the pieces that name one. Both find a piece's height by BaselineOf; Letters also asks
 * DrawnSize which glyphs to use, Spacing for the gaps and OnPixel for sharp corners. PixelsPerUnit
 * must fit the window and the brush's Place must be the label's before Paint is called.
 */
using System.Numerics;
using FiveChairs.Stage;
using Color = Microsoft.Xna.Framework.Color;

namespace FiveChairs.Window;

/// <summary>Draws labels: first all outlines, then the letters, so that no outline covers a neighbour.</summary>
internal sealed class LabelPainter(Glyphs glyphs, ScreenFont font, Atlas icons)
{
    // Shares of the font size.
    private const float Baseline = 0.975f; // from the top of the line; capitals then stand in its middle
    private const float BoldGrowth = 0.04f;
    /// <summary>
    /// Taken of each glyph's height, not of the font size: one 10 units high gets a slant of 2.
    /// </summary>
    private const float Slant = 0.2f;
    private const float CapitalMiddle = 0.35f;
    private const float LineThickness = 0.07f;
    private const float SmallLetters = 0.75f;
    private const float Lowered = 0.12f;
    private const float Raised = 0.35f;

    /// <summary>Pixels a canvas unit; labels that aren't scaled themselves are drawn for exactly this size.</summary>
    public float PixelsPerUnit { get; set; } = 1;

    public void Paint(Label label, Brush brush)
    {
        var pieces = label.Pieces;
        var origin = label.TextOrigin;
        if (label.Outline is { } colour)
        {
            for (var i = 0; i < pieces.Count; i++)
            {
                // A run that is half faded has its outline half faded, too.
                var outline = brush.Ink(colour with { A = colour.A * label.ColourOf(pieces[i].Run).A });
                Letters(pieces[i], origin, brush, outline, label.OutlineWidth);
            }
        }
        for (var i = 0; i < pieces.Count; i++)
        {
            var ink = brush.Ink(label.ColourOf(pieces[i].Run));
            if (pieces[i].Run.Icon is { } icon)
                Icon(icon, pieces[i], origin, brush, ink);
            else
                Letters(pieces[i], origin, brush, ink, 0);
        }
    }

    private void Letters(TextPiece piece, Vector2 origin, Brush brush, Color ink, float growth)
    {
        var style = piece.Run.Style;
        var size = piece.FontSize;
        var pixels = DrawnSize(size, brush.Place);
        var unit = size / pixels; // canvas units a drawn pixel takes
        if (style.HasFlag(TextStyle.Bold))
            growth += size * BoldGrowth;
        // From here growth counts drawn pixels, in quarters, so that close values share one glyph.
        // At size 20 drawn with 40 pixels, bold adds 0.8 units, or 1.6 pixels, which become 1.5.
        growth = MathF.Round(growth / unit * 4) / 4;
        var pen = new Vector2(origin.X + piece.X, origin.Y - piece.Y - BaselineOf(piece));
        var slant = style.HasFlag(TextStyle.Italic) ? Slant : 0;
        var spacing = Spacing(piece);
        var previous = '\0';
        foreach (var character in piece.Text)
        {
            var advance = font.Advance(character, previous);
            // What has no advance isn't drawn and doesn't count as the previous letter; Spacing
            // must skip the same characters, or its gaps won't add up to the piece's width.
            if (advance == 0)
                continue;
            // The kerning lies before the letter.
            var start = pen with { X = pen.X + ((advance - font.Find(character).Advance) * size) };
            if (glyphs.Find(character, pixels, growth) is { Texture: { } texture } glyph)
            {
                // Only the glyph moves to a whole pixel. The pen keeps its exact place, so
                // rounding doesn't add up along the line.
                var corner = OnPixel(start, brush.Place);
                var place = new Rect(corner.X + (glyph.Left * unit), corner.Y - ((glyph.Top + glyph.Height) * unit), glyph.Width * unit, glyph.Height * unit);
                brush.Fill(texture, place, glyph.Part, ink, slant: slant * place.Height);
            }
            pen.X += (advance * size) + spacing;
            previous = character;
        }
        if (style.HasFlag(TextStyle.Underline) || piece.Run.Url is not null)
            Line(-0.12f);
        if (style.HasFlag(TextStyle.Strike))
            Line(0.25f);

        // Height is that of the line's lower edge above the baseline, as a share of the font size;
        // below 0 it lies under the letters.
        void Line(float height)
        {
            if (glyphs.White.Texture is { } white)
                brush.Fill(white, new(origin.X + piece.X, pen.Y + (height * size), piece.Width, LineThickness * size), glyphs.White.Part, ink);
        }
    }

    private void Icon(string name, TextPiece piece, Vector2 origin, Brush brush, Color ink)
    {
        if (icons.Find(name) is not { } sprite)
            return;
        // The sprite's whole height becomes the font size, and its offset shrinks along. At font
        // size 24, a sprite 48 high has scale 0.5; with an offset of 6 from the top, its pixels
        // begin 9 above the middle.
        var scale = piece.FontSize / sprite.Size.Y;
        var middle = origin.Y - piece.Y - BaselineOf(piece) + (CapitalMiddle * piece.FontSize);
        var (left, top) = (origin.X + piece.X + (sprite.Offset.X * scale), middle + (piece.FontSize / 2) - (sprite.Offset.Y * scale));
        var size = sprite.Extent * scale;
        var (x, y) = (sprite.X + PageFrame.Edge, sprite.Y + PageFrame.Edge);
        brush.Fill(brush.Texture(sprite), new(left, top - size.Y, size.X, size.Y), new(x, y, x + sprite.Width, y + sprite.Height), ink);
    }

    /// <summary>
    /// Lowered and raised pieces come with their small font size, so dividing restores the full
    /// one, by which the line is measured. For size 15 that is 20: the baseline lies 21.9 below the
    /// top when lowered, 12.5 when raised, and 19.5 for plain text of size 20.
    /// </summary>
    private static float BaselineOf(TextPiece piece)
    {
        if (piece.Run.Style.HasFlag(TextStyle.Sub))
            return piece.FontSize / SmallLetters * (Baseline + Lowered);
        if (piece.Run.Style.HasFlag(TextStyle.Sup))
            return piece.FontSize / SmallLetters * (Baseline - Raised);
        return piece.FontSize * Baseline;
    }

    // What the layout added between letters shows in the piece's width.
    private float Spacing(TextPiece piece)
    {
        var (width, count, previous) = (0f, 0, '\0');
        foreach (var character in piece.Text)
        {
            var advance = font.Advance(character, previous);
            if (advance == 0)
                continue;
            width += advance * piece.FontSize;
            previous = character;
            count++;
        }
        // Letters that take 32 units in a piece 35 wide get 1 more each if there are three. The
        // last one counts as well.
        return count == 0 ? 0 : (piece.Width - width) / count;
    }

    /// <summary>The font size in pixels. While a label grows or shrinks, a few sizes serve for all.</summary>
    private float DrawnSize(float size, in Matrix3x2 place)
    {
        var scale = MathF.Sqrt(MathF.Abs(place.GetDeterminant())) / PixelsPerUnit;
        // Sizes within a hundredth of the usual one count as unscaled. Others go up to the next
        // third of a doubling, so glyphs are shrunk rather than enlarged up to scale 8: 1.5
        // becomes about 1.59.
        if (MathF.Abs(scale - 1) > 0.01f)
            scale = MathF.Pow(2, MathF.Ceiling(MathF.Log2(Math.Clamp(scale, 0.1f, 8)) * 3) / 3);
        else
            scale = 1;
        return Math.Max(1, MathF.Round(size * PixelsPerUnit * scale * 4) / 4);
    }

    // Letters are sharp when their pixels lie on those of the window.
    private static Vector2 OnPixel(Vector2 point, in Matrix3x2 place)
    {
        // Turned or skewed labels have no pixel rows to lie on, and a scale of 0 would divide by
        // zero below.
        if (place.M12 != 0 || place.M21 != 0 || place.M11 == 0 || place.M22 == 0)
            return point;
        var pixel = Vector2.Transform(point, place);
        return point + new Vector2((MathF.Round(pixel.X) - pixel.X) / place.M11, (MathF.Round(pixel.Y) - pixel.Y) / place.M22);
    }
}
