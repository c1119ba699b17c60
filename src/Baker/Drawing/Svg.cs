using System.Globalization;
using System.Text;
using System.Xml.Linq;
using SkiaSharp;

namespace FiveChairs.Baker.Drawing;

/// <summary>Reads the numbers and shapes of a picture's file.</summary>
public static class Svg
{
    private const float CornerLength = 2;

    public static float[] Numbers(this string text) =>
        [.. text.Split([' ', ',', '\n'], StringSplitOptions.RemoveEmptyEntries).Select(n => float.Parse(n, CultureInfo.InvariantCulture))];

    public static SKRect ViewBox(this XElement svg) =>
        ((string?)svg.Attribute("viewBox"))?.Numbers() is [var x, var y, var width, var height]
            ? SKRect.Create(x, y, width, height)
            : throw new InvalidDataException("the picture needs a viewBox of 4 numbers");

    /// <summary>Turns a polygon into a path with soft corners; attribute r is the corner length.</summary>
    public static void RoundCorners(XElement polygon)
    {
        var points = ((string?)polygon.Attribute("points") ?? "").Numbers().Chunk(2).Select(p => new SKPoint(p[0], p[^1])).ToArray();
        var length = polygon.Attribute("r") is { } r ? r.Value.Numbers()[0] : CornerLength;
        var path = new StringBuilder();
        for (var i = 0; i < points.Length; i++)
        {
            var corner = points[i];
            var from = Towards(corner, points[(i + points.Length - 1) % points.Length]);
            var to = Towards(corner, points[(i + 1) % points.Length]);
            path.Append(FormattableString.Invariant(
                $"{(i == 0 ? 'M' : 'L')}{from.X:0.###} {from.Y:0.###}Q{corner.X} {corner.Y} {to.X:0.###} {to.Y:0.###}"));
        }
        polygon.Name = polygon.Name.Namespace + "path";
        polygon.Attribute("points")?.Remove();
        polygon.Attribute("r")?.Remove();
        polygon.SetAttributeValue("d", path.Append('Z').ToString());

        // Never past the middle of an edge, or the next corner would begin before this one ends.
        SKPoint Towards(SKPoint corner, SKPoint next)
        {
            var edge = next - corner;
            var share = edge.Length == 0 ? 0 : Math.Min(length, edge.Length * 0.48f) / edge.Length;
            return new(corner.X + (edge.X * share), corner.Y + (edge.Y * share));
        }
    }
}
