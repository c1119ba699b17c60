using FiveChairs.Stage;
using Microsoft.Xna.Framework.Graphics;
using Microsoft.Xna.Framework.Input;

namespace FiveChairs.Window;

/// <summary>Gives the mouse pointer the picture that the game asks for.</summary>
internal sealed class Cursors(GraphicsDevice device, Atlas atlas) : IDisposable
{
    // From here on a display has so many lines that a pointer needs twice as many, too.
    private const int FineDisplay = 1800;

    // Pictures are drawn finer than a pointer needs.
    private readonly int _reduction = device.Adapter.CurrentDisplayMode.Height < FineDisplay ? 2 : 1;

    private readonly Dictionary<string, MouseCursor> _made = [];
    private string _shown = "";

    public void Show(string picture)
    {
        if (picture == _shown)
            return;
        _shown = picture;
        if (!_made.TryGetValue(picture, out var cursor))
            _made[picture] = cursor = atlas.Find(picture) is { } sprite ? Make(sprite) : MouseCursor.Arrow;
        Mouse.SetCursor(cursor);
    }

    public void Dispose()
    {
        foreach (var cursor in _made.Values.Where(c => c != MouseCursor.Arrow))
            cursor.Dispose();
    }

    private MouseCursor Make(SpriteData sprite)
    {
        var whole = sprite.ReadPixels();
        var (width, height) = (sprite.Width / _reduction, sprite.Height / _reduction);
        var pixels = new byte[width * height * 4];
        for (var i = 0; i < pixels.Length; i++)
        {
            var (x, y, channel) = (i / 4 % width * _reduction, i / 4 / width * _reduction, i % 4);
            var sum = 0;
            for (var k = 0; k < _reduction * _reduction; k++)
                sum += whole[((((y + (k / _reduction)) * sprite.Width) + x + (k % _reduction)) * 4) + channel];
            pixels[i] = (byte)(sum / (_reduction * _reduction));
        }
        Unmultiply(pixels);
        using var texture = new Texture2D(device, width, height);
        texture.SetData(pixels);
        // The tip is the corner of the picture's place; its border lies outside.
        var tip = -sprite.Offset * sprite.Density / _reduction;
        return MouseCursor.FromTexture2D(texture, Math.Max(0, (int)tip.X), Math.Max(0, (int)tip.Y));
    }

    // Systems want the colours of a pointer whole.
    private static void Unmultiply(Span<byte> pixels)
    {
        for (var i = 0; i < pixels.Length; i += 4)
        {
            var alpha = pixels[i + 3];
            for (var k = 0; k < 3 && alpha > 0; k++)
                pixels[i + k] = (byte)Math.Min(255, pixels[i + k] * 255 / alpha);
        }
    }
}
