/*
 * Splits a sprite into strips across and down, then fills one rectangle for each pair of column
 * and row. Strip lays both sides by the fill mode, Arrange mirrors them and cuts them to the shown
 * part, and Paint hands the results to the brush.
 */
using FiveChairs.Stage;

namespace FiveChairs.Window;

internal static class SpritePainter
{
    public static void Paint(Sprite sprite, Brush brush)
    {
        if (sprite.Data is not { } data)
            return;
        var bounds = sprite.Bounds;
        var slice = data.Slice ?? default;
        Span<Strip> columns = stackalloc Strip[Strip.Most];
        Span<Strip> rows = stackalloc Strip[Strip.Most];
        var across = new Strip.Picture(data.Size.X, data.Offset.X, data.X + PageFrame.Edge, data.Width, data.Density, slice.Left, slice.Right, sprite.Scroll.X);
        var down = new Strip.Picture(data.Size.Y, data.Offset.Y, data.Y + PageFrame.Edge, data.Height, data.Density, slice.Top, slice.Bottom, -sprite.Scroll.Y);
        var shown = sprite.Shown;
        columns = columns[..Strip.Lay(columns, sprite.Fill, across, bounds.Width)];
        // Rows count downwards from the top edge, hence the negated scroll above, and the shown
        // part turned round below: a Top of 0.75 at height 100 starts the rows at 25.
        rows = rows[..Strip.Lay(rows, sprite.Fill, down, bounds.Height)];
        Arrange(columns, bounds.Width, sprite.FlipX, shown.Left, shown.Right);
        Arrange(rows, bounds.Height, sprite.FlipY, 1 - shown.Top, 1 - shown.Bottom);

        var texture = brush.Texture(data);
        var ink = brush.Ink(sprite.Colour);
        var tone = PictureEffect.Tone(sprite.Brightness, sprite.IsGrey);
        foreach (var row in rows)
        {
            foreach (var column in columns)
            {
                // Cutting a strip that lies wholly outside turns it round, as 0 to 10 cut at 25
                // becomes 25 to 10.
                if (column.To <= column.From || row.To <= row.From)
                    continue;
                var place = new Rect(bounds.Left + column.From, bounds.Top - row.To, column.To - column.From, row.To - row.From);
                brush.Fill(texture, place, new(column.FirstPixel, row.FirstPixel, column.LastPixel, row.LastPixel), ink, tone);
            }
        }
    }

    private static void Arrange(Span<Strip> strips, float length, bool mirrored, float from, float to)
    {
        // Shadow and border lie outside of the place; a picture shown up to its edge keeps them.
        var start = from <= 0 ? float.NegativeInfinity : from * length;
        var end = to >= 1 ? float.PositiveInfinity : to * length;
        foreach (ref var strip in strips)
        {
            // Mirroring comes first, since the bounds apply to the sprite as it finally appears.
            if (mirrored)
                strip = strip.Mirror(length);
            if (strip.From < start || strip.To > end)
                strip = strip.Cut(start, end);
        }
    }
}
