/*
 * Sets what ordinary players' victories leave behind against the number of those victories,
 * chapter by chapter.
 */
namespace FiveChairs.Depth;

/// <summary>What victories leave besides gold.</summary>
internal static class Spoils
{
    public static void Write(int parties)
    {
        var diaries = Campaigns.OfOrdinaryPlayers(parties);
        var spoils = diaries.SelectMany(static diary => diary.Spoils).Where(static spoil => spoil.Quest.Length > 1).ToLookup(static spoil => spoil.Quest[..2]);
        Console.WriteLine($"{"",-10}victories  leave a thing  to wear  wanted");
        // Chapters come from the entries, so one whose victories left nothing still gets its row,
        // with zeros.
        foreach (var chapter in diaries.SelectMany(static diary => diary.Entries).Where(static entry => entry.Quest.Length > 1).GroupBy(static entry => entry.Quest[..2]).OrderBy(static chapter => chapter.Key, StringComparer.Ordinal))
        {
            var victories = chapter.Sum(static entry => entry.Wins);
            // The shares below divide by this number.
            if (victories == 0)
                continue;
            var left = spoils[chapter.Key].ToList();
            // Shares are of victories, not of spoils, and the last one alone keeps a decimal:
            // after 40 victories, 3 spoils show as 7 %, and 1 that is wanted as 2.5 %.
            Console.WriteLine(FormattableString.Invariant(
                $"{chapter.Key,-10}{victories,9}{100 * left.Count / victories,13} %{100 * left.Count(static spoil => spoil.CanBeWorn) / victories,7} %{100f * left.Count(static spoil => spoil.IsWanted) / victories,6:0.0} %"));
        }
    }
}
