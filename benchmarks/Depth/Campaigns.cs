using FiveChairs.Battles;
using FiveChairs.Evenings;

namespace FiveChairs.Depth;

/// <summary>Whole campaigns, by parties of many kinds.</summary>
internal static class Campaigns
{
    private const int LongestDay = 6;
    private const int MostTries = 3;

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
            // Most people do half of what hangs on the notice boards.
            var played = new Evening(evening.Party, evening.IsCareful, listens: false, seed: 1, saves: null, from: null, skipsErrands: true);
            var (won, fights) = (0, 0);
            var arrived = played.PlaySilently(() => (won, fights) = new Report(played.Diary).MainRoad);
            return new Played(evening.Party, evening.IsCareful, arrived, won, fights, played.Diary);
        });
        var careful = evenings.Where(static evening => evening.IsCareful).ToList();
        var careless = evenings.Where(static evening => !evening.IsCareful).ToList();
        var worst = careful.MaxBy(static evening => evening.Diary.Defeats.Count)!;
        var spared = careful.SelectMany(static evening => evening.Diary.Spared).ToList();
        Tables.Tell("main road won, sensible and careless", $"{Share(careful)} and {Share(careless)} %", "85 to 95 and 50 to 70 %");
        Tables.Tell("its bosses beaten at the first try, sensible and careless", $"{FirstTries(careful)} and {FirstTries(careless)} %", "");
        Tables.Tell("defeats of the worst of these parties, and on average", $"{worst.Diary.Defeats.Count}, {careful.Average(static evening => evening.Diary.Defeats.Count):0}", "15");
        Tables.Tell("health and mana left after a won fight", $"{100 * spared.Average(static party => party.Health):0} and {100 * spared.Average(static party => party.Mana):0} %", "");
        Tables.Tell("hours to the credits", $"{careful.Average(static evening => evening.Diary.Minutes) / 60:0.0}", "");
        foreach (var (party, isCareful, arrived, won, fights, diary) in evenings)
            Console.WriteLine($"  {(isCareful ? "sensible" : "careless")} {100 * won / Math.Max(1, fights),3} %, {diary.Defeats.Count,3} defeats{MostIn(diary)}, {diary.Minutes / 60:0.0} hours{(arrived ? "" : $", stuck in {diary.Entries.LastOrDefault()?.Quest}")}: {string.Join(", ", party)}");
        WriteBosses(careful, careless);
        WriteLevels(careful, careless);
        WriteGold(careful, careless);
        Things.Write(careful.ConvertAll(static evening => evening.Diary));
        for (var fights = 1; fights <= LongestDay; fights++)
        {
            var left = spared.FindAll(party => party.Fights == fights && party.CastersMana >= 0);
            if (left.Count > 0)
                Console.WriteLine($"  after fight {fights} without rest ({left.Count}): {100 * left.Average(static party => party.CastersMana):0} % of the casters' mana, under a fifth in {100 * left.Count(static party => party.CastersMana < 0.2f) / left.Count} %");
        }

        // The same fight lost again and again is a wall that nobody should meet.
        static string MostIn(Diary diary) => diary.Defeats.GroupBy(static defeat => defeat.Split(',')[0]).MaxBy(static defeats => defeats.Count()) is { } most && most.Count() > MostTries ? $" ({most.Count()} x {most.Key})" : "";

        static string Share(List<Played> evenings) => $"{100 * evenings.Sum(static evening => evening.Won) / Math.Max(1, evenings.Sum(static evening => evening.Fights))}";

        static string FirstTries(List<Played> evenings)
        {
            var tries = evenings.SelectMany(static evening => evening.FirstTries).Where(static fight => IsOnMainRoad(fight.Quest)).ToList();
            return $"{100 * tries.Count(static fight => fight.IsWon) / Math.Max(1, tries.Count)}";
        }
    }

    private static bool IsOnMainRoad(string quest) => GameLibrary.Instance.GetQuest(quest) is { IsCampaignQuest: true };

    /// <summary>First tries: how many were won, in which time, and the party's least health on the way.</summary>
    private static void WriteBosses(params List<Played>[] kinds)
    {
        var met = kinds.SelectMany(static kind => kind).SelectMany(static evening => evening.FirstTries).Select(static fight => (fight.Quest, fight.Boss)).Distinct();
        foreach (var (quest, boss) in met.OrderBy(static fight => (IsOnMainRoad(fight.Quest) ? "" : "~") + fight.Quest, StringComparer.Ordinal))
            Console.WriteLine($"  {quest,-22}{boss,-20}{string.Concat(kinds.Select(kind => $"{Tell(kind.SelectMany(evening => evening.FirstTries.Where(fight => fight.Quest == quest && fight.Boss == boss)).ToList()),-58}"))}".TrimEnd());

        static string Tell(List<Diary.BossFight> tries) => tries.Count == 0 ? "" : FormattableString.Invariant(
            $"{tries.Count(static fight => fight.IsWon),3}/{tries.Count,-3} {tries.Average(static fight => fight.Seconds),3:0} s {tries.Average(static fight => fight.Rounds),4:0.0} rounds, health {100 * tries.Average(static fight => fight.HealthBefore):0} to {100 * tries.Average(static fight => fight.Health):0} %, {tries.Average(static fight => fight.Fallen):0.0} fell");
    }

    /// <summary>How far parties are above the places that the main road leads to.</summary>
    private static void WriteLevels(params List<Played>[] kinds)
    {
        var roads = kinds.Select(static kind => kind.SelectMany(static evening => evening.Diary.Entries).Select(static entry => (entry.LevelBefore, Quest: GameLibrary.Instance.GetQuest(entry.Quest)))
            .Where(static entry => entry.Quest is { IsCampaignQuest: true, Campaign: CampaignPart.Main } && GameLibrary.Instance.GetPlace(entry.Quest.WherePlaceName, returnDefaultIfNull: false) is { BaseLevel: > 1 })
            .ToLookup(static entry => entry.Quest!.Name[..2], static entry => (entry.LevelBefore, Place: GameLibrary.Instance.GetPlace(entry.Quest!.WherePlaceName, returnDefaultIfNull: false)!.BaseLevel))).ToList();
        foreach (var chapter in roads[0].Select(static chapter => chapter.Key).Order(StringComparer.Ordinal))
            Console.WriteLine($"  levels in {chapter}: places {roads[0][chapter].Average(static visit => visit.Place):0.0}, parties {string.Join(" and ", roads.Select(road => $"{road[chapter].Select(static visit => visit.LevelBefore).DefaultIfEmpty(0).Average():0.0}"))}");
    }

    private static void WriteGold(params List<Played>[] kinds)
    {
        foreach (var kind in kinds)
        {
            Console.WriteLine($"  gold from {Tell(static diary => diary.Earned)}");
            Console.WriteLine($"  gold for {Tell(static diary => diary.Spent)}");

            string Tell(Func<Diary, Dictionary<string, int>> read) => string.Join(", ", kind.SelectMany(evening => read(evening.Diary)).GroupBy(static sum => sum.Key, static sum => sum.Value)
                .Select(sums => (sums.Key, Gold: sums.Sum() / kind.Count)).OrderByDescending(static sum => sum.Gold).Select(static sum => $"{sum.Key} {sum.Gold}"));
        }
    }

    private sealed record Played(string[] Party, bool IsCareful, bool Arrived, int Won, int Fights, Diary Diary)
    {
        public IEnumerable<Diary.BossFight> FirstTries => Diary.BossFights.GroupBy(static fight => (fight.Quest, fight.Boss)).Select(static tries => tries.First());
    }
}
