namespace FiveChairs.Game;

/// <summary>Sells gold for diamonds.</summary>
public static class GoldExchange
{
    /// <summary>What a diamond is worth at par.</summary>
    public const int GoldPerDiamond = 50;

    /// <summary>The smallest first.</summary>
    public static IEnumerable<StoreItem> Offers => (BackendManager.Current?.CurrencyExchange.Items ?? []).OrderBy(static offer => offer.Gold);

    /// <summary>Whether the player's diamonds suffice for the cheapest offer.</summary>
    public static bool CanBuyAny => Offers.Any(static offer => Purse.Current.CanAffordHardCurrency(offer.Price));

    /// <summary>How much more than at par one gets, in percent.</summary>
    public static int CalculateValue(int gold, int diamonds) => (int)MathF.Round((((float)gold / diamonds / GoldPerDiamond) - 1) * 100);

    /// <summary>When this answers true, the gold is in the purse.</summary>
    public static async Task<bool> Buy(StoreItem offer)
    {
        if (BackendManager.Current is not { } manager || !await manager.CurrencyExchange.PurchaseItem(offer.ItemId, offer.Price))
            return false;
        StatsCenter.PartyUsedDiamonds(new(offer.Price, "currency_exchange", offer.ItemId));
        StatsCenter.PartyGainedGold(new(offer.Gold, "currency_exchange", offer.ItemId));
        ITalk.Current?.RandomChat(ChatCategory.BuyGold, 1);
        return true;
    }
}
