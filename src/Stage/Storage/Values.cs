using System.Text.Json;

namespace FiveChairs.Stage;

/// <summary>Reads the flat JSON files of preferences and settings: names with texts, numbers and yes or no.</summary>
internal static class Values
{
    private static readonly JsonDocumentOptions Options =
        new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <exception cref="JsonException">The file isn't such a list.</exception>
    public static Dictionary<string, string> Read(string file)
    {
        using var document = JsonDocument.Parse(File.ReadAllBytes(file), Options);
        if (document.RootElement.ValueKind != JsonValueKind.Object)
            throw new JsonException("found no { ... } with names and values");
        var values = new Dictionary<string, string>(StringComparer.Ordinal);
        foreach (var value in document.RootElement.EnumerateObject())
        {
            if (value.Value.ValueKind is JsonValueKind.Object or JsonValueKind.Array or JsonValueKind.Null)
                throw new JsonException($"\"{value.Name}\" is {value.Value.GetRawText()}, must be a text, a number, true or false");
            values[value.Name] = value.Value.ToString();
        }
        return values;
    }

    public static bool? ToBool(string? text) => text switch
    {
        "1" => true,
        "0" => false,
        _ => bool.TryParse(text, out var value) ? value : null,
    };

    public static float? ToFloat(string? text) =>
        float.TryParse(text, System.Globalization.CultureInfo.InvariantCulture, out var value) && float.IsFinite(value) ? value : null;

    public static int? ToInt(string? text) =>
        int.TryParse(text, System.Globalization.CultureInfo.InvariantCulture, out var value) ? value : null;
}
