using System.Globalization;
using System.Text.Json;

namespace FiveChairs.Game;

/// <summary>
/// How a value of a skill grows, as written in content: 3 is the same at each level, "20 +8" starts with 20 and gains 8 a level,
/// "20 +8 +3" gains only 3 from level 6 on, and [1, 1, 2] lists a skill's few levels one by one.
/// </summary>
public sealed record SkillGrowth(float[] Values) : IReadsItself<SkillGrowth>
{
    // Enough for the highest level of the last play-through that still adds levels.
    private const int Levels = 39;

    // Whoever goes on with the same skill after this one learns less from it.
    private const int LastEasyLevel = 5;

    private const string Wanted = "a value must be a number, a list with one for each level, or a growth such as \"20 +8\" or \"20 +8 +3\"";

    public static SkillGrowth? Parse(string text)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (parts is not [var start, ['+' or '-', ..] step, .. var later] || later is not ([] or [['+' or '-', ..]])
            || Number(start) is not { } first || Number(step) is not { } each || Number(later is [var last] ? last : step) is not { } slowly)
            return null;
        return new([.. Enumerable.Range(1, Levels).Select(ValueAt)]);

        float ValueAt(int level) => (float)(first + (each * (Math.Min(level, LastEasyLevel) - 1)) + (slowly * Math.Max(0, level - LastEasyLevel)));
    }

    private static decimal? Number(string text) =>
        decimal.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;

    public static SkillGrowth ReadFrom(ref Utf8JsonReader reader)
    {
        if (reader.TokenType == JsonTokenType.String && Parse(reader.GetString() ?? "") is { } growth)
            return growth;
        if (reader.TokenType == JsonTokenType.Number)
            return new([reader.GetSingle()]);
        if (reader.TokenType != JsonTokenType.StartArray)
            throw new JsonException(Wanted);
        List<float> values = [];
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
            values.Add(reader.TokenType == JsonTokenType.Number ? reader.GetSingle() : throw new JsonException(Wanted));
        return new([.. values]);
    }
}
