/*
 * Lists the frames that a figure's drawing can be made into, and makes one of them. All joins the
 * frames of the moves recipe with the words of the for and not attributes. Of takes one such name,
 * drops from a copy the parts not shown in it and wraps the remaining top-level parts in the
 * transforms from Moves.
 */
using System.Xml.Linq;

namespace FiveChairs.Baker.Drawing;

/// <summary>Makes one frame or state out of a figure's drawing.</summary>
public static class Frame
{
    /// <summary>The frames of its moves and the states that its parts name ("pressed", "angry").</summary>
    public static IEnumerable<string> All(XElement svg)
    {
        var moves = (string?)svg.Attribute("moves") is { } recipe ? Moves.Frames(recipe).ToArray() : [];
        if (svg.Attribute("moves") is { } named && moves.Length == 0)
            throw new InvalidDataException($"moves \"{named.Value}\" is no recipe of moves.txt");
        // A word that covers a frame of the moves is no state of its own: with attack-1 in the
        // recipe, "attack" adds nothing.
        var states = svg.Descendants()
            .SelectMany(e => new[] { (string?)e.Attribute("for"), (string?)e.Attribute("not") })
            .SelectMany(words => words?.Split(' ') ?? [])
            .Distinct()
            .Where(state => !moves.Any(move => Covers(state, move)));
        return moves.Concat(states);
    }

    public static XElement Of(XElement svg, string frame)
    {
        var figure = new XElement(svg);
        figure.Descendants().Where(e => !IsShown(e, frame)).ToList().ForEach(e => e.Remove());
        foreach (var polygon in figure.Descendants().Where(e => e.Name.LocalName == "polygon").ToList())
            Svg.RoundCorners(polygon);
        if ((string?)svg.Attribute("moves") is { } recipe)
        {
            foreach (var part in figure.Elements().Where(e => e.Name.LocalName != "defs").ToList())
            {
                // Pivots are looked up in svg, not in figure, where a part that is hidden or
                // already wrapped no longer stands at the top with its id. The wrapper repeats
                // finish because it is now the top-level element.
                if (Moves.Of(recipe, frame, (string?)part.Attribute("id"), svg) is { Length: > 0 } transform)
                    part.ReplaceWith(new XElement(part.Name.Namespace + "g", new XAttribute("transform", transform), part.Attribute("finish"), part));
            }
        }
        return figure;
    }

    /// <summary>for="a b": only in those frames; not="a b": in all others.</summary>
    private static bool IsShown(XElement part, string frame) =>
        ((string?)part.Attribute("for"))?.Split(' ').Any(word => Covers(word, frame)) != false
        && ((string?)part.Attribute("not"))?.Split(' ').Any(word => Covers(word, frame)) != true;

    /// <summary>"attack" means attack-1, attack-2 ...</summary>
    private static bool Covers(string word, string frame) => frame == word || frame.StartsWith(word + "-", StringComparison.Ordinal);
}
