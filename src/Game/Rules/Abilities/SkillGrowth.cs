using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace FiveChairs.Game;

/// <summary>
/// How a value of a skill grows, as written in content: 3 is the same at each level, "20 +8" starts with 20 and gains 8 a level,
/// and [1, 1, 2] lists a skill's few levels one by one.
/// </summary>
[JsonConverter(typeof(Reader))]
public sealed record SkillGrowth(float[] Values)
{
    // Enough for the highest level of the last play-through that still adds levels.
    private const int Levels = 39;

    public static SkillGrowth? Parse(string text)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return parts is [var start, ['+' or '-', ..] step] && Number(start) is { } first && Number(step) is { } each
            ? new([.. Enumerable.Range(0, Levels).Select(level => (float)(first + (each * level)))])
            : null;
    }

    private static decimal? Number(string text) =>
        decimal.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;

    private sealed class Reader : JsonConverter<SkillGrowth>
    {
        public override SkillGrowth Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) => reader.TokenType switch
        {
            JsonTokenType.Number => new([reader.GetSingle()]),
            JsonTokenType.StartArray => new(JsonSerializer.Deserialize<float[]>(ref reader, options) ?? []),
            JsonTokenType.String when Parse(reader.GetString() ?? "") is { } growth => growth,
            _ => throw new JsonException("a value must be a number, a list with one for each level, or a growth such as \"20 +8\""),
        };

        public override void Write(Utf8JsonWriter writer, SkillGrowth value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, value.Values, options);
    }
}
