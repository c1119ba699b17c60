/*
 * Turns the colour names in a drawing's text into hex values. Fill finds each $name, follows it
 * through the given roles and takes the wanted step of the ramp it ends at; Has tells whether a
 * name is itself a ramp. With cloth given as red, $cloth-d becomes #8d2a3b.
 */
using System.Text.RegularExpressions;

namespace FiveChairs.Baker.Drawing;

/// <summary>The game's colours: each name is a ramp of a dark, a middle and a light step.</summary>
public static partial class Palette
{
    private static readonly Dictionary<string, string[]> Ramps = new()
    {
        ["ink"] = ["#1d1528", "#2b2038", "#4a3b5c"],
        ["cream"] = ["#dcc193", "#f6e6c6", "#fff7e2"],
        ["peach"] = ["#cf8263", "#f0b48c", "#ffd6b0"],
        ["tan"] = ["#9a5c3e", "#c88a5c", "#e5b07c"],
        ["umber"] = ["#5b3430", "#855040", "#ad7656"],
        ["red"] = ["#8d2a3b", "#c9443f", "#ee7a5c"],
        ["ember"] = ["#b3502f", "#e6813a", "#fbb060"],
        ["gold"] = ["#c07c2e", "#f2bb3f", "#ffe384"],
        ["leaf"] = ["#4f7842", "#82a850", "#b3cf6c"],
        ["pine"] = ["#27474a", "#3d6f5c", "#629873"],
        ["teal"] = ["#28616f", "#3c989b", "#76ccb9"],
        ["sky"] = ["#4070a4", "#69a6d0", "#a8d7e8"],
        ["blue"] = ["#313a70", "#4a5ca2", "#7488ca"],
        ["violet"] = ["#573a76", "#8759a4", "#b88aca"],
        ["rose"] = ["#a94a6d", "#dd7b92", "#f6b1b3"],
        ["wood"] = ["#663c32", "#96603f", "#c48d57"],
        ["stone"] = ["#5d596f", "#8a8797", "#bab7be"],
        ["steel"] = ["#6a7b93", "#a8b9c6", "#e2ecea"],
    };

    public static bool Has(string colour) => Ramps.ContainsKey(colour);

    /// <summary>Replaces $name, $name-d and $name-l; a role such as "cloth" stands for the ramp that it is given.</summary>
    public static string Fill(string svg, IReadOnlyDictionary<string, string> roles) => Name().Replace(svg, match =>
    {
        var name = match.Groups[1].Value;
        // Roles come before ramps, so a role named like a ramp replaces it. The limit of four hops
        // ends roles that point at each other; one that names itself ends at once.
        for (var i = 0; i < 4 && roles.TryGetValue(name, out var other) && other != name; i++)
            name = other;
        if (!Ramps.TryGetValue(name, out var ramp))
            throw new InvalidDataException($"colour \"{match.Value}\" is neither in vars nor one of {string.Join(' ', Ramps.Keys)}");
        return ramp[match.Groups[2].Value switch { "-d" => 0, "-l" => 2, _ => 1 }];
    });

    /// <summary>
    /// The closing \b keeps a suffix from matching inside a longer word: in $red-dark only $red is
    /// replaced. $red2 matches nothing and stays in the text.
    /// </summary>
    [GeneratedRegex(@"\$([a-z]+)(-d|-l)?\b")]
    private static partial Regex Name();
}
