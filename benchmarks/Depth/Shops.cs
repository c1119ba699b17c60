/*
 * Plays campaigns of ordinary players and averages what their shop visits offered, in a row for
 * each chapter and, below it, one for each of its places.
 */
namespace FiveChairs.Depth;

/// <summary>What shops have that is better than what somebody wears.</summary>
internal static class Shops
{
    public static void Write(int parties)
    {
        var visits = Campaigns.OfOrdinaryPlayers(parties).SelectMany(static diary => diary.ShopVisits).ToList();
        // Quest names of fewer than two characters are dropped, as the slice would throw on them.
        var chapters = visits.FindAll(static visit => visit.Quest.Length > 1).GroupBy(static visit => visit.Quest[..2]).OrderBy(static chapter => chapter.Key, StringComparer.Ordinal);
        Console.WriteLine($"{"",-26}level  visits  better  payable  nothing better");
        foreach (var chapter in chapters)
        {
            Tell(chapter.Key, chapter);
            // Sorted by the parties' average level there, so places that are visited early come
            // first.
            foreach (var place in chapter.GroupBy(static visit => visit.Place).OrderBy(static place => place.Average(static visit => visit.Level)))
                Tell($"  {place.Key["Place_".Length..]}", place);
        }

        static void Tell(string where, IEnumerable<Diary.ShopVisit> visits)
        {
            // A group holds at least one visit, so the averages and the division don't meet an
            // empty list. If 1 visit of 3 had nothing useful, the last column shows 33 %.
            var all = visits.ToList();
            Console.WriteLine(FormattableString.Invariant(
                $"{where,-26}{all.Average(static visit => visit.Level),5:0}{all.Count,8}{all.Average(static visit => visit.Useful),8:0.0}{all.Average(static visit => visit.Payable),9:0.0}{100 * all.Count(static visit => visit.Useful == 0) / all.Count,13} %"));
        }
    }
}
