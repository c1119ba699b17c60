/*
 * Writes a texture as a PNG at its own size, creating the folder and replacing an existing file.
 */
using Microsoft.Xna.Framework.Graphics;

namespace FiveChairs.Window;

internal static class Screenshot
{
    /// <summary>Saves a picture as a PNG.</summary>
    public static void Save(Texture2D picture, string file)
    {
        // Made full first: a bare "a.png" has an empty folder name, which CreateDirectory rejects.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        using var stream = File.Create(file);
        picture.SaveAsPng(stream, picture.Width, picture.Height);
    }
}
