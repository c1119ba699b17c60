using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace FiveChairs.Window;

/// <summary>
/// Brings draw lists to the window. The last picture is kept, and only the regions in which the next one differs are
/// drawn anew.
/// </summary>
internal sealed class Renderer : IDisposable
{
    private const int FirstRoom = 2048; // rectangles

    // The system takes a while to get ready for bright and grey pictures. This early one is drawn as if it had some, so that no fight halts for it.
    private const int RehearsedPicture = 10;

    private static readonly byte[] Backdrop = [0x1d, 0x15, 0x28, 0xff];

    private readonly GraphicsDevice _device;
    private readonly PictureEffect _effect;
    private readonly Texture2D _plain;
    private readonly RasterizerState _clipped = new() { CullMode = CullMode.None, ScissorTestEnable = true };
    private readonly Changes _changes = new();
    private readonly DrawList _repair = new();

    // Without a graphics card, Linux shows a copy of what was drawn, so only the changes have to be drawn there.
    private readonly bool _windowKeepsPicture = Sdl.VideoDriver == "x11" && Sdl.IsDrawnByProcessor;
    private DynamicVertexBuffer? _vertices;
    private IndexBuffer? _indices;
    private int _used; // rectangles
    private int _pictures;
    private DrawList _shown = new();
    private RenderTarget2D? _kept;
    private SpriteBatch? _copier;

    public Renderer(GraphicsDevice device)
    {
        _device = device;
        _plain = QuickTexture.Create(device, 1, 1);
        _plain.SetData(0, _plain.Bounds, Backdrop, 0, Backdrop.Length);
        _effect = new(device);
        MakeRoom(FirstRoom);
    }

    /// <summary>To be filled with the next picture.</summary>
    public DrawList Next { get; private set; } = new();

    /// <summary>Finds out whether <see cref="Next"/> differs from what the window shows.</summary>
    public bool HasNews()
    {
        Next.MakeMarks();
        _changes.Clear();
        _changes.Compare(_shown, Next);
        return _changes.Regions.Length > 0;
    }

    /// <summary>Draws <see cref="Next"/> and begins a new one.</summary>
    /// <param name="whole">The window may have lost what it showed.</param>
    /// <param name="isToBeSaved">See <see cref="Save"/>.</param>
    public void Draw(bool whole, bool isToBeSaved)
    {
        var view = _device.PresentationParameters.Bounds;
        if (_windowKeepsPicture && !isToBeSaved)
            DrawOnWindow(view, whole);
        else
            DrawOnKept(view);
        (Next, _shown) = (_shown, Next);
        Next.Clear();
    }

    /// <summary>Saves what a player sees as a PNG. A window that the system hasn't shown yet makes no difference.</summary>
    public void Save(string file)
    {
        if (_kept is null)
            return;
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        var pixels = new byte[_kept.Width * _kept.Height * 4];
        _kept.GetData(pixels);
        PngFile.Write(file, pixels, _kept.Width, _kept.Height);
    }

    public void Dispose()
    {
        _kept?.Dispose();
        _vertices?.Dispose();
        _indices?.Dispose();
        _plain.Dispose();
        _effect.Dispose();
        _copier?.Dispose();
        _clipped.Dispose();
    }

    private void DrawOnWindow(Rectangle view, bool whole)
    {
        _kept?.Dispose();
        _kept = null;
        if (whole)
        {
            _changes.Clear();
            _changes.Add(view);
        }

        if (_changes.Regions.Length > 0)
            Repair(view);
    }

    private void DrawOnKept(Rectangle view)
    {
        if (_kept?.Bounds != view)
        {
            _kept?.Dispose();
            _kept = QuickTexture.Create(() => new RenderTarget2D(
                _device, view.Width, view.Height, false, SurfaceFormat.Color, DepthFormat.None, 0, RenderTargetUsage.PreserveContents));
            _changes.Clear();
            _changes.Add(view);
        }

        if (_changes.Regions.Length > 0)
        {
            _device.SetRenderTarget(_kept);
            Repair(view);
            _device.SetRenderTarget(null);
        }

        _copier ??= new(_device);
        _copier.Begin(SpriteSortMode.Deferred, BlendState.Opaque, SamplerState.PointClamp);
        _copier.Draw(_kept, Vector2.Zero, Color.White);
        _copier.End();
    }

    private void Repair(Rectangle view)
    {
        _repair.Clear();
        foreach (var region in _changes.Regions)
            _repair.AddWithin(region, Next, _plain);

        var first = Upload(_repair);
        var isRehearsal = ++_pictures == RehearsedPicture;
        if (_pictures == RehearsedPicture + 1)
            Sdl.ForgetShaderCompiler();
        _effect.Parameters[PictureEffect.View].SetValue(new Vector4(2f / view.Width, -2f / view.Height, 0, 0));
        _device.DepthStencilState = DepthStencilState.None;
        _device.RasterizerState = _clipped;
        _device.SamplerStates[0] = SamplerState.LinearClamp;
        _device.SetVertexBuffer(_vertices);
        _device.Indices = _indices;
        for (var i = 0; i < _repair.Batches.Count; i++)
        {
            var batch = _repair.Batches[i];
            _device.BlendState = batch.Covers ? BlendState.Opaque : BlendState.AlphaBlend;
            _device.ScissorRectangle = batch.Clip;
            _device.Textures[0] = batch.Texture;
            var technique = batch.IsToned || isRehearsal ? PictureEffect.Toned
                : batch.IsInked ? PictureEffect.Inked
                : PictureEffect.Plain;
            _effect.Techniques[technique].Passes[0].Apply();
            _device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, (first + batch.First) * 6, batch.Count * 2);
        }
    }

    /// <summary>Puts the corners behind those of the last pictures, which may still be in use; a new buffer each time would cost more.</summary>
    /// <returns>The place of the first rectangle.</returns>
    private int Upload(DrawList list)
    {
        MakeRoom(list.Count);
        var isFull = (_used + list.Count) * 4 > _vertices!.VertexCount;
        var first = isFull ? 0 : _used;
        var stride = VertexPositionColorTexture.VertexDeclaration.VertexStride;
        _vertices.SetData(first * 4 * stride, list.Corners, 0, list.Count * 4, stride, isFull ? SetDataOptions.Discard : SetDataOptions.NoOverwrite);
        _used = first + list.Count;
        return first;
    }

    private void MakeRoom(int rectangles)
    {
        if (_vertices is not null && rectangles * 4 <= _vertices.VertexCount)
            return;
        var room = Math.Max(rectangles * 2, FirstRoom);
        _used = 0;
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
