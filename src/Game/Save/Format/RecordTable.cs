/*
 * Builds a table of a record type's marked properties by reflection and keeps it per type, so
 * writing and reading share one set of numbers. Write goes through the fields in ascending number,
 * while Read takes them in whatever order the bytes have and looks each up by number. A record
 * held by another comes back to Of through ValueForm and gets a table of its own.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace FiveChairs.Game;

/// <summary>The numbered members of one kind of record; writer and reader both go by it.</summary>
internal sealed class RecordTable
{
    private static readonly ConcurrentDictionary<Type, RecordTable> Tables = [];

    private readonly RecordField[] _fields;
    private readonly RecordField?[] _byNumber;

    private RecordTable(Type type)
    {
        _fields =
        [
            .. from member in type.GetProperties(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
               let mark = member.GetCustomAttribute<SaveFieldAttribute>()
               where mark is not null
               orderby mark.Number
               select new RecordField(mark.Number, member),
        ];
        // Indexed by number, with null in the gaps: numbers 1, 2 and 50 make 51 places. Max throws
        // for a type that has no marked property.
        _byNumber = new RecordField?[_fields.Max(field => field.Number) + 1];
        foreach (var field in _fields)
        {
            if (_byNumber[field.Number] is { } other)
                throw new InvalidOperationException($"{other} and {field} have the same number, {field.Number}");
            _byNumber[field.Number] = field;
        }
    }

    public static RecordTable Of(Type type) => Tables.GetOrAdd(type, static kind => new RecordTable(kind));

    public void Write(FieldWriter writer, object record)
    {
        foreach (var field in _fields)
        {
            // With Members null the comparison yields true, and every field is written.
            if (writer.Members?.Contains(field) != false)
                field.Write(writer, record);
        }
    }

    /// <summary>Reads into the given record: what the bytes lack keeps its value, what the table lacks is skipped.</summary>
    public void Read(FieldReader reader, object record)
    {
        while (reader.Next(out var number, out var wire))
        {
            if (number >= _byNumber.Length || _byNumber[number] is not { } field)
            {
                reader.Skip(number, wire);
                continue;
            }

            reader.Reading.Members.Add(field);
            field.Read(ref reader, wire, record);
        }
    }
}
