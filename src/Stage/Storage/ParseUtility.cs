using System.Globalization;

namespace FiveChairs.Stage;

/// <summary>Reads numbers and flags that people write into files: the same in every country.</summary>
public static class ParseUtility
{
    public static bool TryParseInt(string? text, out int value) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value);

    /// <summary>No commas: "1,5" would be 15.</summary>
    public static bool TryParseFloat(string? text, out float value) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value) && float.IsFinite(value);

    /// <summary>True, on or 1; false, off or 0.</summary>
    public static bool TryParseBool(string? text, out bool value)
    {
        var word = text?.Trim().ToLowerInvariant();
        value = word is "true" or "on" or "1";
        return value || word is "false" or "off" or "0";
    }
}
