namespace FiveChairs.Game;

/// <summary>Knows what each level of each piece costs, and sells them one by one.</summary>
public sealed class FurnitureStore : DataService<StoreResponse>, IFurnitureStore
{
    private readonly Dictionary<string, List<int>> _pricesByLevel = [];
    private readonly OpenRequests _purchases = new() { IsAwaited = true };
    private bool _purchasePending;

    public bool TryGetPrice(string itemId, int level, out int price)
    {
        var isKnown = _pricesByLevel.TryGetValue(itemId, out var prices) && level >= 1 && level <= prices.Count;
        price = isKnown ? prices![level - 1] : 0; // known, so there are some
        return isKnown;
    }

    /// <summary>
    /// Buys the piece's next level; it takes its place in the room. When this answers true, the diamonds are off the count and
    /// the player has it. False while another purchase is under way, and after a failure, of which the player was told.
    /// </summary>
    public async Task<bool> Purchase(Goodie piece)
    {
        if (_purchasePending)
            return false;
        _purchasePending = true;
        try
        {
            var level = piece.GetLevel + 1;
            var price = level == 1 ? piece.Price : piece.NextLevelPrice;
            if (level > 1)
                await UnlocksService.Fetch(); // the party may have built it itself
            var response = await _purchases.Call($"{piece.StoreID} {level}", (backend, id) => backend.BuyFurniture(piece.StoreID, level, price, id));
            if (!response.IsError)
            {
                Take(piece, level, price);
                return true;
            }

            if (response.ErrorCode == BackendError.ItemAlreadyOwned)
                await UnlocksService.Fetch();
            else if (response.ErrorCode == BackendError.PriceMismatch)
                await FetchOrUpdate();
            Helper.HandlePurchaseError(response);
            return false;
        }
        finally
        {
            _purchasePending = false;
        }
    }

    protected override Task<StoreResponse> Ask(IBackend backend) => backend.GetStoreItems(StoreIds.Furniture);

    protected override void Take(StoreResponse answer)
    {
        _pricesByLevel.Clear();
        foreach (var item in answer.Items)
            _pricesByLevel[item.ItemId] = item.PriceByLevel;
    }

    private static void Take(Goodie piece, int level, int price)
    {
        Purse.Current.SpendHardCurrency(price);
        var owned = SaveManager.Instance.SharedSave.Goodies;
        owned.GoodieLevels[piece.Name] = Math.Max(level, piece.GetLevel);
        if (owned.UnlockedGoodies.AddOnce(piece.Name))
            StatsCenter.UnlockedGoodie(piece);
        GoodieManager.Instance?.SetGoodieActive(piece); // a better one helps at once
        StatsCenter.MallStoreEvent("purchase_completed", piece.Name.ToLowerInvariant(), "diamonds", $"{price}");
        StatsCenter.PartyUsedDiamonds(new(price, "mall_furniture", piece.Name));
    }
}
