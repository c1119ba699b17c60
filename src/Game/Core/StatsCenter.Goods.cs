/*
 * Announces what happens to items, gold and diamonds to whoever has subscribed. Game code calls a
 * static method, which takes the matching event of the Events instance and hands it to Tell. Tell
 * calls the listeners one after the other before the method returns, and logs one that throws
 * instead of stopping. An event without listeners is null, which Tell treats as an empty list, so
 * callers need no check. Crafting, gaining pieces and spending do more than forward their
 * arguments: they raise several events or set the sign first.
 */
namespace FiveChairs.Game;

// Here: items, gold and diamonds.
public sealed partial class StatsCenter
{
    public event Action<Item>? SoldItemEvent;

    public event Action<Item>? BoughtItemEvent;

    public event Action<Item>? UsedConsumableEvent;

    /// <summary>A single piece came in or, when lost, left.</summary>
    public event Action<Item, string, bool>? ItemEvent;

    public event Action<Goodie>? UnlockedGoodieEvent;

    /// <summary>With a positive amount.</summary>
    public event Action<int>? SpentGoldEvent;

    public event Action<MagazineInfo.Article>? BoughtMagArticleEvent;

    public event Action<string>? BundleSeenEvent;

    public event Action<int, int, string, string>? VipTokensChangedEvent;

    public event Action<string, string, string, string>? MallStoreTrackingEvent;

    /// <summary>With the item or the furniture piece that was made, if any; whether the recipe was known; and the gold paid.</summary>
    public event Action<Item?, Goodie?, bool, int>? CraftItemAttemptedEvent;

    public event Action<Item?, Goodie?, bool, int>? CraftItemSucceededEvent;

    public event Action<bool, int>? CraftItemFailedEvent;

    /// <summary>With where it came from, and how many.</summary>
    public event Action<Item, string, int>? ItemGainedEvent;

    public event Action<Item>? PartyGainedNewItemEvent;

    /// <summary>Gold gained or, as a negative amount, spent.</summary>
    public event Action<CurrencyEventData>? GoldGainedEvent;

    /// <summary>Diamonds gained or, as a negative amount, spent.</summary>
    public event Action<CurrencyEventData>? DiamondGainedEvent;

    /// <summary>With what a search found; empty for nothing.</summary>
    public event Action<string>? SearchedEvent;

    public static void SoldItem(Item item) => Events.SoldItemEvent.Tell(h => h(item));

    public static void BoughtItem(Item item) => Events.BoughtItemEvent.Tell(h => h(item));

    public static void UsedConsumable(Item item) => Events.UsedConsumableEvent.Tell(h => h(item));

    /// <summary>
    /// PartyGainedItem comes through here once for each piece, with its source as the reason and
    /// lost as false.
    /// </summary>
    public static void Item(Item item, string reason, bool lost) => Events.ItemEvent.Tell(h => h(item, reason, lost));

    public static void UnlockedGoodie(Goodie goodie) => Events.UnlockedGoodieEvent.Tell(h => h(goodie));

    /// <summary>
    /// Raises SpentGoldEvent alone and leaves the sign as given. Listeners of GoldGainedEvent hear
    /// of spending through PartyUsedGold instead.
    /// </summary>
    public static void SpentGold(int amount) => Events.SpentGoldEvent.Tell(h => h(amount));

    public static void BoughtMagArticle(MagazineInfo.Article article) => Events.BoughtMagArticleEvent.Tell(h => h(article));

    public static void BundleSeen(string id) => Events.BundleSeenEvent.Tell(h => h(id));

    public static void VipTokensChanged(int change, int total, string reason, string reason2) =>
        Events.VipTokensChangedEvent.Tell(h => h(change, total, reason, reason2));

    public static void MallStoreEvent(string action, string product, string currency, string currencyAmount) =>
        Events.MallStoreTrackingEvent.Tell(h => h(action, product, currency, currencyAmount));

    public static void CraftedItem(Item? item, Goodie? goodie, bool knownRecipe, int cost)
    {
        // The attempt is told before its outcome, so a listener of both can rely on that order.
        Events.CraftItemAttemptedEvent.Tell(h => h(item, goodie, knownRecipe, cost));
        // One result, item or furniture, is enough for success. With neither, the listeners get
        // just the recipe flag and the cost.
        if (item is null && goodie is null)
            Events.CraftItemFailedEvent.Tell(h => h(knownRecipe, cost));
        else
            Events.CraftItemSucceededEvent.Tell(h => h(item, goodie, knownRecipe, cost));
    }

    /// <summary>Announces every piece, then all of them together.</summary>
    public static void PartyGainedItem(Item item, string source, int count)
    {
        // A count of 3 raises ItemEvent three times, then ItemGainedEvent once with 3; adding up
        // both would count the pieces twice. Zero or less skips the loop, but the closing event
        // still goes out with that count.
        for (var i = 0; i < count; i++)
            Item(item, source, false);
        Events.ItemGainedEvent.Tell(h => h(item, source, count));
    }

    public static void PartyGainedNewItem(Item item, int count) => Events.PartyGainedNewItemEvent.Tell(h => h(item));

    public static void PartyGainedGold(CurrencyEventData data) => Events.GoldGainedEvent.Tell(h => h(data));

    /// <summary>
    /// Accepts either sign: 30 and -30 both go out as -30. The record is copied, so the caller's
    /// own keeps its amount. For int.MinValue, Math.Abs throws before any listener is called.
    /// </summary>
    public static void PartyUsedGold(CurrencyEventData data) => PartyGainedGold(data with { Amount = -Math.Abs(data.Amount) });

    public static void PartyGainedDiamonds(CurrencyEventData data) => Events.DiamondGainedEvent.Tell(h => h(data));

    /// <summary>
    /// Follows the sign rule of PartyUsedGold, so spending 5 diamonds reaches DiamondGainedEvent as
    /// -5.
    /// </summary>
    public static void PartyUsedDiamonds(CurrencyEventData data) => PartyGainedDiamonds(data with { Amount = -Math.Abs(data.Amount) });

    /// <summary>
    /// Null becomes an empty text here, so listeners needn't check for it.
    /// </summary>
    public static void Searched(string? treasure) => Events.SearchedEvent.Tell(h => h(treasure ?? ""));
}
