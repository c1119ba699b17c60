using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text;
using System.Text.Json;

namespace FiveChairs.Game;

/// <summary>Reads the records of <see cref="GameConfiguration"/> from JSON.</summary>
/// <remarks>Word by word, since the main menu waits for it: the runtime's documents take longer to get ready than to read.</remarks>
internal static class ConfigurationReader
{
    private const BindingFlags Public = BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase;

    private static readonly JsonReaderOptions Options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>The values of an object by their names, each as JSON.</summary>
    /// <exception cref="JsonException">There is no object, or a name stands in it twice.</exception>
    public static Dictionary<string, string> Split(ReadOnlySpan<byte> file)
    {
        var json = new Utf8JsonReader(file, Options);
        if (!json.Read() || json.TokenType != JsonTokenType.StartObject)
            throw new JsonException("found no { ... } with records");
        var values = new Dictionary<string, string>();
        while (json.Read() && json.TokenType == JsonTokenType.PropertyName)
        {
            var name = json.GetString()!; // it is a name
            json.Read();
            if (!values.TryAdd(name, Rest(ref json, file)))
                throw new JsonException($"\"{name}\" stands here a second time; keep one of the two");
        }

        json.Read(); // nothing may follow
        return values;
    }

    /// <summary>Answers the record with what the object says. What it doesn't name stays.</summary>
    /// <param name="unknown">Told of each field that no record has.</param>
    /// <exception cref="FormatException">A value is of the wrong kind.</exception>
    public static object Change(object record, string text, string place, Action<string>? unknown = null)
    {
        ReadOnlySpan<byte> file = Encoding.UTF8.GetBytes(text);
        var json = new Utf8JsonReader(file, Options);
        json.Read();
        var changed = Change(record, ref json, file, place, unknown);
        json.Read(); // nothing may follow
        return changed;
    }

    private static object Change(object record, ref Utf8JsonReader json, ReadOnlySpan<byte> file, string place, Action<string>? unknown)
    {
        if (json.TokenType != JsonTokenType.StartObject)
            throw Wrong(place, Rest(ref json, file), "{ ... }");
        var changed = Copy(record);
        while (json.Read() && json.TokenType == JsonTokenType.PropertyName)
        {
            var field = json.GetString()!; // it is a name
            var name = $"{place}.{field}";
            json.Read();
            if (changed.GetType().GetProperty(field, Public) is { CanWrite: true } property)
            {
                property.SetValue(changed, Read(ref json, file, property.PropertyType, property.GetValue(changed), name, unknown));
                continue;
            }

            unknown?.Invoke(name);
            json.Skip();
        }

        return changed;
    }

    private static object Read(ref Utf8JsonReader json, ReadOnlySpan<byte> file, Type type, object? present, string place, Action<string>? unknown)
    {
        if (type == typeof(IReadOnlyDictionary<string, string>))
        {
            var isObject = json.TokenType == JsonTokenType.StartObject;
            var records = Rest(ref json, file);
            return isObject ? Split(Encoding.UTF8.GetBytes(records)) : throw Wrong(place, records, "{ ... } with records");
        }

        if (type.IsGenericType)
            return ReadList(ref json, file, type.GenericTypeArguments[0], place, unknown);
        if (!IsPlain(type))
            return Change(present ?? Activator.CreateInstance(type)!, ref json, file, place, unknown); // null is for Nullable<T> only
        var text = json.TokenType == JsonTokenType.String ? json.GetString() : null;
        var found = Rest(ref json, file);
        if (type == typeof(string))
            return text ?? throw Wrong(place, found, "a text");
        var word = text ?? found; // "5" and "on" will do, too
        if (type == typeof(bool))
            return ParseUtility.TryParseBool(word, out var isOn) ? isOn : throw Wrong(place, found, "true or false");
        if (type == typeof(int))
            return ParseUtility.TryParseInt(word, out var whole) ? whole : throw Wrong(place, found, "a whole number");
        if (type == typeof(float))
            return ParseUtility.TryParseFloat(word, out var number) ? number : throw Wrong(place, found, "a number");
        if (type == typeof(TimeSpan))
        {
            var isTime = TimeSpan.TryParse(text, CultureInfo.InvariantCulture, out var span) && span > TimeSpan.Zero;
            return isTime ? span : throw Wrong(place, found, "a time such as \"8:00:00\" or \"1.00:00:00\"");
        }

        if (type == typeof(DateTime))
            return DateTime.TryParse(text, CultureInfo.InvariantCulture, out var day) ? day : throw Wrong(place, found, "a day such as \"2030-12-13\"");
        if (text is { Length: > 0 } && char.IsLetter(text[0]) && Enum.TryParse(type, text, out var choice))
            return choice;
        throw Wrong(place, found, $"one of {string.Join(", ", Enum.GetNames(type))}");
    }

    private static bool IsPlain(Type type) => type.IsValueType || type == typeof(string);

    private static IList ReadList(ref Utf8JsonReader json, ReadOnlySpan<byte> file, Type type, string place, Action<string>? unknown)
    {
        if (json.TokenType != JsonTokenType.StartArray)
            throw Wrong(place, Rest(ref json, file), "a list in [ ... ]");
        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(type))!; // as above
        while (json.Read() && json.TokenType != JsonTokenType.EndArray)
            list.Add(Read(ref json, file, type, null, $"{place}[{list.Count}]", unknown));
        return list;
    }

    // What "with" calls.
    private static object Copy(object record) => record.GetType().GetMethod("<Clone>$")!.Invoke(record, null)!; // each record has it

    /// <summary>Reads on to the end of the value, and answers all of it.</summary>
    private static string Rest(ref Utf8JsonReader json, ReadOnlySpan<byte> file)
    {
        var start = (int)json.TokenStartIndex;
        json.Skip();
        return Encoding.UTF8.GetString(file[start..(int)json.BytesConsumed]);
    }

    private static FormatException Wrong(string place, string found, string right) => new($"{place} is {found}, must be {right}");
}
