namespace FiveChairs.Game;

/// <summary>Gets chests from the backend, and sees to it that each is opened exactly once.</summary>
public sealed class GachaService(TimerService timers) : DataService<UnopenedChestsResponse>, IFreeChest
{
    private static readonly TimeSpan Fresh = TimeSpan.FromMinutes(5);

    private readonly OpenRequests _freeChests = new() { IsAwaited = true };
    private readonly OpenRequests _purchases = new() { IsAwaited = true };
    private bool _purchasePending;

    /// <summary>Paid for, but not opened yet.</summary>
    public List<PremiumChestPurchase> UnclaimedPurchases { get; } = [];

    public bool IsReady => GameConfiguration.Current.GachaChests.GachaEnabled && timers.FreeGachaChest.IsUnlocked;

    /// <summary>None while nobody knows.</summary>
    public TimeSpan? TimeRemaining => timers.FreeGachaChest.TimeRemaining;

    private static List<string> Opened => SaveManager.Instance.SharedSave.ReceivedRewards;

    public async Task<bool> OpenFreeChestAsync()
    {
        var response = await _freeChests.Call("free chest", static (backend, id) => backend.OpenFreeChest(id));
        timers.UpdateLocalTimers(response);
        if (response.IsError)
            Helper.HandlePurchaseError(response);
        return !response.IsError;
    }

    /// <summary>When it answers, the diamonds are off the count. The chests must be opened within the same moment.</summary>
    /// <returns>None when nothing was bought and the player knows why, and while another purchase is under way: it would be taken for the same.</returns>
    public async Task<PremiumChestPurchase?> BuyPremiumChestsAsync(int count, int price)
    {
        if (_purchasePending)
            return null;
        _purchasePending = true;
        var balance = SaveManager.Instance.SharedSave.HardCurrency;
        var response = await _purchases.Call($"{count} for {price}", (backend, id) => backend.BuyPremiumChests(count, price, balance, id));
        _purchasePending = false;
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

    public override void Begin() => _ = UpdateUnclaimedChests();

    /// <summary>Asks for chests that wait, unless what is known is fresh.</summary>
    public Task UpdateUnclaimedChests() => Complete && Clock.Current.UtcNow - LastUpdateUtc < Fresh ? Task.CompletedTask : FetchOrUpdate();

    protected override Task<UnopenedChestsResponse> Ask(IBackend backend) => backend.GetUnopenedChests();

    protected override void Take(UnopenedChestsResponse answer)
    {
        UnclaimedPurchases.Clear();
        UnclaimedPurchases.AddRange(answer.Purchases.Where(static purchase => !Opened.Contains(purchase.PurchaseId)));
        foreach (var purchase in answer.Purchases.Except(UnclaimedPurchases).ToList())
            _ = ReportChestsClaimedAsync(purchase.PurchaseId);
    }
}
