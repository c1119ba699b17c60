namespace FiveChairs.Baker.Atlases;

/// <summary>A sprite made from one or more pictures, the lowest first, in given colours; of one frame or of all.</summary>
public sealed record Variant(string Name, string[] Files, Dictionary<string, string> Colours, string? Frame)
{
    /// <summary>Null when the words are no variant.</summary>
    public static Variant? Read(string[] words)
    {
        if (words is not [var name, "=", var files, .. var options])
            return null;
        var colours = new Dictionary<string, string>();
        string? frame = null;
        foreach (var option in options)
        {
            if (option.Split(':') is [var role, var colour])
                colours[role] = colour;
            else if (option.StartsWith("frame=", StringComparison.Ordinal))
                frame = option["frame=".Length..];
            else
                return null;
        }
        return new(name, files.Split('+'), colours, frame);
    }
}
