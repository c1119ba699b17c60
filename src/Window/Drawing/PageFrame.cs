using System.Buffers;
using FiveChairs.Stage;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace FiveChairs.Window;

/// <summary>
/// Around a page's pixels its texture has those of the edge once more. Without a graphics card, a picture takes far longer
/// where the system would read beyond the texture; and it always reads some pixels too far to the right.
/// </summary>
internal static class PageFrame
{
    /// <summary>Where the page begins in its texture, in pixels from the left and the top.</summary>
    public const int Edge = 1;

    private const int TooFar = 8;
    private const int MostBytes = 3 << 17;

    /// <summary>A new, still empty texture for a page.</summary>
    public static Texture2D Create(GraphicsDevice device, AtlasPage page) =>
        QuickTexture.Create(device, page.Width + Edge + TooFar, page.Height + (2 * Edge));

    /// <summary>Fills some whole rows of the page.</summary>
    public static void SetRows(Texture2D texture, AtlasPage page, int firstRow, ReadOnlySpan<byte> pixels)
    {
        var (length, framed) = (page.Width * 4, (page.Width + (2 * Edge)) * 4);
        var most = Math.Max(1, MostBytes / framed);
        var buffer = ArrayPool<byte>.Shared.Rent(framed * (most + (2 * Edge)));
        for (; pixels.Length > 0; firstRow += most)
        {
            var rows = Math.Min(most, pixels.Length / length);
            var filled = 0;
            if (firstRow == 0)
                Add(pixels[..length]);
            for (var i = 0; i < rows; i++)
                Add(pixels.Slice(i * length, length));
            if (firstRow + rows == page.Height)
                Add(pixels.Slice((rows - 1) * length, length));
            texture.SetData(0, new Rectangle(0, firstRow == 0 ? 0 : firstRow + Edge, framed / 4, filled / framed), buffer, 0, filled);
            pixels = pixels[(rows * length)..];

            void Add(ReadOnlySpan<byte> row)
            {
                var to = buffer.AsSpan(filled, framed);
                row[..4].CopyTo(to);
                row.CopyTo(to[4..]);
                row[^4..].CopyTo(to[^4..]);
                filled += framed;
            }
        }

        ArrayPool<byte>.Shared.Return(buffer);
    }
}
