/*
 * Hashes a record by walking its members with typed objects that are built by reflection once per
 * type and then reused. Of asks Form<T>.Usual, which is a Plain, Entries, Pairs or Record; a
 * Record goes through its Members, and each of those hands its value to the Form of its own type,
 * down to plain values. The HashCode travels by ref, since a copy would lose what was added. It is
 * seeded anew in each process, so stamps can only be compared within one run and don't belong in a
 * file.
 */
using System.Reflection;

namespace FiveChairs.Game;

/// <summary>
/// A number for all that a record holds, so that a changed record tells of itself. Every frame asks for it: it allocates
/// nothing. Members that aren't worth a write of their own don't count.
/// </summary>
internal static class RecordStamp
{
    /// <summary>
    /// The form follows the static type T, not the object's own: called with a base type, it would
    /// miss the members of the derived one.
    /// </summary>
    public static int Of<T>(T record)
        where T : class
    {
        var hash = default(HashCode);
        Form<T>.Usual.Add(ref hash, record);
        return hash.ToHashCode();
    }

    private static object Make(Type form, params Type[] of) => Activator.CreateInstance(form.MakeGenericType(of))!; // all are made here

    private abstract class Form<T>
    {
        /// <summary>
        /// Made at the first use of T. A Record's members look up their forms only in Add, so a
        /// record type that contains itself doesn't go round in circles here.
        /// </summary>
        public static readonly Form<T> Usual = (Form<T>)Find(typeof(T));

        public abstract void Add(ref HashCode hash, T value);

        /// <summary>
        /// A type with one argument must be a List and one with two a Dictionary; with any other
        /// the cast in Usual fails.
        /// </summary>
        private static object Find(Type type) => type.GetGenericArguments() switch
        {
            [var entry] => Make(typeof(Entries<>), entry),
            [var key, var value] => Make(typeof(Pairs<,>), key, value),
            _ when type == typeof(int) => new Plain<int>(), // those that are named are compiled ahead, the others while the game starts
            _ when type == typeof(float) => new Plain<float>(),
            _ when type == typeof(bool) => new Plain<bool>(),
            _ when type == typeof(DateTime) => new Plain<DateTime>(),
            _ when type.IsValueType || type == typeof(string) => Make(typeof(Plain<>), type),
            _ => Make(typeof(Record<>), type),
        };
    }

    private sealed class Plain<T> : Form<T>
    {
        public override void Add(ref HashCode hash, T value) => hash.Add(value);
    }

    private sealed class Entries<T> : Form<List<T>>
    {
        public override void Add(ref HashCode hash, List<T>? entries)
        {
            // The count keeps null (-1) apart from empty (0), and neighbouring lists apart: [1]
            // and [2, 3] add 1, 1, 2, 2, 3, but [1, 2] and [3] add 2, 1, 2, 1, 3.
            hash.Add(entries?.Count ?? -1);
            foreach (var entry in entries ?? [])
                Form<T>.Usual.Add(ref hash, entry);
        }
    }

    private sealed class Pairs<TKey, TValue> : Form<Dictionary<TKey, TValue>>
        where TKey : notnull
    {
        public override void Add(ref HashCode hash, Dictionary<TKey, TValue>? pairs)
        {
            hash.Add(pairs?.Count ?? -1);
            if (pairs is null)
                return;
            // Order counts: the same pairs in another order may give another stamp.
            foreach (var (key, value) in pairs)
            {
                Form<TKey>.Usual.Add(ref hash, key);
                Form<TValue>.Usual.Add(ref hash, value);
            }
        }
    }

    private sealed class Record<T> : Form<T>
        where T : class
    {
        /// <summary>
        /// Properties without the attribute are left out, and so are inherited ones: a change in
        /// them doesn't show in the stamp.
        /// </summary>
        private readonly Member<T>[] _members =
        [
            .. from member in typeof(T).GetProperties(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
               where member.GetCustomAttribute<SaveFieldAttribute>() is { CanWait: false }
               select MemberOf(member.PropertyType, member.GetMethod!), // each can be read
        ];

        public override void Add(ref HashCode hash, T? record)
        {
            hash.Add(record is not null);
            if (record is null)
                return;
            foreach (var member in _members)
                member.Add(ref hash, record);
        }

        private static Member<T> MemberOf(Type type, MethodInfo get) => type switch
        {
            _ when type == typeof(int) => new Member<T, int>(get), // as above
            _ when type == typeof(float) => new Member<T, float>(get),
            _ when type == typeof(bool) => new Member<T, bool>(get),
            _ when type == typeof(DateTime) => new Member<T, DateTime>(get),
            _ => (Member<T>)Activator.CreateInstance(typeof(Member<,>).MakeGenericType(typeof(T), type), get)!,
        };
    }

    private abstract class Member<T>
    {
        public abstract void Add(ref HashCode hash, T record);
    }

    private sealed class Member<T, TValue>(MethodInfo get) : Member<T>
    {
        /// <summary>
        /// A typed delegate returns the value unboxed; calling the MethodInfo itself would box each
        /// number, in every frame.
        /// </summary>
        private readonly Func<T, TValue> _get = get.CreateDelegate<Func<T, TValue>>();

        public override void Add(ref HashCode hash, T record) => Form<TValue>.Usual.Add(ref hash, _get(record));
    }
}
