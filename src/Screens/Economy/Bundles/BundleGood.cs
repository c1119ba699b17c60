/*
 * Turns a StoreOffer into the texts and pictures that the mall shows, and keeps no state of its
 * own. Of builds the whole MallGood for a row from the smaller methods, while MallPremiumTab also
 * calls some of them directly for its dialogs and popups. Parts that a bundle lacks are left out
 * of the lists, so no empty entries appear between the others.
 */
namespace FiveChairs.Screens;

/// <summary>Says what is in a bundle, for rows, posters and dialogs.</summary>
public static class BundleGood
{
    /// <summary>
    /// The bundle's name becomes the good's Id, by which MallPremiumTab finds the bundle again.
    /// Only the first race gets a head, and a bundle without races has none.
    /// </summary>
    public static MallGood Of(StoreOffer bundle, DateTime? end = null, bool isNew = false) => new(
        bundle.Name, bundle.Title, TextOf(bundle, end), PriceOf(bundle))
    {
        Pictures = [.. PicturesOf(bundle)],
        Head = bundle.BundledCharacterRaces is [var race, ..] ? new() { CharacterName = MenuLibrary.Instance.PlayerTypes[0].Name, RaceName = race.Name } : null,
        Effect = ContentsOf(bundle),
        Bonus = BonusOf(bundle),
        IsNew = isNew,
        IsForWinter = bundle.SeasonalEvent == ISeasonalEvents.Christmas,
    };

    /// <summary>Of diamonds it says that it is one: beside it stands what they bring.</summary>
    public static string PriceOf(StoreOffer bundle)
    {
        // In a sale the crossed-out usual price stands before the present one; otherwise the first
        // part is empty and the price stands alone.
        var price = $"{UsualPriceOf(bundle)}{MallStall.Diamonds(bundle.Price)}".Trim();
        return bundle.IsDiamondBundle ? Texts.Current.Get("Mall_Earn_Costs", parameters: price) : price;
    }

    /// <summary>What comes beside the things that can be looked at.</summary>
    public static string ExtrasOf(StoreOffer bundle) => Helper.Listed(
    [
        .. MoneyOf(bundle) is { Length: > 0 } money ? [money] : Array.Empty<string>(),
        .. bundle.BundledCharacterRaces.Select(static race => race.TranslatedRaceName),
        .. bundle.VipTokens > 0 && VIPLocalCache.ShouldShowVIP ? [$"[icon_token]\u00A0+{bundle.VipTokens}"] : Array.Empty<string>(),
    ]);

    /// <summary>
    /// Amounts of zero are left out, and callers check the length to learn whether there is any
    /// money at all. The space after the icon doesn't break, so icon and amount stay on one line.
    /// </summary>
    public static string MoneyOf(StoreOffer bundle) => Helper.Listed(
    [
        .. bundle.Gold > 0 ? [$"[icon_gold]\u00A0+{Helper.NumberToHuman(bundle.Gold)}"] : Array.Empty<string>(),
        .. bundle.Diamonds > 0 ? [$"[icon_diamond]\u00A0+{Helper.NumberToHuman(bundle.Diamonds)}"] : Array.Empty<string>(),
    ]);

    /// <summary>What of it can't be used all year; empty when everything can.</summary>
    public static string SeasonOf(StoreOffer bundle)
    {
        // Only the items are searched for a season, not the goodies.
        var things = bundle.BundledItems.Where(static entry => entry.Item.SeasonalEvent.Length > 0).Select(static entry => entry.Item.ItemName(1)).ToList();
        return things.Count > 0 ? Texts.Current.Get("Mall_Bundle_Season", parameters: Helper.Listed(things)) : "";
    }

    /// <summary>
    /// The time left is shown only while the end lies ahead; without an end, or once it has passed,
    /// the description takes its place. The text is made once per call and doesn't count down by
    /// itself.
    /// </summary>
    private static string TextOf(StoreOffer bundle, DateTime? end) => end is { } over && over > Clock.Current.UtcNow
        ? Texts.Current.Get("Mall_Sale_Ends", parameters: LockTimerUtility.TimeRemainingShortString(over - Clock.Current.UtcNow))
        : bundle.Description;

    private static string UsualPriceOf(StoreOffer bundle) => bundle.Sale > 0 ? $"[s]{Helper.NumberToHuman(bundle.UsualPrice)}[/s]  " : "";

    /// <summary>
    /// A sale goes before the extra value, so a bundle with both shows only the discount. Without a
    /// sale, a value of 30 becomes "+30" in the language's percent form; bundles of gold or
    /// diamonds show that alone, others add a second line. Below 1 there is no bonus.
    /// </summary>
    private static string BonusOf(StoreOffer bundle)
    {
        if (bundle.Sale > 0)
            return Texts.Current.Get("BundleDiscount", parameters: bundle.Sale);
        if (bundle.PercentageValue < 1)
            return "";
        var share = Texts.Current.Language.Percent($"+{bundle.PercentageValue}");
        return bundle.IsGoldBundle || bundle.IsDiamondBundle ? share : $"{share}\n{Texts.Current.Get("shop_value")}";
    }

    /// <summary>
    /// The extras arrive as one finished text and count as a single entry here; if empty, they are
    /// skipped.
    /// </summary>
    private static string ContentsOf(StoreOffer bundle) => Helper.Listed(
    [
        .. bundle.BundledItems.Select(static entry => entry.Item.CountedName(entry.HowMany)),
        .. bundle.BundledGoodies.Select(static piece => piece.TranslatedName),
        .. ExtrasOf(bundle) is { Length: > 0 } extras ? [extras] : Array.Empty<string>(),
    ]);

    /// <summary>
    /// Items come first, then goodies, then money. The piles are the same for every amount, and
    /// races are missing here because Of shows them as a head.
    /// </summary>
    private static IEnumerable<string> PicturesOf(StoreOffer bundle) =>
    [
        .. bundle.BundledItems.Select(static entry => entry.Item.SpriteName),
        .. bundle.BundledGoodies.Select(static piece => piece.IconName),
        .. bundle.Gold > 0 ? ["gold-pile-2"] : Array.Empty<string>(),
        .. bundle.Diamonds > 0 ? ["diamond-pile"] : Array.Empty<string>(),
    ];
}
