using System.Buffers;
using FiveChairs.Stage;
using Microsoft.Xna.Framework.Graphics;

namespace FiveChairs.Window;

/// <summary>The atlas pages on the graphics card. Each is loaded when one of its sprites is first drawn.</summary>
internal sealed class Pages(GraphicsDevice device) : IDisposable
{
    private readonly Dictionary<(string File, bool Grey), Texture2D> _loaded = [];

    public Texture2D Of(AtlasPage page, bool grey)
    {
        if (!_loaded.TryGetValue((page.File, grey), out var texture))
            _loaded[(page.File, grey)] = texture = Load(page, grey);
        return texture;
    }

    public void Dispose()
    {
        foreach (var texture in _loaded.Values)
            texture.Dispose();
        _loaded.Clear();
    }

    private Texture2D Load(AtlasPage page, bool grey)
    {
        var pixels = ArrayPool<byte>.Shared.Rent(page.Bytes);
        try
        {
            page.ReadPixels(pixels);
            if (grey)
                TakeColours(pixels.AsSpan(0, page.Bytes));
            var texture = new Texture2D(device, page.Width, page.Height);
            texture.SetData(pixels, 0, page.Bytes);
            return texture;
        }
        catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            // The game can be played without some of its pictures.
            Log.Error($"{error.Message}; its pictures stay away");
            var nothing = new Texture2D(device, 1, 1);
            nothing.SetData([0]);
            return nothing;
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(pixels);
        }
    }

    private static void TakeColours(Span<byte> pixels)
    {
        for (var i = 0; i < pixels.Length; i += 4)
        {
            var grey = (byte)(((pixels[i] * 77) + (pixels[i + 1] * 150) + (pixels[i + 2] * 29)) >> 8);
            pixels[i..(i + 3)].Fill(grey);
        }
    }
}
