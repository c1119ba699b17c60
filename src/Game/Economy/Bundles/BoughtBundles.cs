namespace FiveChairs.Game;

/// <summary>What was bought in one campaign comes to all of them, each once.</summary>
public static class BoughtBundles
{
    private static List<string>? OfPlayer => SaveManager.Shared?.ItemBundles;

    private static List<string>? OfCampaign => SaveManager.Campaign?.ItemBundles;

    /// <summary>Gives the campaign in play what it has missed.</summary>
    public static void RedeemItemsFromBoughtBundles()
    {
        if (OfPlayer is not { Count: > 0 } bought || OfCampaign is not { } received)
            return;
        foreach (var name in bought.Except(received).ToList())
        {
            if (MenuLibrary.Instance.Offers.Find(offer => offer.Name == name) is { } bundle)
                Give(bundle);
        }
    }

    /// <summary>The campaign in play gets it, again if it was bought again; the others follow.</summary>
    public static void Give(StoreOffer bundle)
    {
        OfPlayer?.AddOnce(bundle.Name);
        OfCampaign?.AddOnce(bundle.Name);
        foreach (var (item, howMany) in bundle.BundledItems)
        {
            Bag.Current.AddItemToInventory(item, howMany, ignoreNotice: true);
            StatsCenter.PartyGainedNewItem(item, howMany);
        }
    }
}
