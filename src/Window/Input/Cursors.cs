using FiveChairs.Stage;
using Microsoft.Xna.Framework.Graphics;
using Microsoft.Xna.Framework.Input;

namespace FiveChairs.Window;

/// <summary>Gives the mouse pointer the picture that the game asks for.</summary>
internal sealed class Cursors(GraphicsDevice device, Atlas atlas) : IDisposable
{
    // Pictures are drawn finer than a pointer needs.
    private const int Reduction = 2;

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
        var (width, height) = (sprite.Width / Reduction, sprite.Height / Reduction);
        var pixels = new byte[width * height * 4];
        for (var i = 0; i < pixels.Length; i++)
        {
            var (x, y, channel) = (i / 4 % width * Reduction, i / 4 / width * Reduction, i % 4);
            var sum = 0;
            for (var k = 0; k < Reduction * Reduction; k++)
                sum += whole[((((y + (k / Reduction)) * sprite.Width) + x + (k % Reduction)) * 4) + channel];
            pixels[i] = (byte)(sum / (Reduction * Reduction));
        }
        Unmultiply(pixels);
        using var texture = new Texture2D(device, width, height);
        texture.SetData(pixels);
        // The tip is the corner of the picture's place; its border lies outside.
        var tip = -sprite.Offset * sprite.Density / Reduction;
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
