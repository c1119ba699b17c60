namespace FiveChairs.Game;

/// <summary>What a party has done. The two counts go back to 0 after each answer.</summary>
public sealed record GetBundlesRequest
{
    public string ClientVersion { get; init; } = "";

    /// <summary>At the table, in all games together.</summary>
    public int SecondsPlayed { get; init; }

    /// <summary>Empty in the main menu; all that follows is, too.</summary>
    public string PlayThroughId { get; init; } = "";

    public IReadOnlyList<PartyMemberInfo> Party { get; init; } = [];

    /// <summary>The deepest floor since the last answer.</summary>
    public int MaxDungeonLevel { get; init; }

    /// <summary>Things made since the last answer.</summary>
    public int ItemsCrafted { get; init; }

    public IReadOnlyCollection<string> SeenBundles { get; init; } = [];

    public IReadOnlyCollection<string> BoughtBundles { get; init; } = [];

    /// <summary>Of those that must be unlocked.</summary>
    public IReadOnlyCollection<string> UnlockedClasses { get; init; } = [];

    public float AverageLevel => Party.Count == 0 ? 0 : (float)Party.Average(static member => member.Level);
}

/// <param name="Type">The figure.</param>
public sealed record PartyMemberInfo(string Type, string Race, string Class, int Level);

public sealed record BundlesStatusResponse : FunctionResponse
{
    public List<BundleInfo> Available { get; init; } = [];
}

/// <param name="TimeLeft">Of an offer that doesn't last.</param>
public sealed record BundleInfo(string Id, bool IsUnseen, bool IsFeatured, TimeSpan? TimeLeft = null);

/// <summary>Asks which of the store's bundles may be sold to this player at all.</summary>
public sealed record ProcessBundlesRequest
{
    public int StarterKitThresholdConfig { get; init; }

    public int LateBundleThresholdConfig { get; init; }

    public float PartyAvgLevel { get; init; }

    public int SecondsPlayed { get; init; }

    public IReadOnlyCollection<string> AlreadyBought { get; init; } = [];

    public string ClientVersion { get; init; } = "";

    /// <summary>The tags of each bundle, by its id.</summary>
    public IReadOnlyDictionary<string, List<string>> FilteredBundles { get; init; } = new Dictionary<string, List<string>>();
}

public sealed record ProcessBundlesResponse : FunctionResponse
{
    public List<string> Available { get; init; } = [];
}
