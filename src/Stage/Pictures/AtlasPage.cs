using System.IO.Compression;

namespace FiveChairs.Stage;

/// <summary>A sheet that holds many sprites. Its pixels are read only when somebody wants to draw one of them.</summary>
public sealed record AtlasPage(string File, int Width, int Height)
{
    public const string PackedEnding = ".page";

    /// <summary>Of a file that holds the pixels as they are: larger, but read at once.</summary>
    public const string PlainEnding = ".plain.page";

    public int Bytes => Width * Height * 4;

    public bool IsPlain => File.EndsWith(PlainEnding, StringComparison.Ordinal);

    /// <summary>Fills the span with the page's pixels: rows from the top, red green blue alpha, premultiplied.</summary>
    public void ReadPixels(Span<byte> pixels)
    {
        using var source = Open();
        Read(source, pixels[..Bytes]);
    }

    /// <summary>Reads the page through a small buffer, some rows at a time: the first row and the number of rows that it holds now.</summary>
    public IEnumerable<(int Row, int Count)> ReadRows(byte[] buffer)
    {
        using var source = Open();
        var most = buffer.Length / (Width * 4);
        for (var row = 0; row < Height; row += most)
        {
            var rows = Math.Min(most, Height - row);
            Read(source, buffer.AsSpan(0, rows * Width * 4));
            yield return (row, rows);
        }
    }

    public void WritePixels(ReadOnlySpan<byte> pixels)
    {
        var half = File + ".half"; // whoever is stopped must not leave half a page
        using (var file = System.IO.File.Create(half))
        using (Stream target = IsPlain ? file : new ZLibStream(file, CompressionLevel.Fastest))
            target.Write(pixels);
        System.IO.File.Move(half, File, overwrite: true);
    }

    private Stream Open()
    {
        var file = System.IO.File.OpenRead(File);
        return IsPlain ? file : new ZLibStream(file, CompressionMode.Decompress);
    }

    private void Read(Stream source, Span<byte> pixels)
    {
        try
        {
            source.ReadExactly(pixels);
        }
        catch (Exception e) when (e is EndOfStreamException or InvalidDataException)
        {
            throw new InvalidDataException($"{File}: broken off or damaged, must hold {Width} x {Height} pixels; build again", e);
        }
    }
}
