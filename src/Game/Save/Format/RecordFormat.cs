namespace FiveChairs.Game;

/// <summary>
/// Turns records into bytes and back, in the Protocol Buffers wire format. Bytes that hold no such record are an
/// <see cref="InvalidDataException"/>, and so is a record with a null entry or an undefined enumeration value.
/// </summary>
public static class RecordFormat
{
    private const int GeneralField = 1;
    private const int CampaignField = 2;
    private const int LedgerField = 3;

    public static byte[] Encode(object record) => Encode(record, new());

    public static T Decode<T>(byte[] bytes)
        where T : class, new() => Decode<T>(bytes, new());

    /// <summary>
    /// Whether these are just the bytes that the game writes for the record in them, or an earlier version did, which knew
    /// fewer members. Damage can leave a record readable, with other numbers in it; then this is false.
    /// </summary>
    public static bool IsIntact<T>(byte[] bytes)
        where T : class, new()
    {
        var reading = new Reading();
        var record = Decode<T>(bytes, reading);
        return Encode(record).AsSpan().SequenceEqual(bytes) || Encode(record, new() { Members = reading.Members }).AsSpan().SequenceEqual(bytes);
    }

    /// <summary>The format version of a save file that may hold things unknown here; 0 when it has none.</summary>
    public static int VersionOf(byte[] bytes)
    {
        try
        {
            var outer = new SaveData.General();
            RecordTable.Of(typeof(SaveData.SaveFile)).Read(new(bytes, new()), outer);
            return outer.CompatibilityVersion;
        }
        catch (InvalidDataException)
        {
            return 0;
        }
    }

    private static byte[] Encode(object record, FieldWriter writer)
    {
        if (record is SaveData.SaveFile)
        {
            writer.Tag(FieldOf(record), WireType.Bytes);
            writer.Message(record, RecordTable.Of(record.GetType()).Write);
            RecordTable.Of(typeof(SaveData.SaveFile)).Write(writer, record);
        }
        else
        {
            RecordTable.Of(record.GetType()).Write(writer, record);
        }

        return writer.Written.ToArray();
    }

    private static T Decode<T>(byte[] bytes, Reading reading)
        where T : class, new()
    {
        var record = new T();
        var reader = new FieldReader(bytes, reading);
        if (record is SaveData.SaveFile)
            ReadFile(reader, record);
        else
            RecordTable.Of(typeof(T)).Read(reader, record);
        return record;
    }

    /// <summary>Whether a save file can begin with these bytes: its record's field, the length, and the first member, which is always written.</summary>
    public static bool IsBeginning(ReadOnlySpan<byte> start)
    {
        var lengthEnd = 1 + start[1..].IndexOfAnyInRange((byte)0, (byte)0x7F);
        return lengthEnd is >= 1 and < 6 && (start[0], start[lengthEnd + 1]) is
            ((GeneralField << 3) | (int)WireType.Bytes, (1 << 3) | (int)WireType.Bytes) // a time
            or ((CampaignField << 3) | (int)WireType.Bytes or (LedgerField << 3) | (int)WireType.Bytes, 1 << 3);
    }

    private static int FieldOf(object record) => record switch
    {
        SaveData.General => GeneralField,
        LedgerState => LedgerField,
        _ => CampaignField,
    };

    // What the file holds stands in its first field; the file's own members follow.
    private static void ReadFile(FieldReader reader, object record)
    {
        var kind = FieldOf(record);
        var again = reader;
        var found = false;
        while (reader.Next(out var field, out var wire))
        {
            if (field == kind && wire == WireType.Bytes)
                RecordTable.Of(record.GetType()).Read(reader.Message(), record);
            else if (!found || field is GeneralField or CampaignField or LedgerField)
                throw new InvalidDataException($"The file holds no {record.GetType().Name} record where it should");
            else
                reader.Skip(field, wire);
            found = true;
        }

        if (!found)
            throw new InvalidDataException("The file is empty");
        RecordTable.Of(typeof(SaveData.SaveFile)).Read(again, record);
    }
}
