using System.Collections.Concurrent;

namespace FiveChairs.Stage;

/// <summary>All sprites of the game by name.</summary>
public sealed class Atlas
{
    private readonly Dictionary<string, SpriteData> sprites = [];
    private readonly ConcurrentDictionary<string, SpriteData[]> animations = new(); // tests share one atlas
    private readonly Lazy<string[]> names;

    public Atlas(IEnumerable<SpriteData> all)
    {
        foreach (var sprite in all)
            sprites[sprite.Name] = sprite;
        names = new(() => [.. sprites.Keys.Order(StringComparer.Ordinal)]);
    }

    /// <summary>In alphabetical order.</summary>
    public IReadOnlyList<string> Names => names.Value;

    /// <summary>The pages that hold their pixels as they are, for what is shown first.</summary>
    public IEnumerable<AtlasPage> QuickPages => sprites.Values.Select(static sprite => sprite.Page).Where(static page => page.IsQuick).Distinct();

    public static Atlas Read(string folder) => new(AtlasIndex.Read(folder));

    public SpriteData? Find(string name) => sprites.GetValueOrDefault(name);

    /// <summary>The sprites named by the prefix and a number, in the numbers' order: "bat-idle-1", "bat-idle-2" ... for "bat-idle-" or "bat-idle".</summary>
    public IReadOnlyList<SpriteData> Frames(string prefix)
    {
        if (animations.TryGetValue(prefix, out var known))
            return known;
        var first = Array.BinarySearch(names.Value, prefix, StringComparer.Ordinal);
        var frames = names.Value
            .Skip(first < 0 ? ~first : first)
            .TakeWhile(name => name.StartsWith(prefix, StringComparison.Ordinal))
            .Where(name => NumberIn(name) >= 0)
            .OrderBy(NumberIn)
            .Select(name => sprites[name]);
        return animations[prefix] = [.. frames];

        int NumberIn(string name) => int.TryParse(name.AsSpan(prefix.Length).TrimStart('-'), out var number) ? number : -1;
    }
}
