/*
 * Sells premium chests, opens the free one, and exchanges tokens for rewards. BuyPremiumChests
 * pays and puts the purchase among the unopened chests of the state, where it waits for
 * ClaimPremiumChests. NewGamePlusStarted adds tokens, and ClaimVipReward spends them. Calls with a
 * request id get their remembered answer when repeated; a premium purchase is recognised by its id
 * in the state.
 */
namespace FiveChairs.Game;

// Here: chests, and the tokens that bring rewards.
public sealed partial class LocalBackend
{
    public Task<GachaChestResponse> OpenFreeChest(string requestId) => Once(requestId, () =>
    {
        // Read before locking, since Lock changes the answer. A locked chest is an error, yet its
        // answer still carries the timer.
        var isLocked = IsLocked(TimerIds.FreeGachaChest);
        if (!isLocked)
            Lock(TimerIds.FreeGachaChest);
        return new GachaChestResponse
        {
            ErrorCode = isLocked ? BackendError.TimerLocked : BackendError.None,
            Timers = StatesOf(TimerIds.FreeGachaChest),
        };
    });

    /// <summary>
    /// A known purchase id skips the checks and the payment, so asking twice costs once. After the
    /// chests are claimed, the search at the end finds nothing.
    /// </summary>
    public Task<BuyPremiumChestsResponse> BuyPremiumChests(int count, int price, int clientBalance, string purchaseId)
    {
        if (!state.Purchases.Contains(purchaseId))
        {
            if (count < 1)
                return Refuse<BuyPremiumChestsResponse>(BackendError.ArgumentOutOfRange, $"{count} chests");
            if (price != Config.GachaChests.DiamondPrice(count))
                return Refuse<BuyPremiumChestsResponse>(BackendError.PriceMismatch);
            if (clientBalance != ledger.Counted)
                return Refuse<BuyPremiumChestsResponse>(BackendError.BalanceMismatch);
            if (!TryPay(price, purchaseId))
                return Refuse<BuyPremiumChestsResponse>(BackendError.CantAffordPurchase);
            // Whole tens count: 9 chests force 0 legendaries, 10 force 1, 25 force 2.
            state.UnopenedChests.Add(new() { PurchaseId = purchaseId, Count = count, ForcedLegendaries = count / 10 });
        }

        return Answer(new BuyPremiumChestsResponse { Purchase = Unopened().Find(purchase => purchase.PurchaseId == purchaseId) });
    }

    public Task<UnopenedChestsResponse> GetUnopenedChests() => Answer(new UnopenedChestsResponse { Purchases = Unopened() });

    public Task<FunctionResponse> ClaimPremiumChests(string purchaseId)
    {
        state.UnopenedChests.RemoveAll(chests => chests.PurchaseId == purchaseId);
        return Answer(new FunctionResponse());
    }

    public Task<VipStatusResponse> GetVipStatus() => Answer(VipStatus());

    /// <summary>
    /// Once remembers refusals too: the same request id is refused again, even if there are enough
    /// tokens by then.
    /// </summary>
    public Task<VipStatusResponse> ClaimVipReward(string reward, int cost, string requestId) => Once(requestId, () =>
    {
        if (!OpenVipRewards().Contains(reward))
            return FunctionResponse.Error<VipStatusResponse>(BackendError.Rejected, reward);
        if (cost != Config.Vip.RewardCost)
            return FunctionResponse.Error<VipStatusResponse>(BackendError.PriceMismatch);
        if (cost > state.VipTokens)
            return FunctionResponse.Error<VipStatusResponse>(BackendError.CantAffordPurchase);
        state.VipTokens -= cost;
        state.VipRewards.Add(reward);
        return VipStatus();
    });

    public Task<VipStatusResponse> NewGamePlusStarted(int level)
    {
        var reached = Math.Min(level, Config.Vip.MaxNGPlusLevel);
        // Pays for each level newly reached: from 1 to 3 it adds NgTokenRewards[1] and [2]. A
        // level that isn't higher adds nothing.
        while (state.NGPlusLevel < reached)
            state.VipTokens += Config.Vip.NgTokenRewards[state.NGPlusLevel++];
        return GetVipStatus();
    }

    private VipStatusResponse VipStatus() => new() { Data = new(state.VipTokens, state.NGPlusLevel, OpenVipRewards(), [.. state.VipRewards]) };

    /// <summary>
    /// Instruments stand in when no rewards are configured. What was claimed drops out, so
    /// ClaimVipReward rejects it the next time.
    /// </summary>
    private List<string> OpenVipRewards() => [.. (Config.Vip.Rewards.Count > 0 ? Config.Vip.Rewards : Instruments()).Except(state.VipRewards)];

    // The simplest first.
    private static IEnumerable<string> Instruments() =>
        GameLibrary.Instance.Items.Where(static item => item.IsInstrument).OrderBy(static item => item.BasePrice).Select(static item => item.Name);

    private List<PremiumChestPurchase> Unopened() =>
        state.UnopenedChests.ConvertAll(static chests => new PremiumChestPurchase(chests.PurchaseId, chests.Count, chests.ForcedLegendaries));
}
