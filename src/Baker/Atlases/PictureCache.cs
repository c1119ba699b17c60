using System.Collections.Concurrent;
using System.IO.Compression;
using System.Runtime.InteropServices;
using FiveChairs.Baker.Drawing;
using SkiaSharp;

namespace FiveChairs.Baker.Atlases;

/// <summary>
/// Drawn pictures without their empty sides, one file each, named by the picture's key. Builds that run at the same
/// time may share the folder.
/// </summary>
public sealed class PictureCache(string folder)
{
    // Fainter pixels are the last breath of a blurred shadow.
    private const byte FaintestAlpha = 3;
    private static readonly TimeSpan Kept = TimeSpan.FromDays(7);

    private readonly ConcurrentDictionary<string, SKRectI> trimmed = new();

    /// <summary>Draws the picture unless that was done before.</summary>
    /// <returns>Whether it was drawn now.</returns>
    public bool Prepare(Picture picture)
    {
        var file = FileOf(picture);
        if (File.Exists(file))
        {
            using var drawn = File.OpenRead(file);
            Span<int> sides = stackalloc int[4];
            drawn.ReadExactly(MemoryMarshal.AsBytes(sides));
            trimmed[picture.Key] = new(sides[0], sides[1], sides[2], sides[3]);
            return false;
        }
        using var bitmap = picture.Draw();
        var bounds = bitmap.Bounds(FaintestAlpha);
        if (bounds.IsEmpty)
            bounds = new(0, 0, 1, 1);
        if (bounds.Width > Packer.PageSize || bounds.Height > Packer.PageSize)
        {
            throw new InvalidDataException(
                $"{bounds.Width} x {bounds.Height} pixels don't fit a page of {Packer.PageSize} x {Packer.PageSize}; give it a smaller detail");
        }

        trimmed[picture.Key] = bounds;
        Write(file, bitmap, bounds);
        return true;
    }

    public SKRectI Trimmed(Picture picture) => trimmed[picture.Key];

    /// <summary>Copies the picture's pixels to a place on a page.</summary>
    public void CopyTo(Picture picture, Span<byte> page, int pageWidth, SKPointI at)
    {
        using var file = File.OpenRead(FileOf(picture));
        file.Position = 4 * sizeof(int);
        using var pixels = new ZLibStream(file, CompressionMode.Decompress);
        var size = trimmed[picture.Key].Size;
        for (var y = 0; y < size.Height; y++)
            pixels.ReadExactly(page.Slice((((at.Y + y) * pageWidth) + at.X) * 4, size.Width * 4));
    }

    /// <summary>Forgets pictures that no build has used for days.</summary>
    public void Tidy(IEnumerable<Picture> used)
    {
        var now = TimeProvider.System.GetUtcNow().UtcDateTime;
        foreach (var picture in used)
            File.SetLastWriteTimeUtc(FileOf(picture), now);
        foreach (var file in Directory.EnumerateFiles(folder).Where(f => File.GetLastWriteTimeUtc(f) < now - Kept))
            File.Delete(file);
    }

    private static void Write(string file, SKBitmap bitmap, SKRectI bounds)
    {
        var half = $"{file}.{Environment.ProcessId}"; // moved when complete: another build may look for it
        using (var stream = File.Create(half))
        {
            stream.Write(MemoryMarshal.AsBytes<int>([bounds.Left, bounds.Top, bounds.Right, bounds.Bottom]));
            using var packed = new ZLibStream(stream, CompressionLevel.Fastest);
            var pixels = bitmap.GetPixelSpan();
            for (var y = bounds.Top; y < bounds.Bottom; y++)
                packed.Write(pixels.Slice((y * bitmap.RowBytes) + (bounds.Left * 4), bounds.Width * 4));
        }
        File.Move(half, file, overwrite: true);
    }

    private string FileOf(Picture picture) => Path.Combine(folder, picture.Key);
}
