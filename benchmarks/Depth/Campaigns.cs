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

    /// <summary>Played by people who think in two turns of three, and do half of what hangs on the notice boards.</summary>
    public static Diary[] OfOrdinaryPlayers(int count) => Tables.For(Parties(count), static party =>
    {
        var played = new Evening(new(party, SkipsErrands: true, IsAbsentMinded: true), seed: 1);
        played.PlaySilently(static () => { });
        return played.Diary;
    });

    /// <param name="each">Parties that think in each turn, as many that do so in two of three, and as many that never do.</param>
    public static void Write(int each)
    {
        // Most people do half of what hangs on the notice boards.
        List<RobotHabits> habits = [.. Parties(each).Select(static party => new RobotHabits(party, SkipsErrands: true))];
        habits = [.. habits, .. habits.Select(static expert => expert with { IsAbsentMinded = true }), .. habits.Select(static expert => expert with { IsCareful = false })];
        var evenings = Tables.For(habits, static one =>
        {
            var played = new Evening(one, seed: 1);
            var (won, fights) = (0, 0);
            var arrived = played.PlaySilently(() => (won, fights) = new Report(played.Diary).MainRoad);
            return new Played(one, arrived, won, fights, played.Diary);
        }).ToLookup(static evening => evening.Kind);
        List<List<Played>> kinds = [evenings["expert"].ToList(), evenings["ordinary"].ToList(), evenings["careless"].ToList()];
        var (experts, careless) = (kinds[0], kinds[2]);
        var spared = experts.SelectMany(static evening => evening.Diary.Spared).ToList();
        Tables.Tell("main road won: experts, ordinary players, the careless", Each(Share, " %"), "85 to 95 and 60 to 80 %");
        Tables.Tell("its bosses beaten at the first try", Each(FirstTries, " %"), "");
        Tables.Tell("experts' least health against bosses from chapter 3 on, median", $"{Median(experts.SelectMany(static evening => evening.LaterBosses).Select(static fight => 100 * fight.Health)):0} %", "30 to 65 %");
        Tables.Tell("most times that one fight was lost", Each(static kind => kind.Max(static evening => MostIn(evening.Diary).Times)), "3");
        Tables.Tell("healthy heroes felled by one blow, a campaign", Each(static kind => kind.Average(static evening => evening.Diary.Felled.Count)), "1");
        Tables.Tell("rounds of a fight without a boss", Each(static kind => kind.Average(static evening => evening.UsualRounds)), "2.3");
        Tables.Tell("useful things payable at once, chapters 5 and 6", Each(Payable, " %"), "50 %");
        Tables.Tell("defeats on average", Each(static kind => kind.Average(static evening => evening.Diary.Defeats.Count)), "");
        Tables.Tell("health and mana left after a won fight, experts", $"{100 * spared.Average(static party => party.Health):0} and {100 * spared.Average(static party => party.Mana):0} %", "");
        Tables.Tell("hours to the credits", Each(static kind => kind.Average(static evening => evening.Diary.Minutes) / 60), "");
        foreach (var (one, arrived, won, fights, diary) in kinds.SelectMany(static kind => kind))
        {
            // The same fight lost again and again is a wall that nobody should meet.
            var (most, times) = MostIn(diary);
            Console.WriteLine($"  {Played.KindOf(one),-8} {100 * won / Math.Max(1, fights),3} %, {diary.Defeats.Count,3} defeats{(times > MostTries ? $" ({times} x {most})" : "")}, {diary.Minutes / 60:0.0} hours{(arrived ? "" : $", stuck in {diary.Entries.LastOrDefault()?.Quest}")}: {string.Join(", ", one.Classes)}");
        }

        foreach (var blows in kinds.SelectMany(static kind => kind).SelectMany(static evening => evening.Diary.Felled).GroupBy(static blow => blow[(blow.IndexOf(',') + 2)..]).OrderByDescending(static blows => blows.Count()).Take(12))
            Console.WriteLine($"  healthy, and felled by one blow, {blows.Count()} x {blows.Key}");
        WriteBosses(kinds);
        WriteLevels(kinds);
        WriteGold(kinds);
        Things.Write(experts.ConvertAll(static evening => evening.Diary));
        for (var fights = 1; fights <= LongestDay; fights++)
        {
            var left = spared.FindAll(party => party.Fights == fights && party.CastersMana >= 0);
            if (left.Count > 0)
                Console.WriteLine($"  after fight {fights} without rest ({left.Count}): {100 * left.Average(static party => party.CastersMana):0} % of the casters' mana, under a fifth in {100 * left.Count(static party => party.CastersMana < 0.2f) / left.Count} %");
        }

        string Each(Func<List<Played>, double> read, string unit = "") => $"{string.Join(", ", kinds.Select(kind => $"{read(kind):0.#}"))}{unit}";

        static (string Fight, int Times) MostIn(Diary diary) => diary.Defeats.GroupBy(static defeat => defeat.Split(',')[0]).Select(static defeats => (defeats.Key, defeats.Count())).Append(("", 0)).MaxBy(static defeats => defeats.Item2);

        static double Share(List<Played> kind) => 100 * kind.Sum(static evening => evening.Won) / Math.Max(1, kind.Sum(static evening => evening.Fights));

        static double FirstTries(List<Played> kind)
        {
            var tries = kind.SelectMany(static evening => evening.FirstTries).Where(static fight => IsOnMainRoad(fight.Quest)).ToList();
            return 100 * tries.Count(static fight => fight.IsWon) / Math.Max(1, tries.Count);
        }

        static double Payable(List<Played> kind)
        {
            var visits = kind.SelectMany(static evening => evening.Diary.ShopVisits).Where(static visit => visit.Quest.StartsWith("C5", StringComparison.Ordinal) || visit.Quest.StartsWith("C6", StringComparison.Ordinal)).ToList();
            return 100 * visits.Sum(static visit => visit.Payable) / Math.Max(1, visits.Sum(static visit => visit.Useful));
        }
    }

    private static float Median(IEnumerable<float> values) => values.Order().ToList() is { Count: > 0 } sorted ? sorted[sorted.Count / 2] : 0;

    private static bool IsOnMainRoad(string quest) => GameLibrary.Instance.GetQuest(quest) is { IsCampaignQuest: true };

    /// <summary>First tries: how many were won, in which time, and the party's least health on the way.</summary>
    private static void WriteBosses(List<List<Played>> kinds)
    {
        var met = kinds.SelectMany(static kind => kind).SelectMany(static evening => evening.FirstTries).Select(static fight => (fight.Quest, fight.Boss)).Distinct();
        foreach (var (quest, boss) in met.OrderBy(static fight => (IsOnMainRoad(fight.Quest) ? "" : "~") + fight.Quest, StringComparer.Ordinal))
            Console.WriteLine($"  {quest,-22}{boss,-20}{string.Concat(kinds.Select(kind => $"{Tell(kind.SelectMany(evening => evening.FirstTries.Where(fight => fight.Quest == quest && fight.Boss == boss)).ToList()),-58}"))}".TrimEnd());

        static string Tell(List<Diary.BossFight> tries) => tries.Count == 0 ? "" : FormattableString.Invariant(
            $"{tries.Count(static fight => fight.IsWon),3}/{tries.Count,-3} {tries.Average(static fight => fight.Seconds),3:0} s {tries.Average(static fight => fight.Rounds),4:0.0} rounds, health {100 * tries.Average(static fight => fight.HealthBefore):0} to {100 * tries.Average(static fight => fight.Health):0} %, {tries.Average(static fight => fight.Fallen):0.0} fell");
    }

    /// <summary>How far parties are above the places that the main road leads to.</summary>
    private static void WriteLevels(List<List<Played>> kinds)
    {
        var roads = kinds.Select(static kind => kind.SelectMany(static evening => evening.Diary.Entries).Select(static entry => (entry.LevelBefore, Quest: GameLibrary.Instance.GetQuest(entry.Quest)))
            .Where(static entry => entry.Quest is { IsCampaignQuest: true, Campaign: CampaignPart.Main } && GameLibrary.Instance.GetPlace(entry.Quest.WherePlaceName, returnDefaultIfNull: false) is { BaseLevel: > 1 })
            .ToLookup(static entry => entry.Quest!.Name[..2], static entry => (entry.LevelBefore, Place: GameLibrary.Instance.GetPlace(entry.Quest!.WherePlaceName, returnDefaultIfNull: false)!.BaseLevel))).ToList();
        foreach (var chapter in roads[0].Select(static chapter => chapter.Key).Order(StringComparer.Ordinal))
            Console.WriteLine($"  levels in {chapter}: places {roads[0][chapter].Average(static visit => visit.Place):0.0}, parties {string.Join(" and ", roads.Select(road => $"{road[chapter].Select(static visit => visit.LevelBefore).DefaultIfEmpty(0).Average():0.0}"))}");
    }

    private static void WriteGold(List<List<Played>> kinds)
    {
        foreach (var kind in kinds)
        {
            Console.WriteLine($"  gold from {Tell(static diary => diary.Earned)}");
            Console.WriteLine($"  gold for {Tell(static diary => diary.Spent)}");

            string Tell(Func<Diary, Dictionary<string, int>> read) => string.Join(", ", kind.SelectMany(evening => read(evening.Diary)).GroupBy(static sum => sum.Key, static sum => sum.Value)
                .Select(sums => (sums.Key, Gold: sums.Sum() / kind.Count)).OrderByDescending(static sum => sum.Gold).Select(static sum => $"{sum.Key} {sum.Gold}"));
        }
    }

    private sealed record Played(RobotHabits Habits, bool Arrived, int Won, int Fights, Diary Diary)
    {
        public string Kind => KindOf(Habits);

        public IEnumerable<Diary.BossFight> FirstTries => Diary.BossFights.GroupBy(static fight => (fight.Quest, fight.Boss)).Select(static tries => tries.First());

        /// <summary>Expansions begin in chapter 3.</summary>
        public IEnumerable<Diary.BossFight> LaterBosses => Diary.BossFights.Where(static fight => fight.Quest.Length > 0 && !fight.Quest.StartsWith("C1", StringComparison.Ordinal) && !fight.Quest.StartsWith("C2", StringComparison.Ordinal));

        public double UsualRounds => (Diary.FightLengths.Sum(static fight => fight.Rounds) - Diary.BossFights.Sum(static fight => fight.Rounds)) / Math.Max(1.0, Diary.FightLengths.Count - Diary.BossFights.Count);

        public static string KindOf(RobotHabits habits) => !habits.IsCareful ? "careless" : habits.IsAbsentMinded ? "ordinary" : "expert";
    }
}
