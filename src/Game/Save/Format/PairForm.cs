/*
 * Writes the key first and leaves out a null value; reads the two in any order, lets the last of a
 * repeated field win, and skips unknown fields.
 */
using System.Collections;

namespace FiveChairs.Game;

/// <summary>A dictionary's entry: a message with the key as field 1 and the value as field 2.</summary>
internal sealed class PairForm(ValueForm key, ValueForm value) : ValueForm(WireType.Bytes)
{
    public override void Write(FieldWriter writer, object pair) => writer.Message((DictionaryEntry)pair, (to, entry) =>
    {
        to.Tag(1, key.Wire);
        key.Write(to, entry.Key);
        if (entry.Value is null)
            return;
        to.Tag(2, value.Wire);
        value.Write(to, entry.Value);
    });

    public override object Read(ref FieldReader reader, object? held)
    {
        // Stands when field 2 is absent, as it is for a null value.
        var pair = new DictionaryEntry { Value = value.Missing };
        var readKey = key.Missing;
        // From here on the outer reader is past the whole entry.
        var inner = reader.Message();
        while (inner.Next(out var field, out var wire))
        {
            if (field == 1 && wire == key.Wire)
                readKey = key.Read(ref inner, null);
            else if (field == 2 && wire == value.Wire)
                pair.Value = value.Read(ref inner, null);
            else if (field is 1 or 2)
                throw new InvalidDataException($"A dictionary's entry has the layout {wire} in field {field}");
            else
                inner.Skip(field, wire);
        }

        // Fails only if the key's form has null for Missing; otherwise an entry without field 1
        // gets that value as its key.
        pair.Key = readKey ?? throw new InvalidDataException("A dictionary's entry has no key");
        return pair;
    }
}
