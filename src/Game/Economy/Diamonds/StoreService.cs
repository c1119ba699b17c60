namespace FiveChairs.Game;

/// <summary>One store that sells for diamonds.</summary>
public sealed class StoreService(string storeId) : DataService<StoreResponse>($"Store {storeId}")
{
    private readonly OpenRequests _purchases = new() { IsAwaited = true };
    private bool _purchasePending;

    public string StoreId => storeId;

    /// <summary>Empty before the backend has told.</summary>
    public IReadOnlyList<StoreItem> Items { get; private set; } = [];

    public StoreItem? GetItem(string itemId) => Items.FirstOrDefault(item => item.ItemId == itemId);

    /// <summary>
    /// Buys one. When it answers true, the diamonds are off the count and what was bought is in the game. False while another
    /// purchase of this store is under way, and after a failure, of which the player was told.
    /// </summary>
    public async Task<bool> PurchaseItem(string itemId, int expectedPrice)
    {
        if (_purchasePending)
            return false;
        _purchasePending = true;
        try
        {
            var response = await _purchases.Call(
                $"{itemId} for {expectedPrice}",
                (backend, id) => backend.PurchaseWithDiamonds(storeId, itemId, expectedPrice, id));
            if (response.IsError)
            {
                if (response.ErrorCode == BackendError.ItemAlreadyOwned)
                    _ = UnlocksService.Fetch();
                Helper.HandlePurchaseError(response);
                return false;
            }

            Purse.Current.SpendHardCurrency(expectedPrice);
            if (BackendManager.Current is { } manager)
                await manager.Inventory.Take(response.Items);
            return true;
        }
        finally
        {
            _purchasePending = false;
        }
    }

    protected override Task<StoreResponse> Ask(IBackend backend) => backend.GetStoreItems(storeId);

    protected override void Take(StoreResponse answer) => Items = answer.Items;
}
