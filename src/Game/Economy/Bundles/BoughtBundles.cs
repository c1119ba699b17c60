namespace FiveChairs.Game;

/// <summary>What was bought in one campaign comes to all of them, each once.</summary>
public static class BoughtBundles
{
    private static List<string>? OfPlayer => SaveManager.Shared?.ItemBundles;

    private static List<string>? OfCampaign => SaveManager.Campaign?.ItemBundles;

    /// <summary>Gives the campaign in play what it has missed.</summary>
    public static void RedeemItemsFromBoughtBundles()
    {
        if (OfPlayer is not { } bought || OfCampaign is not { } received)
            return;
        var missed = MenuLibrary.Instance.Offers.FindAll(offer => bought.Contains(offer.Name) && !received.Contains(offer.Name));
        if (missed.Count == 0)
            return;
        missed.ForEach(Give);
        if (BackendManager.Current is not { Inventory: var news })
            return;
        news.TellLater(Texts.Current.Get("Mall_Bundle_SentAlong", parameters: Helper.Listed(missed.Select(static bundle => bundle.Title))));
        news.TellLater(Bag.Current.NoticeOfStash(missed.SelectMany(static bundle => bundle.BundledItems).Select(static entry => entry.Item)));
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
