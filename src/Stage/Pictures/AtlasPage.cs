using System.IO.Compression;

namespace FiveChairs.Stage;

/// <summary>A sheet that holds many sprites. Its pixels are read only when somebody wants to draw one of them.</summary>
public sealed record AtlasPage(string File, int Width, int Height)
{
    public int Bytes => Width * Height * 4;

    /// <summary>Fills the span with the page's pixels: rows from the top, red green blue alpha, premultiplied.</summary>
    public void ReadPixels(Span<byte> pixels)
    {
        using var packed = Open();
        Read(packed, pixels[..Bytes]);
    }

    /// <summary>Reads the page through a small buffer, some rows at a time: the first row and the number of rows that it holds now.</summary>
    public IEnumerable<(int Row, int Count)> ReadRows(byte[] buffer)
    {
        using var packed = Open();
        var most = buffer.Length / (Width * 4);
        for (var row = 0; row < Height; row += most)
        {
            var rows = Math.Min(most, Height - row);
            Read(packed, buffer.AsSpan(0, rows * Width * 4));
            yield return (row, rows);
        }
    }

    public static void WritePixels(string file, ReadOnlySpan<byte> pixels)
    {
        using var packed = new ZLibStream(System.IO.File.Create(file), CompressionLevel.Fastest);
        packed.Write(pixels);
    }

    private ZLibStream Open() => new(System.IO.File.OpenRead(File), CompressionMode.Decompress);

    private void Read(ZLibStream packed, Span<byte> pixels)
    {
        try
        {
            packed.ReadExactly(pixels);
        }
        catch (Exception e) when (e is EndOfStreamException or InvalidDataException)
        {
            throw new InvalidDataException($"{File}: broken off or damaged, must hold {Width} x {Height} pixels; build again", e);
        }
    }
}
