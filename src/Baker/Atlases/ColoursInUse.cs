using System.Text.RegularExpressions;
using FiveChairs.Baker.Drawing;

namespace FiveChairs.Baker.Atlases;

/// <summary>
/// Sprites that content asks for by a picture's name and a colour, such as "item-sword-violet". Only these are made:
/// all pictures in all colours would fill the memory.
/// </summary>
public static partial class ColoursInUse
{
    /// <summary>The names with their picture and colour, in alphabetical order.</summary>
    public static IEnumerable<(string Name, string Picture, string Colour)> In(string content) =>
        Directory.EnumerateFiles(content, "*.json", SearchOption.AllDirectories)
            .SelectMany(file => NameInQuotes().Matches(File.ReadAllText(file)))
            .Select(match => (Name: match.Value.Trim('"'), Picture: match.Groups[1].Value, Colour: match.Groups[2].Value))
            .Where(use => Palette.Has(use.Colour))
            .Distinct()
            .OrderBy(use => use.Name, StringComparer.Ordinal);

    [GeneratedRegex("\"([a-z0-9_-]+)-([a-z]+)\"")]
    private static partial Regex NameInQuotes();
}
