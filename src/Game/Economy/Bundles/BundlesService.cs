namespace FiveChairs.Game;

/// <summary>Which bundles are for this player and this party, now.</summary>
public static class BundlesService
{
    private const string SeenMark = "bundle:";

    private static SaveData.Campaign? Campaign => SaveManager.Instance.CampaignSave;

    /// <summary>The cheapest first; of two that cost the same, the one with more in it.</summary>
    public static List<StoreOffer> Offered() => Campaign is null ? [] :
    [
        .. GameLibrary.Instance.Offers.Where(IsOffered).OrderBy(static bundle => bundle.Price).ThenByDescending(PercentageValue),
    ];

    public static bool HasUnseenBundles => Offered().Exists(IsUnseen);

    public static bool IsUnseen(StoreOffer bundle) => SaveManager.Shared?.SeenNotices.Contains(SeenMark + bundle.Name) == false;

    public static void MarkSeen(StoreOffer bundle)
    {
        if (SaveManager.Shared?.SeenNotices.AddOnce(SeenMark + bundle.Name) == true)
            StatsCenter.BundleSeen(bundle.Name);
    }

    /// <summary>How much more its contents are worth than it costs, in percent; a new people at the table has no price.</summary>
    public static int PercentageValue(StoreOffer bundle)
    {
        var items = bundle.Items.Sum(static name => GameLibrary.Instance.FindItem(name)?.BasePrice ?? 0);
        var furniture = bundle.Furniture.Sum(static name => GoodieManager.Instance?.GetGoodie(name)?.Price ?? 0);
        var worth = bundle.Gold + items + (furniture * GoldExchange.GoldPerDiamond);
        return bundle.Races.Count > 0 ? 0 : (int)MathF.Round((((float)worth / (bundle.Price * GoldExchange.GoldPerDiamond)) - 1) * 100);
    }

    /// <summary>Buys it. Everything in it is the party's when this answers true.</summary>
    public static async Task<bool> Purchase(StoreOffer bundle)
    {
        if (BackendManager.Current is not { } manager || Campaign is not { } campaign || !await manager.Bundles.PurchaseItem(bundle.Name, bundle.Price))
            return false;
        if (bundle.Once)
            campaign.ItemBundles.AddOnce(bundle.Name);
        StatsCenter.MallStoreEvent("purchase_completed", bundle.Name, "diamonds", $"{bundle.Price}");
        StatsCenter.PartyUsedDiamonds(new(bundle.Price, "mall_bundle", bundle.Name));
        await manager.Vip.FetchOrUpdate();
        return true;
    }

    // Nobody pays for what he has.
    private static bool IsOffered(StoreOffer bundle) => bundle.Store == StoreIds.Bundles
        && Party.Current.FloatLevelAvg is var level && level >= bundle.FromLevel && level <= bundle.UpToLevel
        && SaveManager.Shared?.LifeTimePlayed >= bundle.AfterMinutes * 60
        && !(bundle.Once && Campaign?.ItemBundles.Contains(bundle.Name) == true)
        && !bundle.Furniture.Exists(static name => GoodieManager.Instance?.GetGoodie(name) is not { GetLevel: 0 })
        && !GameLibrary.Instance.PlayerRaces.Exists(race => bundle.Races.Contains(race.Name) && race.IsUnlocked);
}
