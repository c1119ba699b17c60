/*
 * Turns a folder of SVG files and three text lists into the sprites that are to be drawn. The
 * constructor reads the folders' settings and finds the files; Pictures then expands files,
 * variants and colours found in content, in that order, and moves small pictures of the main menu
 * to a page group of their own. Mistakes in the lists or drawings are collected in Problems
 * instead of being thrown, so that one run reports many. Problems and MenuPages are complete only
 * after Pictures has returned.
 */
using System.Globalization;
using FiveChairs.Baker.Drawing;

namespace FiveChairs.Baker.Atlases;

/// <summary>The pictures that people draw: the files, the folders' settings and the list of variants.</summary>
public sealed class ArtFolder
{
    public const string FoldersFile = "folders.txt";
    public const string VariantsFile = "variants.txt";
    public const string MenuFile = "menu.txt";

    private const string MenuName = "menu";

    // Pixels. What is larger keeps its page, since it must leave memory alone.
    private const float MostTogether = 300_000;

    private readonly string path;
    /// <summary>
    /// By the path relative to the art folder, as Expand looks them up.
    /// </summary>
    private readonly Dictionary<string, FolderSettings> folders = [];
    /// <summary>
    /// From the name without its ending to the whole path. Names share one space across all
    /// folders, since variants and content name a picture without its folder.
    /// </summary>
    private readonly Dictionary<string, string> files = [];

    public ArtFolder(string path)
    {
        this.path = path;
        foreach (var (line, words) in Lines(FoldersFile))
        {
            // "heads 2 together small" is accepted; a fourth word other than layers or small is a
            // problem.
            if (words is not [var name, var density, var pages, ..] || !float.TryParse(density, CultureInfo.InvariantCulture, out var number)
                || pages is not ("together" or "apart") || words.Skip(3).Except(["layers", "small"]).Any())
            {
                Problems.Add(new(Path.Combine(path, FoldersFile), line, "must be: folder, pixels a unit, together or apart, perhaps layers and small"));
                continue;
            }
            folders[name] = new(name, number, pages == "apart", words.Contains("layers"), words.Contains("small"));
        }
        // In a fixed order, so that of two files with the same name the same one wins on every
        // machine.
        foreach (var file in Directory.EnumerateFiles(path, "*.svg", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            if (!files.TryAdd(Path.GetFileNameWithoutExtension(file), file))
                Problems.Add(new(file, 0, $"the name is taken by {files[Path.GetFileNameWithoutExtension(file)]}"));
        }
    }

    public List<ContentProblem> Problems { get; } = [];

    /// <summary>The pages with what the main menu shows, once <see cref="Pictures"/> has been called.</summary>
    public HashSet<string> MenuPages { get; } = [];

    /// <summary>Every sprite to be drawn: each file in all its frames, the variants, then the colours that content asks for.</summary>
    public IReadOnlyList<Picture> Pictures()
    {
        // Drawn is lazy and adds problems as it goes; the list makes it run once.
        var all = Drawn().ToList();
        var looks = new HashSet<string>();
        foreach (var (line, names) in Lines(MenuFile))
        {
            foreach (var name in names)
            {
                // Remembers the look, not the name: a sprite that looks the same under another
                // name must move along, or its pixels would be stored on two pages.
                if (all.Find(picture => picture.Name == name) is { } picture)
                    looks.Add(picture.Key);
                else
                    Problems.Add(new(Path.Combine(path, MenuFile), line, $"there is no sprite \"{name}\""));
            }
        }

        return [.. all.Select(picture => looks.Contains(picture.Key) ? ForMenu(picture) : picture)];
    }

    private Picture ForMenu(Picture picture)
    {
        var box = picture.Figure.ViewBox();
        // Density counts twice because this is an area: 200 by 300 units at density 2 are 240,000
        // pixels and move, at density 3 they are 540,000 and stay.
        var isLarge = box.Width * box.Height * picture.Density * picture.Density > MostTogether;
        var moved = isLarge ? picture : picture with { Pages = MenuName };
        MenuPages.Add(moved.Pages);
        return moved;
    }

    private IEnumerable<Picture> Drawn()
    {
        // Shared by the three sources, so an earlier one keeps the name: files, then variants,
        // then colours.
        var taken = new HashSet<string>();
        foreach (var (name, file) in files)
        {
            foreach (var picture in Expand(new(name, [name], [], null), file, 0))
                yield return picture;
            taken.Add(name);
        }
        var list = Path.Combine(path, VariantsFile);
        foreach (var (line, words) in Lines(VariantsFile))
        {
            // The order of the checks matters. HasRole and Expand look the files up without
            // asking, so missing ones must be found first. A name counts as taken even if a later
            // check refuses its variant.
            if (Variant.Read(words) is not { } variant)
                Problems.Add(new(list, line, "must be: name = picture+picture role:colour ... frame=state"));
            else if (!taken.Add(variant.Name))
                Problems.Add(new(list, line, $"the name \"{variant.Name}\" is taken"));
            else if (variant.Files.FirstOrDefault(f => !files.ContainsKey(f)) is { } missing)
                Problems.Add(new(list, line, $"there is no picture \"{missing}.svg\""));
            else if (variant.Colours.Keys.FirstOrDefault(role => !HasRole(variant, role)) is { } unused)
                Problems.Add(new(list, line, $"nothing in the picture has the colour \"{unused}\""));
            else
                foreach (var picture in Expand(variant, list, line))
                    yield return picture;
        }
        foreach (var (name, picture, colour) in ColoursInUse.In(Path.Combine(path, "..")))
        {
            // Passed over in silence, because many words in content only look like a picture with
            // a colour. The name is taken last, once the rest fits.
            if (!files.TryGetValue(picture, out var file) || Picture.MainRole(File.ReadAllText(file)) is not { } role || !taken.Add(name))
                continue;
            foreach (var sprite in Expand(new(name, [picture], new() { [role] = colour }, null), file, 0))
                yield return sprite;
        }
    }

    private bool HasRole(Variant variant, string role) =>
        variant.Files.Any(f => File.ReadAllText(files[f]).Contains($"${role}", StringComparison.Ordinal));

    private List<Picture> Expand(Variant variant, string where, int line)
    {
        // The first picture of a stack decides the settings for all of it. A file directly in the
        // art folder has the folder ".".
        var folder = Path.GetRelativePath(path, Path.GetDirectoryName(files[variant.Files[0]]) ?? path);
        if (!folders.TryGetValue(folder, out var settings))
        {
            Problems.Add(new(where, line, $"the folder \"{folder}\" is not in {FoldersFile}"));
            return [];
        }
        try
        {
            // Picture.All is partly lazy; spreading it here makes its exceptions arrive inside the
            // try.
            return [.. Picture.All(variant, [.. variant.Files.Select(f => File.ReadAllText(files[f]))], settings)];
        }
        catch (Exception e) when (e is InvalidDataException or System.Xml.XmlException or FormatException)
        {
            Problems.Add(new(where, line, e.Message));
            return [];
        }
    }

    /// <summary>
    /// Numbers the lines before it drops empty ones, so that problems name the line as an editor
    /// shows it. What follows a # is ignored.
    /// </summary>
    private IEnumerable<(int Line, string[] Words)> Lines(string file) =>
        File.ReadLines(Path.Combine(path, file))
            .Select((text, i) => (i + 1, text.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries)))
            .Where(line => line.Item2.Length > 0);
}
