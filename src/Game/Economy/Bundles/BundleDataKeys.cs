namespace FiveChairs.Game;

/// <summary>The words that tell how a bundle is sold, and the bundles that rules know by name.</summary>
public static class BundleDataKeys
{
    public const string Featured = "featured";
    public const string Hidden = "hidden";
    public const string Conditional = "conditional";
    public const string CharacterKit = "characterKit";
    public const string Repeatable = "repeatable";

    /// <summary>Followed by the oldest version of the game that knows what is in it.</summary>
    public const string MinVersionPrefix = "minVersion_";

    /// <summary>With <see cref="Featured"/>, the headings in the mall.</summary>
    public const string Premium = "premium";
    public const string Diamond = "diamond";

    public const string StarterKitId = "starter_kit";
    public const string AdvancedKitId = "advanced_kit";
    public const string LateBundleId = "late_bundle";

    public static bool IsTag(string word) => word is Featured or Hidden or Conditional or CharacterKit or Repeatable
        || word.StartsWith(MinVersionPrefix, StringComparison.Ordinal);

    /// <summary>Empty when any will do.</summary>
    public static string MinVersionOf(IEnumerable<string> tags) =>
        tags.FirstOrDefault(static tag => tag.StartsWith(MinVersionPrefix, StringComparison.Ordinal))?[MinVersionPrefix.Length..] ?? "";
}
