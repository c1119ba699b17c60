/*
 * Runs the same fights twice for each unique trinket, and prints wins, rounds and health left side
 * by side. For each party, Write seats shuffled classes, draws their fights and calls the local
 * Fight; then it puts the trophy on the member for whom Usefulness rates it highest, and calls
 * Fight again. The next Seat clears that party away, so the trophy's wearer doesn't reach the next
 * pass without it.
 */
namespace FiveChairs.Battles;

/// <summary>What a thing of which there is only one does for a party, worn by whoever gains most: the same hard fights without it and with it.</summary>
internal static class TrophyReport
{
    private const int Parties = 40;
    private const int FightsEach = 5;
    private const float Power = 1.3f;

    public static void Write(SimulatedTable table)
    {
        var names = SimulatedTable.Library.PlayerClasses.ConvertAll(static type => type.ClassName);
        Console.WriteLine($"{"level",5}  {"",-24}{"without: won (rounds), health left",-38}with");
        foreach (var trophy in SimulatedTable.Library.Items.Where(static item => item is { IsUnique: true, ItemType: ItemType.Trinket }).OrderBy(static item => item.ItemLevel))
        {
            // New dice with the same seed for each trophy, so that all of them are tried on the
            // same shuffles of the classes.
            var dice = new Dice(1);
            var (without, with) = ((Tally: new Tally(), Left: 0f), (Tally: new Tally(), Left: 0f));
            var level = trophy.ItemLevel + 1;
            var size = level switch { < 7 => 3, < 12 => 4, _ => 5 };
            for (var party = 0; party < Parties; party++)
            {
                table.Seat(level, [.. names.OrderBy(_ => dice.Next(0, int.MaxValue)).Take(size)]);
                var encounters = new Encounters(table, party);
                // Where Matching finds nothing, OfType drops the null, so there may be fewer
                // fights than asked for.
                List<List<Character>> fights = [.. Enumerable.Range(0, FightsEach).Select(_ => encounters.Matching(level, Power)).OfType<List<Character>>()];
                Fight(ref without);
                Party.Current.Players.Values.MaxBy(member => Usefulness.WorthOf(trophy, member))?.Equip(trophy, 0);
                Fight(ref with);

                // By reference, since the tuple is a value: on a copy, the additions to Left would
                // be lost.
                void Fight(ref (Tally Tally, float Left) sum)
                {
                    for (var i = 0; i < fights.Count; i++)
                    {
                        // No two fights of a pass share a seed: party 2 has 10 to 14.
                        sum.Tally.Count(table.Fight(fights[i], (party * FightsEach) + i));
                        // Read before the next fight, which heals everybody first.
                        sum.Left += QuestReport.HealthLeft / fights.Count;
                    }
                }
            }

            Console.WriteLine($"{level,5}  {trophy.Name,-24}{$"{without.Tally}, {without.Left / Parties:0%}",-38}{with.Tally}, {with.Left / Parties:0%}");
        }
    }
}
