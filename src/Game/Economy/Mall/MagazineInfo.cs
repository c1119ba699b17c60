namespace FiveChairs.Game;

/// <summary>What can be unlocked for good: people, classes and treasures for diamonds; adventures belong to everybody.</summary>
public static class MagazineInfo
{
    private const string Sheet = "MagazineContent";

    public static IEnumerable<Article> All =>
        GameLibrary.Instance.Offers.Where(static offer => offer.Store == StoreIds.Unlocks).Select(static offer => new Article(offer));

    public static bool IsMagazineContentUnlocked(string id) => SaveManager.Shared?.MagazineContentUnlocked.Contains(id) == true;

    /// <returns>False when it was unlocked already.</returns>
    public static bool AddMagazineContentUnlocked(string id) => SaveManager.Shared?.MagazineContentUnlocked.AddOnce(id) == true;

    /// <summary>Gives this campaign what the player owns for good, once: treasures, bundles, recipes from the magazine, and rewards for tokens.</summary>
    public static void GiveTreasures()
    {
        var given = All.Where(static article => article.IsUnlocked).SelectMany(static article => article.GiveContent()).ToList();
        BackendManager.Current?.Inventory.TellOfStash(given);
        foreach (var issue in MagazineIssue.All)
            issue.GiveContent();
        BoughtBundles.RedeemItemsFromBoughtBundles();
        VIPLocalCache.RestoreClaimedItems();
    }

    public sealed class Article(StoreOffer offer)
    {
        public string Id => offer.Name;

        public string Title => Texts.Current.Get($"{Id}_Title", Sheet);

        public string Description => Texts.Current.Get($"{Id}_Description", Sheet);

        /// <summary>In diamonds.</summary>
        public int Price => BackendManager.Current?.UnlocksStore.GetItem(Id)?.Price ?? offer.Price;

        public bool IsUnlocked => IsMagazineContentUnlocked(Id);

        /// <summary>The treasure, if it is one.</summary>
        public Item? Treasure => offer.Items is [var name, ..] ? GameLibrary.Instance.FindItem(name) : null;

        /// <summary>Who comes to the table, if it is a friend.</summary>
        public Character? Person => GameLibrary.Instance.PlayerTypes.Find(person => person.MagazineArticlePreRequisite == Id);

        public CharacterClass? Class => GameLibrary.Instance.PlayerClasses.Find(type => type.MagazineArticlePreRequisite == Id);

        /// <summary>Unlocks it for good. When this answers true, the campaign in play has its treasure, too.</summary>
        /// <param name="price">As the player was told; the store refuses when it has another one by now.</param>
        public async Task<bool> Buy(int price)
        {
            if (IsUnlocked || BackendManager.Current is not { } manager || !await manager.UnlocksStore.PurchaseItem(Id, price))
                return false;
            GiveContent();
            StatsCenter.BoughtMagArticle(this);
            StatsCenter.MallStoreEvent("purchase_completed", Id, "diamonds", $"{price}");
            StatsCenter.PartyUsedDiamonds(new(price, Treasure is null ? "mall_character_unlock" : "mall_treasure", Id));
            return true;
        }

        /// <summary>Gives its items to the campaign in play, once.</summary>
        /// <returns>Those that it got just now.</returns>
        public List<Item> GiveContent()
        {
            var saves = SaveManager.Instance;
            if (offer.Items.Count == 0 || saves.HasMagazineContentBeenProvisioned(Id))
                return [];
            saves.SetMagazineContentProvisioned(Id);
            var items = offer.Items.Select(GameLibrary.Instance.FindItem).OfType<Item>().ToList();
            foreach (var item in items)
            {
                Bag.Current.AddItemToInventory(item, 1, ignoreNotice: true);
                StatsCenter.PartyGainedNewItem(item, 1);
            }

            return items;
        }
    }
}
