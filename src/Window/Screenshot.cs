using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace FiveChairs.Window;

internal static class Screenshot
{
    /// <summary>Saves what was just drawn as a PNG.</summary>
    public static void Save(GraphicsDevice device, string file)
    {
        var view = device.PresentationParameters.Bounds;
        var pixels = new Color[view.Width * view.Height];
        device.GetBackBufferData(pixels);
        using var picture = new Texture2D(device, view.Width, view.Height);
        picture.SetData(pixels);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        using var stream = File.Create(file);
        picture.SaveAsPng(stream, view.Width, view.Height);
    }
}
