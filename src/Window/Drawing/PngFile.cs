/*
 * Writes a PNG of three chunks: the header, all rows packed into one piece of data, and an empty
 * end. Write puts them in the order that readers expect; Packed prepares the rows, and WriteChunk
 * adds length and check sum to each chunk. The pixels must fill exactly width * height * 4 bytes.
 */
using System.Buffers.Binary;
using System.IO.Compression;

namespace FiveChairs.Window;

/// <summary>Writes a picture as PNG, many times quicker than the window library does.</summary>
internal static class PngFile
{
    private static readonly uint[] CheckTable = [.. Enumerable.Range(0, 256).Select(static i => Shifted((uint)i))];

    /// <param name="pixels">Red, green, blue and alpha of each, in rows from the top.</param>
    public static void Write(string file, byte[] pixels, int width, int height)
    {
        using var stream = File.Create(file);
        stream.Write([0x89, .. "PNG\r\n"u8, 0x1a, (byte)'\n']);
        var header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        // The last three bytes stay 0: the usual packing and filters, and rows not interlaced.
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), height);
        (header[8], header[9]) = (8, 6); // bits a channel; with alpha
        WriteChunk(stream, "IHDR"u8, header);
        WriteChunk(stream, "IDAT"u8, Packed(pixels, width * 4));
        WriteChunk(stream, "IEND"u8, []);
    }

    private static byte[] Packed(byte[] pixels, int rowBytes)
    {
        using var packed = new MemoryStream();
        // Closed before the bytes are taken, as the packer writes its last ones only then.
        using (var packer = new ZLibStream(packed, CompressionLevel.Optimal))
        {
            for (var row = 0; row < pixels.Length; row += rowBytes)
            {
                // Each row begins with its filter; a picture of 2 by 2 thus packs 18 bytes, not
                // 16.
                packer.WriteByte(0); // as it is
                packer.Write(pixels, row, rowBytes);
            }
        }
        return packed.ToArray();
    }

    private static void WriteChunk(Stream stream, ReadOnlySpan<byte> kind, byte[] content)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, content.Length);
        stream.Write(number);
        // The check sum covers kind and content, the length only the content.
        byte[] chunk = [.. kind, .. content];
        stream.Write(chunk);
        var check = uint.MaxValue;
        foreach (var value in chunk)
            check = CheckTable[(byte)(check ^ value)] ^ (check >> 8);
        BinaryPrimitives.WriteUInt32BigEndian(number, ~check);
        stream.Write(number);
    }

    /// <summary>
    /// The CRC-32 remainder of one byte: 128 is shifted down to 1 in seven steps, and the eighth
    /// leaves 0xedb88320.
    /// </summary>
    private static uint Shifted(uint value)
    {
        for (var bit = 0; bit < 8; bit++)
            value = (value & 1) == 0 ? value >> 1 : (value >> 1) ^ 0xedb88320;
        return value;
    }
}
