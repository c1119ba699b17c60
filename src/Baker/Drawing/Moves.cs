/*
 * Parses the embedded moves.txt once into a table that leads from recipe and frame to the move of
 * each group. Frames lists what a recipe offers, and Of turns the moves for one group into an SVG
 * transform, in which the move of "all" surrounds the group's own. An empty string means that
 * nothing moves.
 */
using System.Globalization;
using System.Reflection;
using System.Xml.Linq;

namespace FiveChairs.Baker.Drawing;

/// <summary>The recipes of moves.txt: how the named groups of a figure move for a frame such as "attack-3".</summary>
public static class Moves
{
    private static readonly Dictionary<(string Recipe, string Frame), Dictionary<string, Move>> Table = Read();

    private readonly record struct Move(float X, float Y, float Turn, float Width, float Height)
    {
        /// <summary>
        /// SVG applies the last step first: the pivot goes to the origin, the shape is scaled and
        /// turned there, then goes back with the offset added.
        /// </summary>
        public string Around((float X, float Y) pivot) => FormattableString.Invariant(
            $"translate({pivot.X + X} {pivot.Y + Y})rotate({Turn})scale({Width} {Height})translate({-pivot.X} {-pivot.Y})");
    }

    public static IEnumerable<string> Frames(string recipe) => Table.Keys.Where(k => k.Recipe == recipe).Select(k => k.Frame);

    /// <summary>The transform of a top-level group. "head-hat" moves with "head" unless it has a move of its own.</summary>
    public static string Of(string recipe, string frame, string? group, XElement svg)
    {
        if (!Table.TryGetValue((recipe, frame), out var moves))
            return "";
        var box = svg.ViewBox();
        var feet = (box.MidX, box.Bottom);
        var transform = moves.TryGetValue("all", out var all) ? all.Around(feet) : "";
        // Drops the last word until a name has a move: head-hat-pin, head-hat, head. The first hit
        // wins, and moves of shorter names aren't added.
        for (var name = group; !string.IsNullOrEmpty(name); name = name.Contains('-') ? name[..name.LastIndexOf('-')] : null)
        {
            if (!moves.TryGetValue(name, out var move))
                continue;
            // The pivot is that of the group whose move was found, so a head-hat that moves with
            // head turns around the joint of head.
            var joint = svg.Elements().FirstOrDefault(e => (string?)e.Attribute("id") == name)?.Attribute("pivot");
            return transform + move.Around(joint?.Value.Numbers() is [var x, var y] ? (x, y) : feet);
        }
        return transform;
    }

    private static Dictionary<(string Recipe, string Frame), Dictionary<string, Move>> Read()
    {
        using var text = new StreamReader(Assembly.GetExecutingAssembly().GetManifestResourceStream("moves.txt")!); // embedded by the project file
        // A line "biped walk 2: head 0 -1 5" gives the frame walk-2, where head shifts up by 1 and
        // turns by 5 degrees at full size. A repeated frame, or a group repeated within a line,
        // throws.
        return text.ReadToEnd().Split('\n')
            .Where(line => line.Contains(':') && line[0] != '#')
            .Select(line => line.Split(':'))
            .ToDictionary(
                line => line[0].Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var recipe, var animation, var number]
                    ? (recipe, $"{animation}-{number}")
                    : throw new InvalidDataException($"moves.txt: \"{line[0]}\" must be recipe, animation and number"),
                line => line[1].Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(m => m.Split(' ')).ToDictionary(
                    m => m[0],
                    m => new Move(At(m, 1, 0), At(m, 2, 0), At(m, 3, 0), At(m, 4, 1), At(m, 5, 1))));

        static float At(string[] words, int index, float other) =>
            index < words.Length ? float.Parse(words[index], CultureInfo.InvariantCulture) : other;
    }
}
