using System.Buffers.Binary;
using System.Text;

namespace FiveChairs.Game;

/// <summary>Writes numbered fields in the Protocol Buffers wire format.</summary>
internal sealed class FieldWriter
{
    private byte[] _bytes = new byte[16 * 1024];
    private int _length;

    /// <summary>Writes just these members of the records, as an earlier version did that knew no others; null for what is written today.</summary>
    public IReadOnlySet<RecordField>? Members { get; init; }

    public ReadOnlySpan<byte> Written => _bytes.AsSpan(0, _length);

    public void Tag(int field, WireType type) => Varint(((ulong)field << 3) | (uint)type);

    public void Varint(ulong value)
    {
        var room = Room(10);
        var used = 0;
        for (; value > 0x7F; value >>= 7)
            room[used++] = (byte)(value | 0x80);
        room[used++] = (byte)value;
        _length += used;
    }

    public void Float(float value)
    {
        BinaryPrimitives.WriteSingleLittleEndian(Room(4), value);
        _length += 4;
    }

    public void Text(string value)
    {
        var length = Encoding.UTF8.GetByteCount(value);
        Varint((uint)length);
        Encoding.UTF8.GetBytes(value, Room(length));
        _length += length;
    }

    /// <summary>A message of its own: its length, then what <paramref name="body"/> writes.</summary>
    public void Message<T>(T value, Action<FieldWriter, T> body)
    {
        var start = _length;
        body(this, value);
        var size = _length - start;

        // The length is as long as it needs to be, which shows only now: the body moves up.
        Varint((uint)size);
        Span<byte> prefix = stackalloc byte[_length - start - size];
        _bytes.AsSpan(start + size, prefix.Length).CopyTo(prefix);
        _bytes.AsSpan(start, size).CopyTo(_bytes.AsSpan(start + prefix.Length));
        prefix.CopyTo(_bytes.AsSpan(start));
    }

    private Span<byte> Room(int size)
    {
        if (_bytes.Length - _length < size)
            Array.Resize(ref _bytes, Math.Max(_bytes.Length * 2, _length + size));
        return _bytes.AsSpan(_length);
    }
}
