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
    private readonly List<Batch> _batches = [];
    private Rectangle _clip;

    public readonly record struct Batch(Texture2D Texture, Rectangle Clip, int First, int Count);

    /// <summary>Number of rectangles.</summary>
    public int Count { get; private set; }

    /// <summary>Whether any corner stands farther away than others: see <see cref="Renderer"/>.</summary>
    public bool HasBrightness { get; set; }

    public IReadOnlyList<Batch> Batches => _batches;

    public VertexPositionColorTexture[] Corners => _corners;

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

    /// <summary>How many rectangles from the lowest up are the same in both.</summary>
    public int SameAs(DrawList other)
    {
        var mine = MemoryMarshal.AsBytes(_corners.AsSpan(0, Count * 4));
        var others = MemoryMarshal.AsBytes(other._corners.AsSpan(0, other.Count * 4));
        var same = mine.CommonPrefixLength(others) / (4 * VertexPositionColorTexture.VertexDeclaration.VertexStride);
        for (var i = 0; i < _batches.Count && _batches[i].First < same; i++)
        {
            var batch = _batches[i];
            if (i == other._batches.Count || other._batches[i] is var twin && (twin.Texture, twin.Clip) != (batch.Texture, batch.Clip))
                return batch.First;
            if (twin.Count != batch.Count)
                return Math.Min(same, batch.First + Math.Min(batch.Count, twin.Count));
        }
        return same;
    }
}
