using FiveChairs.Battles;
using FiveChairs.Evenings;

namespace FiveChairs.Depth;

/// <summary>Whole campaigns, by parties of many kinds.</summary>
internal static class Campaigns
{
    private const int LongestDay = 6;

    private static readonly string[] Healers = ["Cleric", "Druid", "Paladin"];

    /// <summary>Of any five classes.</summary>
    public static List<string[]> Parties(int count)
    {
        var dice = new Dice(1);
        Tables.Lay();
        var names = SimulatedTable.Library.PlayerClasses.ConvertAll(static type => type.ClassName);
        // Every other party has nobody who heals the others.
        return [.. Enumerable.Range(0, count).Select(i => names.Where(name => i % 2 == 0 || !Healers.Contains(name)).OrderBy(_ => dice.Next(0, int.MaxValue)).Take(5).ToArray())];
    }

    /// <param name="each">Parties that play with sense, and as many without.</param>
    public static void Write(int each)
    {
        var parties = Parties(each);
        var evenings = Tables.For([.. parties.Select(static party => (Party: party, IsCareful: true)), .. parties.Select(static party => (Party: party, IsCareful: false))], static evening =>
        {
            var played = new Evening(evening.Party, evening.IsCareful, listens: false, seed: 1, saves: null, from: null);
            var (won, fights) = (0, 0);
            var arrived = played.PlaySilently(() => (won, fights) = new Report(played.Diary).MainRoad);
            return (evening.Party, evening.IsCareful, Arrived: arrived, Won: won, Fights: fights, played.Diary);
        });
        var careful = evenings.Where(static evening => evening.IsCareful).ToList();
        var careless = evenings.Where(static evening => !evening.IsCareful).ToList();
        var worst = careful.MaxBy(static evening => evening.Diary.Defeats.Count);
        var spared = careful.SelectMany(static evening => evening.Diary.Spared).ToList();
        Tables.Tell("main road won, sensible and careless", $"{Share(careful)} and {Share(careless)} %", "85 to 95 and 50 to 70 %");
        Tables.Tell("defeats of the worst of these parties, and on average", $"{worst.Diary.Defeats.Count}, {careful.Average(static evening => evening.Diary.Defeats.Count):0}", "15");
        Tables.Tell("health and mana left after a won fight", $"{100 * spared.Average(static party => party.Health):0} and {100 * spared.Average(static party => party.Mana):0} %", "");
        Tables.Tell("hours to the credits", $"{careful.Average(static evening => evening.Diary.Minutes) / 60:0.0}", "");
        foreach (var (party, isCareful, arrived, won, fights, diary) in evenings)
            Console.WriteLine($"  {(isCareful ? "sensible" : "careless")} {100 * won / Math.Max(1, fights),3} %, {diary.Defeats.Count,3} defeats, {diary.Minutes / 60:0.0} hours{(arrived ? "" : $", stuck in {diary.Entries.LastOrDefault()?.Quest}")}: {string.Join(", ", party)}");
        Things.Write(careful.ConvertAll(static evening => evening.Diary));
        for (var fights = 1; fights <= LongestDay; fights++)
        {
            var left = spared.FindAll(party => party.Fights == fights && party.CastersMana >= 0);
            if (left.Count > 0)
                Console.WriteLine($"  after fight {fights} without rest ({left.Count}): {100 * left.Average(static party => party.CastersMana):0} % of the casters' mana, under a fifth in {100 * left.Count(static party => party.CastersMana < 0.2f) / left.Count} %");
        }

        static string Share(List<(string[] Party, bool IsCareful, bool Arrived, int Won, int Fights, Diary Diary)> evenings) =>
            $"{100 * evenings.Sum(static evening => evening.Won) / Math.Max(1, evenings.Sum(static evening => evening.Fights))}";
    }
}
