/*
 * Answers about loot chests: one carries timers, the other two describe paid, unopened chests with
 * the same record, singly or as a list.
 */
namespace FiveChairs.Game;

public sealed record GachaChestResponse : FunctionResponse, IHasTimerStates
{
    public Dictionary<string, TimerState> Timers { get; init; } = [];
}

public sealed record BuyPremiumChestsResponse : FunctionResponse
{
    /// <summary>
    /// Null unless the answer sets it, whereas the list of unopened purchases starts empty.
    /// </summary>
    public PremiumChestPurchase? Purchase { get; init; }
}

/// <summary>Chests that were paid for and not opened yet.</summary>
public sealed record PremiumChestPurchase(string PurchaseId, int ChestsGranted, int ForcedLegendaries);

public sealed record UnopenedChestsResponse : FunctionResponse
{
    public List<PremiumChestPurchase> Purchases { get; init; } = [];
}
