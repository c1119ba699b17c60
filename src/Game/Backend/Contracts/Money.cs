namespace FiveChairs.Game;

/// <summary>What an operation did to the player's diamonds.</summary>
public sealed record VirtualCurrencyReport(int DiamondsRemaining, int DiamondsChange);

public sealed record InventoryResponse : FunctionResponse
{
    public int Diamonds { get; init; }
}

/// <summary>What waits for the player: bought or given, but not yet taken into the game.</summary>
public sealed record ExternalRewardsResponse : FunctionResponse
{
    public List<ExternalReward> Items { get; init; } = [];
}

/// <param name="Id">Of this one gift; whoever has taken it tells the backend.</param>
/// <param name="Kind">Decides what <paramref name="ItemId"/> names.</param>
public sealed record ExternalReward(string Id, RewardKind Kind, string ItemId, int Count);

/// <summary>Saved by number: add at the end only.</summary>
public enum RewardKind
{
    Gold = 0,
    Item = 1,
    Furniture = 2,
    MagazineUnlock = 3,
    CharacterRace = 4,
    Diamonds = 5,

    /// <summary>Something that the merchant owes until it is used; see <see cref="AdManager"/>.</summary>
    OwedByMerchant = 6,

    /// <summary>All things in a bundle; gold and what is owned for good come beside them.</summary>
    Bundle = 7,
}
