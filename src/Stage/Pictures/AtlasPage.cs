using System.IO.Compression;
using System.Runtime.InteropServices;

namespace FiveChairs.Stage;

/// <summary>A sheet that holds many sprites. Its pixels are read only when somebody wants to draw one of them.</summary>
public sealed record AtlasPage(string File, int Width, int Height)
{
    public const string PackedEnding = ".page";

    /// <summary>Of a file that is twice as large, and read several times as quickly: the first picture waits for it.</summary>
    public const string QuickEnding = ".quick.page";

    // Of 11: what comes after it takes much longer and saves little.
    private const int PackingEffort = 5;

    // 2 to this many bytes are unpacked in one go: more would halt whoever reads a page little by little.
    private const int PackingWindow = 20;

    public int Bytes => Width * Height * 4;

    public bool IsQuick => File.EndsWith(QuickEnding, StringComparison.Ordinal);

    /// <summary>Fills the span with the page's pixels: rows from the top, red green blue alpha, premultiplied.</summary>
    public void ReadPixels(Span<byte> pixels)
    {
        using var source = Open();
        var grain = ReadGrain(source);
        Read(source, pixels[..Bytes]);
        Put(grain, pixels[..Bytes], 0);
    }

    /// <summary>Reads the page through a small buffer, some rows at a time: the first row and the number of rows that it holds now.</summary>
    public IEnumerable<(int Row, int Count)> ReadRows(byte[] buffer)
    {
        using var source = Open();
        var grain = ReadGrain(source);
        var most = buffer.Length / (Width * 4);
        for (var row = 0; row < Height; row += most)
        {
            var rows = Math.Min(most, Height - row);
            Read(source, buffer.AsSpan(0, rows * Width * 4));
            Put(grain, buffer.AsSpan(0, rows * Width * 4), row);
            yield return (row, rows);
        }
    }

    /// <summary>Writes the file; the pixels of a quick one get their grain before.</summary>
    public void WritePixels(Span<byte> pixels, Grain[] grain)
    {
        var half = File + ".half"; // whoever is stopped must not leave half a page
        using (var file = System.IO.File.Create(half))
        {
            if (IsQuick)
            {
                Put(grain, pixels, 0);
                using var packing = new DeflateStream(file, CompressionLevel.SmallestSize);
                packing.Write(pixels);
            }
            else
            {
                file.Write(Pack([.. MemoryMarshal.AsBytes<int>([grain.Length]), .. MemoryMarshal.AsBytes(grain.AsSpan()), .. pixels]));
            }
        }

        System.IO.File.Move(half, File, overwrite: true);
    }

    private static ReadOnlySpan<byte> Pack(byte[] content)
    {
        var packed = new byte[BrotliEncoder.GetMaxCompressedLength(content.Length)];
        return BrotliEncoder.TryCompress(content, packed, out var size, PackingEffort, PackingWindow)
            ? packed.AsSpan(0, size)
            : throw new InvalidOperationException("The room for a packed page is too small.");
    }

    private Stream Open()
    {
        var file = System.IO.File.OpenRead(File);
        return IsQuick ? new DeflateStream(file, CompressionMode.Decompress) : new BrotliStream(file, CompressionMode.Decompress);
    }

    private Grain[] ReadGrain(Stream source)
    {
        if (IsQuick)
            return [];
        Span<int> count = stackalloc int[1];
        Read(source, MemoryMarshal.AsBytes(count));
        if (count[0] < 0 || count[0] > Width * Height)
            throw Damaged();
        var grain = new Grain[count[0]];
        Read(source, MemoryMarshal.AsBytes(grain.AsSpan()));
        return Array.TrueForAll(grain, part => part.Fits(Width, Height)) ? grain : throw Damaged();
    }

    private void Put(Grain[] grain, Span<byte> rows, int firstRow)
    {
        foreach (var part in grain)
            part.Put(rows, Width, firstRow);
    }

    private void Read(Stream source, Span<byte> pixels)
    {
        try
        {
            source.ReadExactly(pixels);
        }
        catch (Exception e) when (e is EndOfStreamException or InvalidDataException or InvalidOperationException)
        {
            throw Damaged(e);
        }
    }

    private InvalidDataException Damaged(Exception? cause = null) =>
        new($"{File}: broken off or damaged, must hold {Width} x {Height} pixels; build again", cause);
}
