/*
 * Turns JSON tokens into objects by recursion over the wanted type. Read chooses by type, and
 * lists, pairs and things call it again for their contents. Each method expects the reader on the
 * first token of its value and leaves it on the last, so the caller's next Read moves on
 * correctly. For a thing, ThingShape tells which fields exist and builds the object from the
 * collected values. Mistakes are thrown as JsonException without a line, which JsonFiles works out
 * from where the reader stopped.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Numerics;
using System.Text.Json;

namespace FiveChairs.Stage;

/// <summary>
/// Makes things of what people write. The runtime's own reader of JSON needs so much code for each kind of value that the
/// start of the game would wait for it.
/// </summary>
internal static class ThingReader
{
    // Special kinds of a thing stand in the same folder: { "kind": "summon", ... }.
    private const string KindField = "kind";

    /// <summary>
    /// Shared by all threads, as ContentFolder.Prepare reads kinds in the background.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, ThingShape> Shapes = [];

    /// <summary>Reads the value that the reader stands on.</summary>
    /// <param name="field">Where it stands, for the message about a wrong one.</param>
    public static object Read(ref Utf8JsonReader reader, Type type, string field)
    {
        // An int? is read as an int. Null is dealt with in ReadThing before this call, so a null
        // within a list of texts or numbers is a wrong value.
        type = Nullable.GetUnderlyingType(type) ?? type;
        var token = reader.TokenType;
        if (type == typeof(string))
            return (token == JsonTokenType.String ? reader.GetString() : null) ?? throw Wrong(field, "a text");
        if (type == typeof(bool))
            return token is JsonTokenType.True or JsonTokenType.False ? token == JsonTokenType.True : throw Wrong(field, "true or false");
        // Neither 7.5 nor 3000000000 fits an int, so both are refused rather than rounded or cut.
        if (type == typeof(int))
            return token == JsonTokenType.Number && reader.TryGetInt32(out var whole) ? whole : throw Wrong(field, "a whole number");
        if (type == typeof(float))
            return token == JsonTokenType.Number && reader.TryGetSingle(out var number) ? number : throw Wrong(field, "a number");
        if (type.IsEnum)
            return Choice(type, token == JsonTokenType.String ? reader.GetString() : null, field);
        if (type == typeof(Vector2))
            return ReadList(ref reader, typeof(float), field) is [float x, float y] ? new Vector2(x, y) : throw Wrong(field, "[x, y]");
        // Must come before the test for IList: arrays implement it too, but can't grow by Add.
        if (type.IsArray)
            return ReadArray(ref reader, type.GetElementType()!, field); // an array has one
        if (type.IsAssignableTo(typeof(IDictionary)))
            return ReadPairs(ref reader, type, field);
        // Needs a type with a parameterless constructor whose first generic argument is the type
        // of its items.
        if (type.IsAssignableTo(typeof(IList)))
            return ReadInto((IList)New(type), ref reader, type.GenericTypeArguments[0], field);
        var shape = ShapeOf(type);
        return shape.ReadsItself is { } own ? own(ref reader) : ReadThing(ref reader, shape, field);
    }

    private static object ReadThing(ref Utf8JsonReader reader, ThingShape shape, string field)
    {
        if (reader.TokenType != JsonTokenType.StartObject)
            throw Wrong(field, "{ ... }");
        // Looked up ahead, since the kind decides which fields are allowed, wherever it stands
        // among them. Without one, the base type's own shape is used.
        var kind = shape.Kinds.Count > 0 ? KindOf(reader) : null;
        if (kind is not null)
            shape = shape.Kinds.TryGetValue(kind, out var type) ? ShapeOf(type) : throw Wrong(KindField, $"one of {string.Join(", ", shape.Kinds.Keys)}");
        // Null means "not written". A written null is stored as ThingShape.Nothing, so the test
        // for doubled fields and Make's test for missing ones can tell them apart.
        var values = new object?[shape.Parts.Count];
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var name = reader.GetString()!; // it is a name
            // Only a type with special kinds gives this field its meaning; elsewhere "kind" is
            // looked up like other fields.
            if (kind is not null && name == KindField)
            {
                reader.Read();
                continue;
            }
            if (!shape.Parts.TryGetValue(name, out var part))
                throw new JsonException($"unknown field \"{name}\"; see {shape.Type.Name} for the fields there are");
            if (values[part.Index] is not null)
                throw Doubled(name);
            reader.Read();
            if (reader.TokenType != JsonTokenType.Null)
                values[part.Index] = Read(ref reader, part.Type, name);
            else if (part.MayBeNull)
                values[part.Index] = ThingShape.Nothing;
            else
                throw new JsonException($"{name} has a value of the wrong kind, null; leave it out instead");
        }
        return shape.Make(values);
    }

    /// <summary>
    /// The reader is a struct passed by value, so this moves a copy and the caller's stays at the
    /// opening brace.
    /// </summary>
    private static string? KindOf(Utf8JsonReader ahead)
    {
        while (ahead.Read() && ahead.TokenType == JsonTokenType.PropertyName)
        {
            var isKind = ahead.ValueTextEquals(KindField);
            ahead.Read();
            if (isKind)
                return ahead.TokenType == JsonTokenType.String ? ahead.GetString() : "";
            // Jumps over a whole object or list, so in { "drop": { "kind": "a" }, "kind": "summon"
            // } the answer is "summon".
            ahead.Skip();
        }
        return null;
    }

    private static ArrayList ReadList(ref Utf8JsonReader reader, Type type, string field) => (ArrayList)ReadInto(new ArrayList(), ref reader, type, field);

    /// <summary>
    /// The length isn't known until the list ends, so the items are collected first and then copied
    /// into an array of the right type.
    /// </summary>
    private static Array ReadArray(ref Utf8JsonReader reader, Type type, string field) => ReadList(ref reader, type, field).ToArray(type);

    /// <summary>Adds what the list has that the reader stands on.</summary>
    public static IList ReadInto(IList list, ref Utf8JsonReader reader, Type type, string field)
    {
        if (reader.TokenType != JsonTokenType.StartArray)
            throw Wrong(field, "a list in [ ... ]");
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
            list.Add(Read(ref reader, type, field));
        return list;
    }

    private static IDictionary ReadPairs(ref Utf8JsonReader reader, Type type, string field)
    {
        if (reader.TokenType != JsonTokenType.StartObject)
            throw Wrong(field, "{ ... }");
        var (pairs, keys, values) = ((IDictionary)New(type), type.GenericTypeArguments[0], type.GenericTypeArguments[1]);
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var name = reader.GetString()!; // it is a name
            // Keys other than enum values stay texts, so the key type must be string or an enum.
            var key = keys.IsEnum ? Choice(keys, name, field) : name;
            // Compares the converted key: for an enum, "Fire" and "fire" can be the same choice
            // and then count as doubled.
            if (pairs.Contains(key))
                throw Doubled(name);
            reader.Read();
            pairs.Add(key, Read(ref reader, values, name));
        }
        return pairs;
    }

    // By its name: a number would change its meaning with the next choice that the game gets.
    private static object Choice(Type type, string? name, string field)
    {
        // Enum.TryParse would also take "3" or "-1"; the test for a letter keeps numbers out.
        if (name is { Length: > 0 } && char.IsLetter(name[0])
            && (Enum.TryParse(type, name, ignoreCase: false, out var value) || Enum.TryParse(type, name, ignoreCase: true, out value)))
            return value; // the exact name first: HighSchool isn't Highschool
        throw Wrong(field, $"one of {string.Join(", ", Enum.GetNames(type))}");
    }

    private static object New(Type type) => Activator.CreateInstance(type)!; // null is for Nullable<T> only

    private static ThingShape ShapeOf(Type type) => Shapes.GetOrAdd(type, static type => new(type));

    private static JsonException Doubled(string name) => new($"{name} stands here a second time; keep one of the two");

    private static JsonException Wrong(string field, string right) => new($"{field} has a value of the wrong kind; must be {right}");
}
