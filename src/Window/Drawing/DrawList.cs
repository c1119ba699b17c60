/*
 * Collects the rectangles of a picture as four corners each in one growing array, with batches
 * that name runs of them by First and Count. Clip sets the region for later calls of Add, which
 * extends the last batch or starts another. MakeMarks then gives each rectangle a hash and its
 * bounds, by which Changes finds what differs between two lists. AddWithin copies what one region
 * needs out of another list, and reads that list's marks, so MakeMarks must have run on it after
 * its last Add.
 */
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace FiveChairs.Window;

/// <summary>
/// All that one picture consists of: rectangles with a texture, the lowest first, in window pixels. Neighbours with the
/// same texture and clip region are drawn in one go.
/// </summary>
internal sealed class DrawList
{
    private VertexPositionColorTexture[] _corners = new VertexPositionColorTexture[4096];
    private Mark[] _marks = [];
    private readonly List<Batch> _batches = [];
    private Rectangle _clip;

    /// <param name="Covers">Nothing below shines through.</param>
    /// <param name="IsToned">Has bright or grey pictures.</param>
    /// <param name="IsInked">Has tinted or faint pictures.</param>
    public readonly record struct Batch(
        Texture2D Texture, Rectangle Clip, int First, int Count, bool Covers = false, bool IsToned = false, bool IsInked = false);

    /// <summary>What one rectangle is compared by, and the pixels that it touches.</summary>
    public readonly record struct Mark(ulong Look, Rectangle Bounds);

    /// <summary>Number of rectangles.</summary>
    public int Count { get; private set; }

    public IReadOnlyList<Batch> Batches => _batches;

    /// <summary>
    /// Longer than the rectangles in use, which fill the first Count * 4 places. Add may replace
    /// the array, so fetch it again after adding.
    /// </summary>
    public VertexPositionColorTexture[] Corners => _corners;

    /// <summary>One for each rectangle, once <see cref="MakeMarks"/> was called.</summary>
    public ReadOnlySpan<Mark> Marks => _marks.AsSpan(0, Count);

    public void Clear()
    {
        // The arrays keep their size and old contents, so the next picture can reuse them without
        // allocating.
        Count = 0;
        _batches.Clear();
    }

    /// <summary>What follows is seen only within this region.</summary>
    public void Clip(Rectangle region) => _clip = region;

    /// <summary>Makes room for a rectangle; its corners go clockwise from the upper left.</summary>
    public Span<VertexPositionColorTexture> Add(Texture2D texture, bool isToned = false, bool isInked = false)
    {
        // Order is kept, so only the last batch can grow. A covering batch never does, since its
        // flag would then speak for pictures that may not cover. IsInked does not split batches:
        // one tinted rectangle marks the whole batch.
        if (_batches.Count > 0 && _batches[^1] is var last && last.Texture == texture && last.Clip == _clip && last.IsToned == isToned
            && !last.Covers && last.Count < QuickTexture.MostRectangles)
            _batches[^1] = last with { Count = last.Count + 1, IsInked = last.IsInked || isInked };
        else
            _batches.Add(new(texture, _clip, Count, 1, IsToned: isToned, IsInked: isInked));
        // The first 4096 corners hold 1024 rectangles; the next needs 4100, so the array doubles
        // to 8192.
        if ((Count + 1) * 4 > _corners.Length)
            Array.Resize(ref _corners, _corners.Length * 2);
        // The caller must set all four corners, which may still hold an older picture, and do so
        // before the next Add: after a resize this span would point into the array left behind.
        return _corners.AsSpan(Count++ * 4, 4);
    }

    public void MakeMarks()
    {
        // Sized by the room for corners rather than by Count, so it grows as seldom as they do.
        // Nothing is copied, as each mark in use is written below.
        if (_marks.Length < Count)
            _marks = new Mark[_corners.Length / 4];
        foreach (var batch in _batches)
        {
            // Texture and clip region go into the hash, so equal corners with another texture or
            // clip count as a change.
            var seed = (uint)HashCode.Combine(batch.Texture, batch.Clip);
            for (var i = batch.First; i < batch.First + batch.Count; i++)
            {
                var corners = _corners.AsSpan(i * 4, 4);
                _marks[i] = new(Mix(corners, seed), Rectangle.Intersect(Bounds(corners), batch.Clip));
            }
        }
    }

    /// <summary>Adds what of another picture can be seen in a region, cut off at its edges.</summary>
    /// <param name="backdrop">Lies below all of it, unless a picture hides it.</param>
    public void AddWithin(Rectangle region, DrawList other, Texture2D backdrop)
    {
        // Rectangles below this index are hidden in the region and skipped. At -1 all are
        // considered, and the backdrop goes in first.
        var lowest = other.FindCover(region);
        Clip(region);
        if (lowest < 0)
        {
            var corners = Add(backdrop);
            corners[0] = Corner(region.Left, region.Top);
            corners[1] = Corner(region.Right, region.Top);
            corners[2] = Corner(region.Right, region.Bottom);
            corners[3] = Corner(region.Left, region.Bottom);
        }

        foreach (var batch in other._batches)
        {
            Clip(Rectangle.Intersect(batch.Clip, region));
            if (_clip.IsEmpty)
                continue;
            for (var i = Math.Max(lowest, batch.First); i < batch.First + batch.Count; i++)
            {
                if (!other._marks[i].Bounds.Intersects(region))
                    continue;
                var seen = other._corners.AsSpan(i * 4, 4);
                // Only the first corner's colour is looked at, which is enough as long as all four
                // share one ink, as Brush.Fill gives them.
                var corners = Add(batch.Texture, batch.IsToned, isInked: seen[0].Color != Color.White);
                seen.CopyTo(corners);
                Cut(corners, region);
                // Set right after Add, while the cover is the last rectangle. What comes above it
                // then starts a new batch.
                if (i == lowest)
                    _batches[^1] = _batches[^1] with { Covers = true };
            }
        }

        // All corners read the same point in the middle of the texture, so the backdrop is one
        // even colour.
        static VertexPositionColorTexture Corner(int x, int y) => new(new(x, y, 0), Color.White, new(0.5f));
    }

