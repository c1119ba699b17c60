using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace FiveChairs.Window;

/// <summary>
/// Brings draw lists to the window. What lies lowest and stays the same for a while, such as the room, is kept as one
/// picture, so that only what moves above it costs time.
/// </summary>
internal sealed class Renderer : IDisposable
{
    private const int FramesUntilKept = 6;
    private const int FirstRoom = 2048; // rectangles

    private static readonly Color Backdrop = new(0x1d, 0x15, 0x28);

    private readonly GraphicsDevice _device;
    private readonly SpriteBatch _copier;
    private readonly BasicEffect _effect;
    private readonly RasterizerState _clipped = new() { CullMode = CullMode.None, ScissorTestEnable = true };
    private DynamicVertexBuffer? _vertices;
    private IndexBuffer? _indices;
    private DrawList _shown = new();
    private RenderTarget2D? _kept;
    private int _keptCount;
    private int _steadyCount;
    private int _steadyFrames;

    public Renderer(GraphicsDevice device)
    {
        _device = device;
        _copier = new(device);
        // Fog turns white what is far away; here a corner's distance is its brightness.
        _effect = new(device)
        {
            TextureEnabled = true, VertexColorEnabled = true, FogColor = Vector3.One, FogStart = 0, FogEnd = 1,
        };
        MakeRoom(FirstRoom);
    }

    /// <summary>To be filled with the next picture.</summary>
    public DrawList Next { get; private set; } = new();

    /// <summary>Whether <see cref="Next"/> differs from what the window shows.</summary>
    public bool HasNews => Next.Count != _shown.Count || Next.SameAs(_shown) != Next.Count;

    /// <summary>Shows <see cref="Next"/> and begins a new one.</summary>
    public void Draw()
    {
        if (Next.Count > 0)
        {
            MakeRoom(Next.Count);
            _vertices!.SetData(Next.Corners, 0, Next.Count * 4, SetDataOptions.Discard);
        }
        _effect.FogEnabled = Next.HasBrightness;
        var view = _device.PresentationParameters.Bounds;
        _effect.Projection = Matrix.CreateOrthographicOffCenter(0, view.Width, view.Height, 0, 0, 1);
        Keep(Next.SameAs(_shown), view);

        if (_keptCount == 0)
        {
            _device.Clear(Backdrop);
        }
        else
        {
            _copier.Begin(SpriteSortMode.Deferred, BlendState.Opaque, SamplerState.PointClamp);
            _copier.Draw(_kept, Vector2.Zero, Color.White);
            _copier.End();
        }
        Draw(_keptCount, Next.Count);
        (Next, _shown) = (_shown, Next);
        Next.Clear();
    }

    public void Dispose()
    {
        _kept?.Dispose();
        _vertices?.Dispose();
        _indices?.Dispose();
        _effect.Dispose();
        _copier.Dispose();
        _clipped.Dispose();
    }

    private void Keep(int same, Rectangle view)
    {
        if (_kept is not null && _kept.Bounds != view)
        {
            _kept.Dispose();
            _kept = null;
            same = 0;
        }
        if (same < _keptCount)
            (_keptCount, _steadyFrames) = (0, 0);
        _steadyCount = _steadyFrames == 0 ? same : Math.Min(_steadyCount, same);
        if (++_steadyFrames < FramesUntilKept)
            return;
        _steadyFrames = 0;
        if (_steadyCount <= _keptCount)
            return;
        _kept ??= new(_device, view.Width, view.Height);
        _device.SetRenderTarget(_kept);
        _device.Clear(Backdrop);
        Draw(0, _steadyCount);
        _device.SetRenderTarget(null);
        _keptCount = _steadyCount;
    }

    private void Draw(int from, int end)
    {
        _device.BlendState = BlendState.AlphaBlend;
        _device.DepthStencilState = DepthStencilState.None;
        _device.RasterizerState = _clipped;
        _device.SamplerStates[0] = SamplerState.LinearClamp;
        _device.SetVertexBuffer(_vertices);
        _device.Indices = _indices;
        for (var i = 0; i < Next.Batches.Count; i++)
        {
            var batch = Next.Batches[i];
            var first = Math.Max(batch.First, from);
            var count = Math.Min(batch.First + batch.Count, end) - first;
            if (count <= 0)
                continue;
            _device.ScissorRectangle = batch.Clip;
            _effect.Texture = batch.Texture;
            _effect.CurrentTechnique.Passes[0].Apply();
            _device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, first * 6, count * 2);
        }
    }

    private void MakeRoom(int rectangles)
    {
        if (_vertices is not null && rectangles * 4 <= _vertices.VertexCount)
            return;
        var room = Math.Max(rectangles * 2, FirstRoom);
        _vertices?.Dispose();
        _indices?.Dispose();
        _vertices = new(_device, typeof(VertexPositionColorTexture), room * 4, BufferUsage.WriteOnly);
        _indices = new(_device, IndexElementSize.ThirtyTwoBits, room * 6, BufferUsage.WriteOnly);
        var corners = new int[room * 6];
        for (var i = 0; i < room; i++)
        {
            ReadOnlySpan<int> two = [0, 1, 2, 0, 2, 3];
            for (var k = 0; k < two.Length; k++)
                corners[(i * 6) + k] = (i * 4) + two[k];
        }
        _indices.SetData(corners);
    }
}
