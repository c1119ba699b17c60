using FiveChairs.Evenings;

namespace FiveChairs.Depth;

/// <summary>What victories leave besides gold.</summary>
internal static class Spoils
{
    /// <param name="each">Parties that think in two turns of three, and do half of what hangs on the notice boards.</param>
    public static void Write(int each)
    {
        var diaries = Tables.For(Campaigns.Parties(each), static party =>
        {
            var played = new Evening(new(party, SkipsErrands: true, IsAbsentMinded: true), seed: 1);
            played.PlaySilently(static () => { });
            return played.Diary;
        });
        var spoils = diaries.SelectMany(static diary => diary.Spoils).Where(static spoil => spoil.Quest.Length > 1).ToLookup(static spoil => spoil.Quest[..2]);
        Console.WriteLine($"{"",-10}victories  leave a thing  to wear  wanted");
        foreach (var chapter in diaries.SelectMany(static diary => diary.Entries).Where(static entry => entry.Quest.Length > 1).GroupBy(static entry => entry.Quest[..2]).OrderBy(static chapter => chapter.Key, StringComparer.Ordinal))
        {
            var victories = chapter.Sum(static entry => entry.Wins);
            if (victories == 0)
                continue;
            var left = spoils[chapter.Key].ToList();
            Console.WriteLine(FormattableString.Invariant(
                $"{chapter.Key,-10}{victories,9}{100 * left.Count / victories,13} %{100 * left.Count(static spoil => spoil.CanBeWorn) / victories,7} %{100f * left.Count(static spoil => spoil.IsWanted) / victories,6:0.0} %"));
        }
    }
}
