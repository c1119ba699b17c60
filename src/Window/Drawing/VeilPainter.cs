/*
 * Covers the veil's bounds with a grid and takes the ink of each corner from the shade at that
 * corner's own position. Neighbouring rectangles thus agree along their common edge, and the blend
 * between corners shows no steps.
 */
using FiveChairs.Stage;
using Color = Microsoft.Xna.Framework.Color;

namespace FiveChairs.Window;

/// <summary>Draws a veil as a net of small rectangles, each corner as dark as its place.</summary>
internal static class VeilPainter
{
    private const float Mesh = 8;

    public static void Paint(Veil veil, Brush brush, Glyph white)
    {
        if (white.Texture is not { } texture)
            return;
        var bounds = veil.Bounds;
        // Rounding up keeps cells at or below the mesh size: a width of 100 gives 13 columns of
        // about 7.7. A width or height of zero gives no cells.
        var (columns, rows) = ((int)MathF.Ceiling(bounds.Width / Mesh), (int)MathF.Ceiling(bounds.Height / Mesh));
        for (var row = 0; row < rows; row++)
        {
            for (var column = 0; column < columns; column++)
            {
                var place = new Rect(
                    bounds.Left + (column * bounds.Width / columns),
                    bounds.Bottom + (row * bounds.Height / rows),
                    bounds.Width / columns,
                    bounds.Height / rows);
                var corners = brush.Fill(texture, place, white.Part, default);
                // Corners run from top left by way of top right and bottom right to bottom left.
                corners[0].Color = InkAt(place.Left, place.Top);
                corners[1].Color = InkAt(place.Right, place.Top);
                corners[2].Color = InkAt(place.Right, place.Bottom);
                corners[3].Color = InkAt(place.Left, place.Bottom);
            }
        }

        Color InkAt(float x, float y) => brush.Ink(veil.Colour.WithAlpha(veil.Alpha * veil.ShadeAt(new(x, y))));
    }
}
