/*
 * Ties a property to its field number and to the ValueForm that knows its layout, chosen once in
 * the constructor. Write sends the whole member, while Read takes in a single field: for a list or
 * dictionary it runs once per entry and adds to what the record already holds. Values pass through
 * reflection as objects, so the layout is checked before anything is read.
 */
using System.Collections;
using System.Reflection;

namespace FiveChairs.Game;

/// <summary>One numbered member of a record. A list is written as a field for each entry, a dictionary as a message for each pair.</summary>
internal sealed class RecordField
{
    // No evening fills such a list; making its entries would only fill the memory.
    private const int MostEntries = 10_000;

    private readonly PropertyInfo _member;
    private readonly ValueForm _form;
    private readonly object? _untold; // a value that needs no word

    public RecordField(int number, PropertyInfo member)
    {
        Number = number;
        _member = member;
        var type = member.PropertyType;
        // One type argument means a list's entry, two a dictionary's key and value. Read relies on
        // it that a generic member is one of these.
        _form = type.GetGenericArguments() switch
        {
            [var entry] => ValueForm.Of(entry),
            [var key, var value] => new PairForm(ValueForm.Of(key), ValueForm.Of(value)),
            _ => ValueForm.Of(type),
        };
        // Only later additions may be left out when they equal a new record's value. For lower
        // numbers this stays null, which no value equals, so zeros are written too.
        if (number >= SaveFieldAttribute.FirstAddition)
            _untold = member.GetValue(Activator.CreateInstance(member.ReflectedType!)); // a property's type
    }

    public int Number { get; }

    private string Name => $"{_member.DeclaringType?.Name}.{_member.Name}";

    public override string ToString() => Name;

    public void Write(FieldWriter writer, object record)
    {
        switch (_member.GetValue(record))
        {
            // An empty list writes nothing either, so the file can't tell it from null.
            case null:
                break;
            case IDictionary pairs:
                foreach (DictionaryEntry pair in pairs)
                    WriteOne(writer, pair);
                break;
            case IList entries:
                foreach (var entry in entries)
                    WriteOne(writer, entry ?? throw new InvalidDataException($"{Name} holds an entry that is null"));
                break;
            // With Members set, even the usual value is written, because IsIntact compares with a
            // file in which that member stood.
            case var value when writer.Members is null && value.Equals(_untold):
                break;
            case var value:
                // Zeros too: a new record may start from another value.
                WriteOne(writer, value);
                break;
        }
    }

    public void Read(ref FieldReader reader, WireType wire, object record)
    {
        if (wire != _form.Wire)
            throw new InvalidDataException($"{Name} has the layout {wire} instead of {_form.Wire}");
        var held = _member.GetValue(record);
        if (!_member.PropertyType.IsGenericType)
        {
            _member.SetValue(record, _form.Read(ref reader, held));
            return;
        }

        if (held is null)
            _member.SetValue(record, held = Activator.CreateInstance(_member.PropertyType));
        // The 10,000th entry still fits; the next is refused before it is made.
        if (((ICollection)held!).Count == MostEntries)
            throw new InvalidDataException($"{Name} has more than {MostEntries} entries");
        reader.Reading.CountEntry();
        var entry = _form.Read(ref reader, null);
        // A repeated key is refused, not overwritten, so no pair of the file is lost silently.
        if (held is not IDictionary pairs)
            ((IList)held).Add(entry);
        else if (entry is DictionaryEntry pair && !pairs.Contains(pair.Key))
            pairs.Add(pair.Key, pair.Value);
        else
            throw new InvalidDataException($"{Name} has a key twice");
    }

    private void WriteOne(FieldWriter writer, object value)
    {
        writer.Tag(Number, _form.Wire);
        _form.Write(writer, value);
    }
}
