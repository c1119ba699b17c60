using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text.Json;

namespace FiveChairs.Game;

/// <summary>Reads the records of <see cref="GameConfiguration"/> from JSON.</summary>
internal static class ConfigurationReader
{
    private const BindingFlags Public = BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase;

    public static readonly JsonDocumentOptions Options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>Answers the record with what the object says. What it doesn't name stays.</summary>
    /// <param name="unknown">Told of each field that no record has.</param>
    /// <exception cref="FormatException">A value is of the wrong kind.</exception>
    public static object Change(object record, JsonElement json, string place, Action<string>? unknown = null)
    {
        if (json.ValueKind != JsonValueKind.Object)
            throw Wrong(place, json, "{ ... }");
        var changed = Copy(record);
        foreach (var field in json.EnumerateObject())
        {
            var name = $"{place}.{field.Name}";
            if (changed.GetType().GetProperty(field.Name, Public) is not { CanWrite: true } property)
                unknown?.Invoke(name);
            else
                property.SetValue(changed, Read(field.Value, property.PropertyType, property.GetValue(changed), name, unknown));
        }

        return changed;
    }

    private static object Read(JsonElement json, Type type, object? present, string place, Action<string>? unknown)
    {
        var text = json.ValueKind == JsonValueKind.String ? json.GetString() : null;
        if (type == typeof(string))
            return text ?? throw Wrong(place, json, "a text");
        var word = text ?? json.GetRawText(); // "5" and "on" will do, too
        if (type == typeof(bool))
            return ParseUtility.TryParseBool(word, out var isOn) ? isOn : throw Wrong(place, json, "true or false");
        if (type == typeof(int))
            return ParseUtility.TryParseInt(word, out var whole) ? whole : throw Wrong(place, json, "a whole number");
        if (type == typeof(float))
            return ParseUtility.TryParseFloat(word, out var number) ? number : throw Wrong(place, json, "a number");
        if (type == typeof(TimeSpan))
            return TimeSpan.TryParse(text, CultureInfo.InvariantCulture, out var span) && span > TimeSpan.Zero ? span : throw Wrong(place, json, "a time such as \"8:00:00\" or \"1.00:00:00\"");
        if (type == typeof(DateTime))
            return DateTime.TryParse(text, CultureInfo.InvariantCulture, out var day) ? day : throw Wrong(place, json, "a day such as \"2030-12-13\"");
        if (type.IsEnum)
            return text is { Length: > 0 } && char.IsLetter(text[0]) && Enum.TryParse(type, text, out var choice) ? choice : throw Wrong(place, json, $"one of {string.Join(", ", Enum.GetNames(type))}");
        if (type.IsGenericType)
            return ReadList(json, type.GenericTypeArguments[0], place, unknown);
        return Change(present ?? Activator.CreateInstance(type)!, json, place, unknown); // null is for Nullable<T> only
    }

    private static IList ReadList(JsonElement json, Type type, string place, Action<string>? unknown)
    {
        if (json.ValueKind != JsonValueKind.Array)
            throw Wrong(place, json, "a list in [ ... ]");
        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(type))!; // as above
        foreach (var element in json.EnumerateArray())
            list.Add(Read(element, type, null, $"{place}[{list.Count}]", unknown));
        return list;
    }

    // What "with" calls.
    private static object Copy(object record) => record.GetType().GetMethod("<Clone>$")!.Invoke(record, null)!; // each record has it

    private static FormatException Wrong(string place, JsonElement found, string right) => new($"{place} is {found.GetRawText()}, must be {right}");
}
