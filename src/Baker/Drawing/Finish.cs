using System.Xml.Linq;

namespace FiveChairs.Baker.Drawing;

/// <summary>How the card is finished; lengths in canvas units.</summary>
/// <param name="Rim">Light and shade on the edges of each part.</param>
/// <param name="Cast">A part's shadow on the parts below.</param>
/// <param name="Line">Ink between parts.</param>
/// <param name="Ink">Ink around the figure.</param>
/// <param name="Border">Pale card around the ink.</param>
/// <param name="Thick">The visible side of the card.</param>
public sealed record Finish(float Rim, float Cast, float Line, float Ink, float Border, float Thick, bool Grain)
{
    private static readonly Dictionary<string, Finish> Kinds = new()
    {
        ["standee"] = new(0.9f, 1, 0.55f, 0.9f, 2, 1, true),
        ["icon"] = new(0.8f, 0.9f, 0.5f, 0.8f, 1.4f, 0.7f, true),
        ["ui"] = new(0.6f, 0.8f, 0.4f, 0.8f, 1.2f, 0.7f, false), // grain would stretch with it
        ["cutout"] = new(0.8f, 1, 0.55f, 0.9f, 0, 0, true),
        ["paper"] = new(0.9f, 3, 0, 0, 0, 0, true),
        ["flat"] = new(0, 0, 0, 0, 0, 0, false),
    };

    public static Finish Of(XElement svg)
    {
        var name = (string?)svg.Attribute("finish") ?? "standee";
        return Kinds.TryGetValue(name, out var finish)
            ? finish
            : throw new InvalidDataException($"finish \"{name}\" is not one of {string.Join(' ', Kinds.Keys)}");
    }
}
