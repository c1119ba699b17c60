using System.IO.Compression;

namespace FiveChairs.Stage;

/// <summary>A sheet that holds many sprites. Its pixels are read only when somebody wants to draw one of them.</summary>
public sealed record AtlasPage(string File, int Width, int Height)
{
    public int Bytes => Width * Height * 4;

    /// <summary>Fills the span with the page's pixels: rows from the top, red green blue alpha, premultiplied.</summary>
    public void ReadPixels(Span<byte> pixels)
    {
        using var packed = new ZLibStream(System.IO.File.OpenRead(File), CompressionMode.Decompress);
        try
        {
            packed.ReadExactly(pixels[..Bytes]);
        }
        catch (Exception e) when (e is EndOfStreamException or InvalidDataException)
        {
            throw new InvalidDataException($"{File}: broken off or damaged, must hold {Width} x {Height} pixels; build again", e);
        }
    }

    public static void WritePixels(string file, ReadOnlySpan<byte> pixels)
    {
        using var packed = new ZLibStream(System.IO.File.Create(file), CompressionLevel.Fastest);
        packed.Write(pixels);
    }
}