    // The highest picture without a hole that fills the whole region; -1 when there is none.
    private int FindCover(Rectangle region)
    {
        // Walks from the top down, so the first hit is the highest cover and spares the most
        // drawing below it.
        for (var k = _batches.Count - 1; k >= 0; k--)
        {
            var batch = _batches[k];
            if (batch.Texture?.Tag != Pages.Solid || !batch.Clip.Contains(region))
                continue;
            for (var i = batch.First + batch.Count - 1; i >= batch.First; i--)
            {
                if (Fills(_corners.AsSpan(i * 4, 4), region))
                    return i;
            }
        }

        return -1;
    }

    private static bool Fills(ReadOnlySpan<VertexPositionColorTexture> corners, Rectangle region)
    {
        // Corners 0 and 2 are the upper left and lower right. The checks on 1 and 3 rule out
        // turned and slanted pictures, whose corners could enclose the region without filling it.
        var (first, last) = (corners[0].Position, corners[2].Position);
        return first.X <= region.Left && first.Y <= region.Top && last.X >= region.Right && last.Y >= region.Bottom
            && corners[1].Position.Y == first.Y && corners[3].Position.X == first.X && corners[0].Color.A == byte.MaxValue;
    }

    // Drawing without a graphics card is slower for what reaches beyond the window.
    private static void Cut(Span<VertexPositionColorTexture> corners, Rectangle region)
    {
        // These are copies, so PixelAt still reckons with the uncut rectangle while the corners
        // are being overwritten.
        var (first, last) = (corners[0], corners[2]);
        var (size, part) = (last.Position - first.Position, last.TextureCoordinate - first.TextureCoordinate);
        // Turned, mirrored or empty rectangles stay whole, and the batch's clip region limits
        // them. This also keeps PixelAt from dividing by zero.
        if (!IsUpright(corners) || size.X <= 0 || size.Y <= 0)
            return;
        var (left, right) = (Math.Max(first.Position.X, region.Left), Math.Min(last.Position.X, region.Right));
        var (top, bottom) = (Math.Max(first.Position.Y, region.Top), Math.Min(last.Position.Y, region.Bottom));
        if (left == first.Position.X && right == last.Position.X && top == first.Position.Y && bottom == last.Position.Y)
            return;
        // The texture is cut in the same proportion: if x runs from 100 to 200 and u from 0 to
        // 0.5, a cut at 150 gives u = 0.25.
        var from = PixelAt(left, top);
        var to = PixelAt(right, bottom);
        Set(ref corners[0], left, top, from.X, from.Y);
        Set(ref corners[1], right, top, to.X, from.Y);
        Set(ref corners[2], right, bottom, to.X, to.Y);
        Set(ref corners[3], left, bottom, from.X, to.Y);

        Vector2 PixelAt(float x, float y) => first.TextureCoordinate
            + new Vector2((x - first.Position.X) / size.X * part.X, (y - first.Position.Y) / size.Y * part.Y);

        static void Set(ref VertexPositionColorTexture corner, float x, float y, float u, float v)
        {
            // Z is kept because Brush stores the tone there.
            corner.Position = new(x, y, corner.Position.Z);
            corner.TextureCoordinate = new(u, v);
        }
    }

    private static bool IsUpright(ReadOnlySpan<VertexPositionColorTexture> corners) =>
        corners[0].Position.Y == corners[1].Position.Y && corners[0].Position.X == corners[3].Position.X
        && corners[2].Position.X == corners[1].Position.X && corners[2].Position.Y == corners[3].Position.Y;

    private static ulong Mix(ReadOnlySpan<VertexPositionColorTexture> corners, ulong look)
    {
        foreach (var value in MemoryMarshal.Cast<VertexPositionColorTexture, ulong>(corners))
        {
            // Each step depends on the one before, so the order of values counts. Multiplying
            // carries bits only upwards; the shift brings the upper half back down.
            look = (look ^ value) * 0x9E3779B97F4A7C15;
            look ^= look >> 32;
        }

        return look;
    }

    private static Rectangle Bounds(ReadOnlySpan<VertexPositionColorTexture> corners)
    {
        var (left, top) = (corners[0].Position.X, corners[0].Position.Y);
        var (right, bottom) = (left, top);
        foreach (ref readonly var corner in corners[1..])
        {
            (left, right) = (Math.Min(left, corner.Position.X), Math.Max(right, corner.Position.X));
            (top, bottom) = (Math.Min(top, corner.Position.Y), Math.Max(bottom, corner.Position.Y));
        }

        // Rounds outwards so that partly touched pixels count: 10.2 to 20.1 becomes x = 10 with a
        // width of 11.
        var (x, y) = ((int)MathF.Floor(left), (int)MathF.Floor(top));
        return new(x, y, (int)MathF.Ceiling(right) - x, (int)MathF.Ceiling(bottom) - y);
    }
}
