namespace FiveChairs.Game;

/// <summary>The stores that sell for diamonds.</summary>
public static class StoreIds
{
    /// <summary>Gold.</summary>
    public const string CurrencyExchange = "CurrencyExchange";

    /// <summary>People, treasures and adventures.</summary>
    public const string Unlocks = "Unlocks";

    public const string Furniture = "Furniture";

    /// <summary>Several things in one box.</summary>
    public const string Bundles = "Bundles";
}

public sealed record StoreResponse : FunctionResponse
{
    public List<StoreItem> Items { get; init; } = [];
}

/// <param name="Price">In diamonds.</param>
/// <param name="Contents">What the buyer gets; their ids are empty.</param>
public sealed record StoreItem(string ItemId, int Price, List<ExternalReward> Contents)
{
    /// <summary>Of furniture: what each level costs, the first one first.</summary>
    public List<int> PriceByLevel { get; init; } = [];

    public int Gold => Contents.Where(static content => content.Kind == RewardKind.Gold).Sum(static content => content.Count);
}

public sealed record PurchaseResponse : FunctionResponse
{
    /// <summary>What was bought. Gold and things wait among the external rewards until the game has taken them.</summary>
    public List<ExternalReward> Items { get; init; } = [];
}

/// <summary>What the player owns for good.</summary>
public sealed record GetUnlocksResponse : FunctionResponse
{
    /// <summary>Ids of magazine articles.</summary>
    public HashSet<string> Unlocks { get; init; } = [];

    /// <summary>By the names of the pieces.</summary>
    public Dictionary<string, int> FurnitureLevels { get; init; } = [];

    public HashSet<string> PlayerRaces { get; init; } = [];
}
