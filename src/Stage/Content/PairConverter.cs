/*
 * Lets System.Text.Json read and write a Vector2 as a list of two numbers, X first.
 */
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace FiveChairs.Stage;

/// <summary>Content writes places and distances as [x, y].</summary>
internal sealed class PairConverter : JsonConverter<Vector2>
{
    /// <summary>
    /// The pattern fits exactly two numbers, so [1], [1, 2, 3] and null all end in the exception.
    /// </summary>
    public override Vector2 Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        JsonSerializer.Deserialize<float[]>(ref reader, options) is [var x, var y] ? new(x, y) : throw new JsonException("must be [x, y]");

    public override void Write(Utf8JsonWriter writer, Vector2 value, JsonSerializerOptions options)
    {
        writer.WriteStartArray();
        writer.WriteNumberValue(value.X);
        writer.WriteNumberValue(value.Y);
        writer.WriteEndArray();
    }
}
