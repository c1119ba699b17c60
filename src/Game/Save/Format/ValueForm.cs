/*
 * Translates boxed values to and from the bytes that follow a tag, with one nested class for each
 * kind of value. Of picks the form by type, Wire tells which layout it uses, and Write and Read
 * are each other's inverse. Times and records are nested messages: a time goes through SaveTime, a
 * record through its RecordTable, which may lead to further records.
 */
using System.Runtime.CompilerServices;

namespace FiveChairs.Game;

/// <summary>How values of one type are written after their field's tag.</summary>
internal abstract class ValueForm(WireType wire)
{
    public WireType Wire { get; } = wire;

    /// <summary>What stands for a value that is missing in a dictionary's entry.</summary>
    public virtual object? Missing => null;

    /// <summary>
    /// Whatever matches no earlier case is taken for a record, so a new simple type needs its own
    /// case before the last. A negative int is sign-extended to 64 bits, and the cast back keeps
    /// the low 32: -1 becomes 18446744073709551615 and then -1 again.
    /// </summary>
    public static ValueForm Of(Type type) =>
        type == typeof(int) ? new Number<int>(value => (ulong)value, bits => (int)bits)
        : type == typeof(bool) ? new Number<bool>(value => value ? 1ul : 0, bits => bits != 0)
        : type == typeof(float) ? new Single()
        : type == typeof(string) ? new Text()
        : type == typeof(DateTime) ? new Time()
        : type.IsEnum ? new Choice(type)
        : new Record(type);

    public abstract void Write(FieldWriter writer, object value);

    /// <summary>Reads a value; a record is read into <paramref name="held"/> when there is one.</summary>
    public abstract object Read(ref FieldReader reader, object? held);

    private sealed class Number<T>(Func<T, ulong> toBits, Func<ulong, T> fromBits) : ValueForm(WireType.Varint)
        where T : struct
    {
        public override object Missing => default(T);

        public override void Write(FieldWriter writer, object value) => writer.Varint(toBits((T)value));

        public override object Read(ref FieldReader reader, object? held) => fromBits(reader.Varint());
    }

    private sealed class Single() : ValueForm(WireType.Fixed32)
    {
        public override void Write(FieldWriter writer, object value) => writer.Float((float)value);

        public override object Read(ref FieldReader reader, object? held) => reader.Float();
    }

    private sealed class Text() : ValueForm(WireType.Bytes)
    {
        public override void Write(FieldWriter writer, object value) => writer.Text((string)value);

        public override object Read(ref FieldReader reader, object? held) => reader.Text();
    }

    private sealed class Time() : ValueForm(WireType.Bytes)
    {
        public override object Missing => default(DateTime);

        public override void Write(FieldWriter writer, object value) => writer.Message((DateTime)value, SaveTime.Write);

        public override object Read(ref FieldReader reader, object? held) => SaveTime.Read(reader.Message());
    }

    private sealed class Choice(Type type) : ValueForm(WireType.Varint)
    {
        /// <summary>
        /// Unboxing to int needs an enum that is based on int, and ToDictionary throws if two names
        /// share a number.
        /// </summary>
        private readonly Dictionary<int, object> _values =
            Enum.GetValues(type).Cast<object>().ToDictionary(value => (int)value);

        /// <summary>
        /// The member numbered 0, or null if the enum has none.
        /// </summary>
        public override object? Missing => _values.GetValueOrDefault(0);

        /// <summary>
        /// A number without a member is refused here already, because Read would reject it and the
        /// save couldn't be loaded.
        /// </summary>
        public override void Write(FieldWriter writer, object value) =>
            writer.Varint(_values.ContainsKey((int)value)
                ? (ulong)(int)value
                : throw new InvalidDataException($"{value} is no {type.Name}"));

        public override object Read(ref FieldReader reader, object? held)
        {
            var number = (int)reader.Varint();
            return _values.TryGetValue(number, out var value) ? value : throw new InvalidDataException($"{number} is no {type.Name}");
        }
    }

    private sealed class Record(Type type) : ValueForm(WireType.Bytes)
    {
        // Made late: making all tables at once would never end if a record held its own kind.
        private RecordTable Table => field ??= RecordTable.Of(type);

        public override void Write(FieldWriter writer, object value) => writer.Message(value, Table.Write);

        public override object Read(ref FieldReader reader, object? held)
        {
            // Records can nest as deep as the bytes say. This throws an exception that can be
            // caught, where a stack overflow would end the process.
            RuntimeHelpers.EnsureSufficientExecutionStack();
            // A new record needs a public constructor without parameters. Its initializers run
            // first, so members that the bytes lack keep their defaults.
            held ??= Activator.CreateInstance(type)!;
            Table.Read(reader.Message(), held);
            return held;
        }
    }
}
