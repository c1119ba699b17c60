using System.Runtime.CompilerServices;
using Microsoft.Xna.Framework.Graphics;

namespace FiveChairs.Window;

/// <summary>
/// Without a graphics card, the system has a quick way to draw upright rectangles, but only where textures keep blue
/// before red, as its windows do. MonoGame's keep red first.
/// </summary>
internal static class QuickTexture
{
    /// <summary>
    /// The system draws 1024 corners at a time.
    /// More than these rectangles would be split in the middle of one, and all then drawn the slow way.
    /// </summary>
    public const int MostRectangles = 1024 / 6;

    private const int Flat = 0x0DE1;
    private const int BoundFlat = 0x8069;
    private const int Colours = 0x1908;
    private const int BlueFirst = 0x80E1;
    private const int Bytes = 0x1401;

    private static readonly bool IsOfUse = Sdl.IsDrawnByProcessor;

    private delegate void Bind(int kind, int texture);

    private delegate void GetNumber(int name, out int value);

    private delegate void SetPicture(int kind, int level, int kept, int width, int height, int border, int order, int type, IntPtr pixels);

    /// <summary>A new, still empty texture. To be filled by rectangles: a whole picture at once would bring the usual order back.</summary>
    public static Texture2D Create(GraphicsDevice device, int width, int height) => IsOfUse
        ? Create(() =>
        {
            // MonoGame would take the whole room, only for it to be given back at once.
            var texture = new Texture2D(device, 1, 1);
            (Width(texture), Height(texture)) = (width, height);
            return texture;
        })
        : new(device, width, height);

    /// <param name="make">Makes a texture, which MonoGame leaves bound.</param>
    public static T Create<T>(Func<T> make)
        where T : Texture2D
    {
        if (!IsOfUse)
            return make();
        Sdl.GetDrawing<GetNumber>("glGetIntegerv")(BoundFlat, out var before);
        var texture = make();
        Sdl.GetDrawing<SetPicture>("glTexImage2D")(Flat, 0, Colours, texture.Width, texture.Height, 0, BlueFirst, Bytes, IntPtr.Zero);
        Sdl.GetDrawing<Bind>("glBindTexture")(Flat, before);
        return texture;
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "width")]
    private static extern ref int Width(Texture2D texture);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "height")]
    private static extern ref int Height(Texture2D texture);
}
