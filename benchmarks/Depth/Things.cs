/*
 * Plays a silent evening for each party, pools the diaries and prints the library's items that
 * none of them used, grouped by reason. The overload with a count reports how many parties arrived
 * and hands their diaries to the other, which can judge any collection of diaries. Each unused
 * item is first asked whether such campaigns could have given it at all; what was out of reach is
 * listed apart and left out of the count.
 */
using FiveChairs.Battles;
using FiveChairs.Evenings;

namespace FiveChairs.Depth;

/// <summary>What nobody wears, eats, throws or works on in whole campaigns, and why.</summary>
internal static class Things
{
    private static GameLibrary Library => SimulatedTable.Library;

    /// <param name="each">Parties, all of which play with sense.</param>
    public static void Write(int each)
    {
        var evenings = Tables.For(Campaigns.Parties(each), static party =>
        {
            var played = new Evening(new(party), seed: 1);
            return (Arrived: played.PlaySilently(static () => { }), played.Diary);
        });
        // Whoever is stuck halfway meets nothing from there on.
        Tables.Tell("parties that came to the credits", $"{evenings.Count(static evening => evening.Arrived)} of {each}", $"{each}");
        Write([.. evenings.Select(static evening => evening.Diary)]);
    }

    public static void Write(IReadOnlyCollection<Diary> diaries)
    {
        // Diaries know items by name alone, so namesakes count once, and the first of them decides
        // on the properties asked below.
        var things = Library.Items.DistinctBy(static item => item.Name).ToList();
        var used = diaries.SelectMany(static diary => diary.Used).ToHashSet();
        // A diary puts the kind before the name, as in "item X" or "skill X". Looked up by its
        // bare name, every item would seem unused.
        var unused = things.FindAll(item => !used.Contains($"item {item.Name}")).ToLookup(WhyOutOfReach);
        // The empty reason means within reach. A lookup answers a missing key with an empty
        // sequence, so this also holds when no such item is left.
        var inReach = unused[""].ToList();
        Tables.Tell($"things that nobody used, of {things.Count}", $"{inReach.Count}", "25");
        foreach (var reason in inReach.GroupBy(WhyUnused).OrderBy(static reason => reason.Key, StringComparer.Ordinal))
            Console.WriteLine($"  {reason.Key}, {reason.Count()}: {List(reason)}");
        foreach (var reason in unused.Where(static reason => reason.Key.Length > 0))
            Console.WriteLine($"  not counted, {reason.Key}, {reason.Count()}: {List(reason)}");

        // The first question that fits decides, from nearly used to never met: what tempted one
        // party and was merely seen by another is "good for somebody".
        string WhyUnused(Item item)
        {
            if (diaries.Any(diary => diary.Tempting.Contains(item.Name)))
                return "good for somebody, but not bought";
            if (diaries.Any(diary => diary.Offered.Contains(item.Name) || diary.Found.Contains(item.Name)))
                return item.IsEquippable ? "seen, good for nobody" : "seen, not bought";
            return !item.CanOnlyBeCrafted ? "never seen" : diaries.Any(diary => diary.Learnt.Contains(item.Name)) ? "never made, though somebody knew how" : "never made, since nobody knew how";
        }

        static string List(IEnumerable<Item> items) => string.Join(", ", items.Select(static item => item.Name).Order(StringComparer.Ordinal));
    }

    /// <summary>These campaigns are first rounds, played in spring and without diamonds: what else brings can't be expected there.</summary>
    private static string WhyOutOfReach(Item item) => item switch
    {
        { SeasonalEvent.Length: > 0 } => "in winter only",
        { NewGameLevelUnlock: > 0 } => "from a later round on",
        { IsInstrument: true } when !IsFound(item) => "for tokens only",
        _ when Library.Offers.Exists(offer => offer.Store == StoreIds.Unlocks && offer.Items.Contains(item.Name)) => "for diamonds only",
        _ => "",
    };

    /// <summary>A quest pays it, or a search finds it.</summary>
    private static bool IsFound(Item item) => Library.GetAllQuests().Exists(quest => quest.PrizeItemName == item.Name)
        || Library.Places.Exists(place => place.Secrets.Exists(secret => secret.Parameter == item.Name));
}
