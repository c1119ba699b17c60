/*
 * Sells the offers of GoldExchange for diamonds. Goods makes a row of each offer with its ItemId
 * as the Id, by which ButtonFor and Use find the offer again. When the exchange has no data yet,
 * Activated starts a fetch whose callback, ShowNews, refreshes the list.
 */
namespace FiveChairs.Screens;

/// <summary>The stall that sells gold for diamonds.</summary>
public sealed class MallGoldExchange : MallStall
{
    protected override bool HasNeighbours => false;

    public override void Activated()
    {
        base.Activated();
        // The fetch is not awaited, so the stall is open while it runs.
        if (BackendManager.Current is { CurrencyExchange: { HasData: false } store })
            _ = store.FetchOrUpdate(ShowNews);
    }

    protected override IEnumerable<MallGood> Goods() => GoldExchange.Offers.Select(static (offer, i) =>
    {
        // A value of 0 shows no bonus; 25 becomes "+25" and -5 becomes "-5" before the percent
        // sign. Titles count from 1, and pictures stop at the fourth: the fifth offer has title 5
        // and pile 4.
        var value = GoldExchange.CalculateValue(offer.Gold, offer.Price);
        var bonus = value == 0 ? "" : Texts.Current.Language.Percent($"{value:+0;-0}");
        var sum = $"[icon_gold] {Helper.NumberToHuman(offer.Gold)}  [3D6F5C]{bonus}[-]";
        return new MallGood(offer.ItemId, Texts.Current.Get($"Mall_Gold_{i + 1}"), sum, Diamonds(offer.Price))
        {
            Picture = $"gold-pile-{Math.Min(i + 1, 4)}",
            Bonus = bonus,
            Effect = Texts.Current.Get("Mall_Gold_Effect", parameters: Helper.NumberToHuman(offer.Gold)),
        };
    });

    protected override (string Caption, string Look) ButtonFor(MallGood good)
    {
        // The Id must belong to a present offer, or First throws.
        var price = GoldExchange.Offers.First(offer => offer.ItemId == good.Id).Price;
        return (Texts.Current.Get("Mall_BuyButton_Buy", parameters: Helper.DiamondsOnButton(price)), LookOfPrice(price));
    }

    protected override async Task<bool> Use(MallGood good) =>
        GoldExchange.Offers.FirstOrDefault(offer => offer.ItemId == good.Id) is { } offer
        && await Confirm($"{good.Name} ([icon_gold] {Helper.NumberToHuman(offer.Gold)})", offer.Price)
        && await GoldExchange.Buy(offer);

    private void ShowNews()
    {
        // The answer may come after the player has left the stall.
        if (!IsActiveInScene)
            return;
        Refresh();
        ControllerSelector.Instance.Reset();
    }

    [Setup("mall-gold")]
    private static void Show() => MallScreen.ShowTab(MallTab.Gold);
}
