namespace FiveChairs.Screens;

/// <summary>Sells gold for diamonds.</summary>
public sealed class MallGoldExchange : MallStall
{
    /// <summary>What a diamond is worth at par.</summary>
    private const int BasePerDiamond = 50;

    private static IEnumerable<StoreItem> Offers => (BackendManager.Current?.CurrencyExchange.Items ?? []).OrderBy(static offer => offer.Gold);

    /// <summary>Whether the player's diamonds suffice for the cheapest offer.</summary>
    public static bool CanBuyAny => Offers.Any(static offer => Purse.Current.CanAffordHardCurrency(offer.Price));

    /// <summary>How much more than at par one gets, in percent.</summary>
    public static int CalculateValue(int gold, int diamonds) => (int)MathF.Round((((float)gold / diamonds / BasePerDiamond) - 1) * 100);

    protected override bool HasNeighbours => false;

    protected override IEnumerable<MallGood> Goods() => Offers.Select(static (offer, i) =>
    {
        var value = CalculateValue(offer.Gold, offer.Price);
        var bonus = value == 0 ? "" : $"{value:+0;-0}%";
        return new MallGood(offer.ItemId, Texts.Current.Get($"Mall_Gold_{i + 1}"), $"[icon_gold] {Helper.NumberToHuman(offer.Gold)}  [3D6F5C]{bonus}[-]", Diamonds(offer.Price))
        {
            Picture = $"gold-pile-{Math.Min(i + 1, 4)}",
            Bonus = bonus,
            Effect = Texts.Current.Get("Mall_Gold_Effect", parameters: Helper.NumberToHuman(offer.Gold)),
        };
    });

    protected override (string Caption, string Look) ButtonFor(MallGood good)
    {
        var price = Offers.First(offer => offer.ItemId == good.Id).Price;
        return (Texts.Current.Get("Mall_BuyButton_Buy", parameters: price), LookOfPrice(price));
    }

    protected override async Task<bool> Use(MallGood good)
    {
        if (BackendManager.Current?.CurrencyExchange is not { } store || store.GetItem(good.Id) is not { } offer
            || !await Confirm($"{good.Name} ([icon_gold] {Helper.NumberToHuman(offer.Gold)})", offer.Price) || !await store.PurchaseItem(offer.ItemId, offer.Price))
            return false;
        StatsCenter.PartyUsedDiamonds(new(offer.Price, "currency_exchange", offer.ItemId));
        StatsCenter.PartyGainedGold(new(offer.Gold, "currency_exchange", offer.ItemId));
        return true;
    }

    [Setup("mall-gold")]
    private static void Show() => MallScreen.ShowTab(MallTab.Gold);
}
