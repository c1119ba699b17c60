using System.Numerics;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using FiveChairs.Baker.Drawing;
using SkiaSharp;

namespace FiveChairs.Baker.Atlases;

/// <summary>One sprite to be drawn.</summary>
/// <param name="Pages">The pages that it shares with others are named so.</param>
public sealed partial record Picture(string Name, string Pages, XElement Figure, float Density, Layer Layer)
{
    /// <summary>Equal for pictures that look the same; changes with the drawing and with the code that draws it.</summary>
    public string Key { get; } = Hash($"{Code} {Density} {Layer} {Figure}");

    private const string SmallSuffix = "-small";
    private const float SmallShare = 0.45f;
    private const float SmallLayersShare = 0.28f; // heads on lists are smaller still

    // Pixels. A picture as large as that would keep much memory busy for the buttons beside it.
    private const float MostShared = 30_000;

    // Seen for a blink.
    private const string BlankSuffix = "-blank-1";
    private const string BlankFrame = "hurt-1";
    private const float BlankShare = 0.5f;
    private const string Rest = "idle";

    private readonly Borders? slice = SliceOf(Figure);

    /// <summary>Changes with the code that finishes and packs a page.</summary>
    public static string PageCode { get; } = CodeOf(isPage: true);

    private static string Code { get; } = CodeOf(isPage: false);

    public static IEnumerable<Picture> All(Variant variant, string[] texts, FolderSettings folder)
    {
        var svg = Stack(texts, variant.Colours);
        var density = folder.Density * ((string?)svg.Attribute("detail") is { } detail ? detail.Numbers()[0] : 1);
        var box = svg.ViewBox();
        var isShared = !folder.Apart && box.Width * box.Height * density * density < MostShared;
        // The same look under another name shares the page of the picture itself.
        var own = variant.Colours.Count == 0 ? string.Join('+', variant.Files) : variant.Name;
        var pages = isShared ? folder.Name : own;
        Layer[] layers = folder.Layers ? [Layer.Edge, Layer.Fill] : [Layer.Whole];
        var smallDensity = density * (folder.Layers ? SmallLayersShare : SmallShare);
        var small = !folder.Small ? [] : layers.Select(layer =>
            new Picture(NameOf(variant.Name + SmallSuffix, layer), pages + SmallSuffix, Frame.Of(svg, variant.Frame ?? ""), smallDensity, layer));
        var isFighter = variant.Frame is null && Frame.All(svg).Contains(BlankFrame);
        if (isFighter)
        {
            var bare = Frame.Of(Stack(texts, variant.Colours, isBlank: true), BlankFrame);
            small = small.Append(new(variant.Name + BlankSuffix, PagesOf(BlankFrame), bare, density * BlankShare, Layer.Whole));
        }

        return small.Concat(
            from frame in variant.Frame is { } only ? [(Name: variant.Name, Frame: only)] : Frames(variant.Name, svg)
            let figure = Frame.Of(svg, frame.Frame)
            from layer in layers
            select new Picture(NameOf(frame.Name, layer), PagesOf(frame.Frame), figure, density, layer));

        static string NameOf(string name, Layer layer) => layer == Layer.Whole ? name : $"{name}-{layer.ToString().ToLowerInvariant()}";

        // Most of the time a figure only stands there; each of its other moves is loaded when it makes it.
        string PagesOf(string frame) => isFighter && frame.Length > 0 && !frame.StartsWith(Rest, StringComparison.Ordinal) ? $"{pages}-{frame}" : pages;
    }

    /// <summary>The role that a picture names first gives it its colour.</summary>
    public static string? MainRole(string text) => Roles(text).FirstOrDefault()?[0];

    public static string Hash(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)).AsSpan(0, 10));

    public SKBitmap Draw() => Paper.Draw(Figure, Density, Layer);

    /// <summary>Where the paper's grain shows on a page, if it does.</summary>
    public Grain? GrainAt(SKPointI at, SKRectI trimmed) =>
        Paper.HasGrain(Figure, Layer) ? new(at.X, at.Y, trimmed.Width, trimmed.Height, trimmed.Left, trimmed.Top, Density) : null;

    /// <summary>Where the sprite lies after its empty sides were cut off.</summary>
    public SpriteData Place(AtlasPage page, SKPointI at, SKRectI trimmed)
    {
        var box = Figure.ViewBox();
        var offset = (new Vector2(trimmed.Left, trimmed.Top) / Density) - new Vector2(Paper.MarginOf(Figure));
        return new(Name, page, at.X, at.Y, trimmed.Width, trimmed.Height, new(box.Width, box.Height), offset, Density, slice);
    }

    /// <summary>The name alone is the figure at rest.</summary>
    private static IEnumerable<(string Name, string Frame)> Frames(string name, XElement svg) =>
        [(name, svg.Attribute("moves") is null ? "" : "idle-1"), .. Frame.All(svg).Select(frame => ($"{name}-{frame}", frame))];

    private static XElement Stack(string[] texts, Dictionary<string, string> colours, bool isBlank = false)
    {
        XElement? all = null;
        foreach (var text in texts)
        {
            var roles = Roles(text).ToDictionary(role => role[0], role => role[^1]);
            foreach (var (role, colour) in colours)
                roles[role] = colour;
            var svg = XElement.Parse(Palette.Fill(isBlank ? WithoutPrint(text) : text, roles));
            if (all is null)
                all = svg;
            else
                all.Add(svg.Elements());
        }
        return all ?? throw new InvalidDataException("a sprite needs a picture");
    }

    /// <summary>Bare card: only what is drawn in ink stays.</summary>
    private static string WithoutPrint(string text) => PrintedColour().Replace(text, "$$cream");

    [GeneratedRegex(@"\$(?!ink\b)[a-z]+")]
    private static partial Regex PrintedColour();

    private static IEnumerable<string[]> Roles(string text) =>
        ((string?)XElement.Parse(text).Attribute("vars") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(role => role.Split(':'));

    private static Borders? SliceOf(XElement svg) => ((string?)svg.Attribute("slice"))?.Numbers() switch
    {
        null => null,
        [var left, var top, var right, var bottom] => new(left, top, right, bottom),
        _ => throw new InvalidDataException("slice must be left top right bottom"),
    };

    private static string CodeOf(bool isPage) => Hash(string.Concat(typeof(Picture).Assembly.GetManifestResourceNames()
        .Where(name => name.StartsWith("page-", StringComparison.Ordinal) == isPage).Order(StringComparer.Ordinal).Select(ReadResource)));

    private static string ReadResource(string name)
    {
        using var text = new StreamReader(typeof(Picture).Assembly.GetManifestResourceStream(name) ?? Stream.Null);
        return text.ReadToEnd();
    }
}
