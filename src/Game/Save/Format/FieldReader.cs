/*
 * Walks once through a span of bytes: Take cuts a piece off the front of what is left, and the
 * other reads come down to it. A caller asks Next for a tag, then must read or Skip that field's
 * content before asking again, else content is taken for a tag. Message gives a nested reader its
 * own bytes, while this one is already past them. A copy of the struct keeps its own place, so it
 * goes by ref wherever the caller must see the progress.
 */
using System.Buffers.Binary;
using System.Text;

namespace FiveChairs.Game;

/// <summary>Reads numbered fields of the Protocol Buffers wire format. Whatever can't be is an <see cref="InvalidDataException"/>.</summary>
internal ref struct FieldReader(ReadOnlySpan<byte> bytes, Reading reading)
{
    private const int DeepestGroup = 100;
    private const int LongestText = 100_000; // bytes
    private static readonly UTF8Encoding Utf8 = new(false, throwOnInvalidBytes: true);

    private ReadOnlySpan<byte> _left = bytes;

    /// <summary>What the whole file shares.</summary>
    public Reading Reading { get; } = reading;

    /// <summary>The number and layout of the next field; false at the end.</summary>
    public bool Next(out int field, out WireType type)
    {
        (field, type) = (0, default);
        if (_left.IsEmpty)
            return false;
        // The low three bits are the layout, the rest is the number: 10 gives field 1 with layout
        // 2.
        var tag = Varint();
        type = (WireType)(tag & 7);
        if (tag >> 3 is 0 or > 0x1FFFFFFF)
            throw new InvalidDataException($"{tag >> 3} is no field number");
        field = (int)(tag >> 3);
        return true;
    }

    public ulong Varint()
    {
        // Seven bits come from each byte, lowest first: AC 02 is 44 + (2 << 7) = 300. A byte below
        // 80 (hex) ends the number.
        ulong value = 0;
        for (var shift = 0; shift < 70; shift += 7)
        {
            var next = Take(1)[0];
            // The tenth byte has room for bit 63 alone.
            if (shift == 63 && next > 1)
                break;
            value |= (ulong)(next & 0x7F) << shift;
            if (next < 0x80)
                return value;
        }

        throw new InvalidDataException("A number is longer than 64 bits");
    }

    public float Float() => BinaryPrimitives.ReadSingleLittleEndian(Take(4));

    public ReadOnlySpan<byte> Bytes()
    {
        var length = Varint();
        // Compared as ulong before the cast: a huge length could turn into a negative int and
        // pass.
        if (length > (ulong)_left.Length)
            throw new InvalidDataException($"{length} bytes are announced, {_left.Length} are left");
        return Take((int)length);
    }

    /// <summary>Reads the message that stands here.</summary>
    public FieldReader Message() => new(Bytes(), Reading);

    public string Text()
    {
        var text = Bytes();
        if (text.Length > LongestText)
            throw new InvalidDataException($"A text has {text.Length} bytes, may have {LongestText}");
        try
        {
            return Utf8.GetString(text);
        }
        catch (DecoderFallbackException error)
        {
            throw new InvalidDataException("A text is not UTF-8", error);
        }
    }

    public void Skip(int field, WireType type, int depth = 0)
    {
        switch (type)
        {
            case WireType.Varint:
                Varint();
                break;
            case WireType.Fixed64:
                Take(8);
                break;
            case WireType.Bytes:
                Bytes();
                break;
            case WireType.Fixed32:
                Take(4);
                break;
            // At most 100 groups may nest, since the recursion would otherwise go as deep as the
            // file says, and a stack overflow can't be caught.
            case WireType.GroupStart when depth < DeepestGroup:
                while (Next(out var inner, out var innerType))
                {
                    // An end with another number goes on to Skip, which throws.
                    if (innerType == WireType.GroupEnd && inner == field)
                        return;
                    Skip(inner, innerType, depth + 1);
                }

                throw new InvalidDataException($"Group {field} has no end");
            default:
                throw new InvalidDataException($"Field {field} has the layout {(int)type}, which can't be");
        }
    }

    private ReadOnlySpan<byte> Take(int count)
    {
        if (count > _left.Length)
            throw new InvalidDataException("The data ends too early");
        var taken = _left[..count];
        _left = _left[count..];
        return taken;
    }
}
