using System.Text.Json;
using System.Text.Json.Serialization;

namespace FiveChairs.Stage;

/// <summary>
/// Content writes a choice by its name. The library's own converter does too, but it needs so much code for each kind of choice that
/// the start has to wait for it.
/// </summary>
internal sealed class ChoiceConverter : JsonConverterFactory
{
    public override bool CanConvert(Type typeToConvert) => typeToConvert.IsEnum;

    public override JsonConverter? CreateConverter(Type typeToConvert, JsonSerializerOptions options) =>
        (JsonConverter?)Activator.CreateInstance(typeof(Of<>).MakeGenericType(typeToConvert));

    private static object Find(Type type, string? name) =>
        name is { Length: > 0 } && char.IsLetter(name[0])
            && (Enum.TryParse(type, name, ignoreCase: false, out var value) || Enum.TryParse(type, name, ignoreCase: true, out value)) // HighSchool isn't Highschool
            ? value
            : throw new JsonException($"The JSON value could not be converted to {type}."); // the library's own words, which are explained later

    private sealed class Of<T> : JsonConverter<T>
        where T : struct, Enum
    {
        public override T Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            (T)Find(typeof(T), reader.TokenType == JsonTokenType.String ? reader.GetString() : null);

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => writer.WriteStringValue(value.ToString());

        public override T ReadAsPropertyName(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            (T)Find(typeof(T), reader.GetString());

        public override void WriteAsPropertyName(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => writer.WritePropertyName(value.ToString());
    }

    /// <summary>For a property of any kind of choice: the library then needs no code for each kind.</summary>
    internal sealed class Boxed(Type type) : JsonConverter<object>
    {
        public override bool HandleNull => true; // a choice can't be nothing

        public override object Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            Find(type, reader.TokenType == JsonTokenType.String ? reader.GetString() : null);

        public override void Write(Utf8JsonWriter writer, object value, JsonSerializerOptions options) => writer.WriteStringValue(value.ToString());
    }
}
