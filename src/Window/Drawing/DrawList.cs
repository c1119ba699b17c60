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

    public readonly record struct Batch(Texture2D Texture, Rectangle Clip, int First, int Count);

    /// <summary>What one rectangle is compared by, and the pixels that it touches.</summary>
    public readonly record struct Mark(ulong Look, Rectangle Bounds);

    /// <summary>Number of rectangles.</summary>
    public int Count { get; private set; }

    /// <summary>Whether any corner stands farther away than others: see <see cref="Renderer"/>.</summary>
    public bool HasBrightness { get; set; }

    public IReadOnlyList<Batch> Batches => _batches;

    public VertexPositionColorTexture[] Corners => _corners;

    /// <summary>One for each rectangle, once <see cref="MakeMarks"/> was called.</summary>
    public ReadOnlySpan<Mark> Marks => _marks.AsSpan(0, Count);

    public void Clear()
    {
        Count = 0;
        HasBrightness = false;
        _batches.Clear();
    }

    /// <summary>What follows is seen only within this region.</summary>
    public void Clip(Rectangle region) => _clip = region;

    /// <summary>Makes room for a rectangle; its corners go clockwise from the upper left.</summary>
    public Span<VertexPositionColorTexture> Add(Texture2D texture)
    {
        if (_batches.Count > 0 && _batches[^1] is var last && last.Texture == texture && last.Clip == _clip)
            _batches[^1] = last with { Count = last.Count + 1 };
        else
            _batches.Add(new(texture, _clip, Count, 1));
        if ((Count + 1) * 4 > _corners.Length)
            Array.Resize(ref _corners, _corners.Length * 2);
        return _corners.AsSpan(Count++ * 4, 4);
    }

    public void MakeMarks()
    {
        if (_marks.Length < Count)
            _marks = new Mark[_corners.Length / 4];
        foreach (var batch in _batches)
        {
            var seed = (uint)HashCode.Combine(batch.Texture, batch.Clip);
            for (var i = batch.First; i < batch.First + batch.Count; i++)
            {
                var corners = _corners.AsSpan(i * 4, 4);
                _marks[i] = new(Mix(corners, seed), Rectangle.Intersect(Bounds(corners), batch.Clip));
            }
        }
    }

    /// <summary>Adds what of another picture touches a region, cut off at its edges.</summary>
    public void AddWithin(Rectangle region, DrawList other)
    {
        HasBrightness |= other.HasBrightness;
        foreach (var batch in other._batches)
        {
            Clip(Rectangle.Intersect(batch.Clip, region));
            if (_clip.IsEmpty)
                continue;
            for (var i = batch.First; i < batch.First + batch.Count; i++)
            {
                if (other._marks[i].Bounds.Intersects(region))
                    other._corners.AsSpan(i * 4, 4).CopyTo(Add(batch.Texture));
            }
        }
    }

    private static ulong Mix(ReadOnlySpan<VertexPositionColorTexture> corners, ulong look)
    {
        foreach (var value in MemoryMarshal.Cast<VertexPositionColorTexture, ulong>(corners))
        {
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

        var (x, y) = ((int)MathF.Floor(left), (int)MathF.Floor(top));
        return new(x, y, (int)MathF.Ceiling(right) - x, (int)MathF.Ceiling(bottom) - y);
    }
}
