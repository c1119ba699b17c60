namespace FiveChairs.Game;

/// <summary>Gets chests from the backend, and sees to it that each is opened exactly once.</summary>
public sealed class GachaService(TimerService timers) : IFreeChest
{
    /// <summary>Paid for, but not opened yet.</summary>
    public List<PremiumChestPurchase> UnclaimedPurchases { get; } = [];

    public bool IsReady => timers.IsUnlocked(TimerIds.FreeGachaChest);

    /// <summary>None while nobody knows.</summary>
    public TimeSpan? TimeRemaining => timers[TimerIds.FreeGachaChest]?.TimeRemaining;

    private static List<string> Opened => SaveManager.Instance.SharedSave.ReceivedRewards;

    public async Task<bool> OpenFreeChestAsync()
    {
        var response = await BackendManager.Call(static backend => backend.OpenFreeChest());
        timers.UpdateLocalTimers(response);
        if (response.IsError)
            Helper.HandlePurchaseError(response);
        return !response.IsError;
    }

    /// <summary>When it answers, the diamonds are off the count. The chests must be opened within the same moment.</summary>
    /// <returns>None when nothing was bought; the player knows why.</returns>
    public async Task<PremiumChestPurchase?> BuyPremiumChestsAsync(int count, int price)
    {
        var purchaseId = StoreService.NewPurchaseId();
        var balance = SaveManager.Instance.SharedSave.HardCurrency;
        var response = await BackendManager.Call(backend => backend.BuyPremiumChests(count, price, balance, purchaseId));
        if (response.IsError)
        {
            Helper.HandlePurchaseError(response);
            return null;
        }

        Purse.Current.SpendHardCurrency(price);
        StatsCenter.PartyUsedDiamonds(new(price, "gacha_chest", $"gacha_diamond_chest_{count}"));
        return response.Purchase;
    }

    /// <summary>The save remembers that these are open, until the backend has heard of it.</summary>
    public async Task ReportChestsClaimedAsync(string purchaseId)
    {
        UnclaimedPurchases.RemoveAll(purchase => purchase.PurchaseId == purchaseId);
        Opened.AddOnce(purchaseId);
        if (!(await BackendManager.Call(backend => backend.ClaimPremiumChests(purchaseId))).IsError)
            Opened.Remove(purchaseId);
    }

    public async Task UpdateUnclaimedChests()
    {
        var response = await BackendManager.Call(static backend => backend.GetUnopenedChests());
        if (response.IsError)
        {
            Log.Error($"Failed to update unclaimed chests: {response.GetErrorReport()}");
            return;
        }

        UnclaimedPurchases.Clear();
        UnclaimedPurchases.AddRange(response.Purchases.Where(static purchase => !Opened.Contains(purchase.PurchaseId)));
        foreach (var purchase in response.Purchases.Except(UnclaimedPurchases).ToList())
            await ReportChestsClaimedAsync(purchase.PurchaseId);
    }
}
