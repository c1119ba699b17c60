namespace FiveChairs.Game.Tests;

/// <summary>Which sprites the art folder gives, without drawing them.</summary>
public static class DrawnPictures
{
    private static readonly HashSet<string> Names = Read(Path.Combine(TestGame.ContentFolder, "art"));

    /// <summary>A picture by its own name, or with a colour behind it.</summary>
    public static bool Has(string sprite) => Names.Contains(sprite) || (sprite.LastIndexOf('-') is > 0 and var end && Names.Contains(sprite[..end]));

    private static HashSet<string> Read(string art) =>
    [
        .. Directory.EnumerateFiles(art, "*.svg", SearchOption.AllDirectories).Select(static file => Path.GetFileNameWithoutExtension(file)),
        .. File.ReadLines(Path.Combine(art, "variants.txt")).Where(static line => line.Contains('=', StringComparison.Ordinal)).Select(static line => line.Split(" = ")[0]),
    ];
}
