/*
 * Draws one SVG picture, centres it in a square bitmap and writes that to each target in the
 * format its extension asks for. The .ico and .icns files hold a PNG for each listed size, while
 * the .bmp holds a single uncompressed image. The containers are put together byte by byte, so the
 * order of the writes is the file format.
 */
using System.Buffers.Binary;
using System.Text;
using FiveChairs.Baker.Atlases;
using FiveChairs.Baker.Drawing;
using SkiaSharp;

namespace FiveChairs.Baker;

/// <summary>The program's own picture, as Windows (.ico), macOS (.icns) and the open window (.bmp) want it.</summary>
public static class ProgramIcon
{
    private const float Density = 16;
    private const int WindowSize = 64;

    private static readonly int[] WindowsSizes = [16, 24, 32, 48, 64, 256];

    // Each size has its name.
    private static readonly (string Type, int Size)[] MacSizes = [("ic11", 32), ("ic12", 64), ("ic07", 128), ("ic08", 256), ("ic09", 512)];

    /// <summary>
    /// The picture is drawn once for all targets. An unknown extension throws only when its turn
    /// comes, after the targets before it have been written.
    /// </summary>
    public static void Draw(string picture, IEnumerable<string> targets)
    {
        using var icon = Square(File.ReadAllText(picture));
        foreach (var target in targets)
        {
            File.WriteAllBytes(target, Path.GetExtension(target) switch
            {
                ".ico" => ForWindows(icon),
                ".icns" => ForMac(icon),
                ".bmp" => ForWindow(icon),
                var other => throw new ArgumentException($"an icon is an .ico, .icns or .bmp, not {other}"),
            });
        }
    }

    private static SKBitmap Square(string svg)
    {
        var drawing = Picture.All(new("icon", ["icon"], [], null), [svg], new("icon", Density, Apart: true, Layers: false, Small: false)).First();
        using var whole = drawing.Draw();
        // Empty space around the drawing is dropped and the shorter side centred. If 300 x 200
        // pixels are used from (10, 20), the side is 300 and the drawing is put at (-10, 30),
        // which leaves 50 free rows above and below.
        var used = whole.Bounds();
        var side = Math.Max(used.Width, used.Height);
        var square = Bitmaps.New(side, side);
        using var canvas = new SKCanvas(square);
        canvas.Put(whole, ((side - used.Width) / 2) - used.Left, ((side - used.Height) / 2) - used.Top);
        return square;
    }

    /// <summary>
    /// Mipmaps matter when shrinking this far: linear filtering alone would skip most of the
    /// pixels.
    /// </summary>
    private static SKBitmap Sized(SKBitmap icon, int size) =>
        icon.Resize(new SKSizeI(size, size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));

    private static byte[] Png(SKBitmap icon, int size)
    {
        using var sized = Sized(icon, size);
        return sized.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    private static byte[] ForWindows(SKBitmap icon)
    {
        const int header = 6;
        const int entry = 16;
        const short isIcon = 1;
        const short planes = 1;
        const short bits = 32;
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write((short)0);
        writer.Write(isIcon);
        writer.Write((short)WindowsSizes.Length);
        // All pictures are encoded first, since the entries give their lengths and places ahead of
        // the data.
        var pictures = Array.ConvertAll(WindowsSizes, size => Png(icon, size));
        // Places count from the start of the file: with 6 sizes the first picture begins at 6 + 16
        // * 6 = 102, and each next one where the last ends.
        var place = header + (entry * pictures.Length);
        foreach (var (size, picture) in WindowsSizes.Zip(pictures))
        {
            writer.Write((byte)size); // 256 is written as 0
            writer.Write((byte)size);
            writer.Write((short)0);
            writer.Write(planes);
            writer.Write(bits);
            writer.Write(picture.Length);
            writer.Write(place);
            place += picture.Length;
        }

        foreach (var picture in pictures)
            writer.Write(picture);
        return file.ToArray();
    }

    private static byte[] ForMac(SKBitmap icon)
    {
        byte[] pictures = [.. MacSizes.SelectMany(kind => Named(kind.Type, Png(icon, kind.Size)))];
        return Named("icns", pictures);

        // A block is its four-letter type, a big-endian length and the content. The length counts
        // its own 8 bytes of heading too, so 100 bytes of content give 108. The whole file is such
        // a block around the others.
        static byte[] Named(string type, byte[] content)
        {
            var length = new byte[4];
            BinaryPrimitives.WriteInt32BigEndian(length, 8 + content.Length);
            return [.. Encoding.ASCII.GetBytes(type), .. length, .. content];
        }
    }

    private static byte[] ForWindow(SKBitmap icon)
    {
        const int header = 54;
        const int information = 40;
        const short planes = 1;
        const short bits = 32;
        using var sized = Sized(icon, WindowSize);
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write("BM"u8);
        // The file size relies on four bytes a pixel, as the loop below writes them.
        writer.Write(header + sized.ByteCount);
        writer.Write(0);
        writer.Write(header);
        writer.Write(information);
        writer.Write(WindowSize);
        writer.Write(WindowSize);
        writer.Write(planes);
        writer.Write(bits);
        // Fills the rest of the header with zeros, 24 bytes after the 30 written so far; zero also
        // stands for no compression.
        writer.Write(new byte[header - (int)file.Length]);
        // A positive height in the header means that rows are stored from the bottom up.
        for (var y = WindowSize - 1; y >= 0; y--)
        {
            for (var x = 0; x < WindowSize; x++)
            {
                var colour = sized.GetPixel(x, y); // as if nothing of it were transparent
                writer.Write([colour.Blue, colour.Green, colour.Red, colour.Alpha]);
            }
        }

        return file.ToArray();
    }
}
