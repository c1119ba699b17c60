/*
 * Plays whole campaigns with simulated parties and prints how they fared. Write makes three kinds
 * of players from the same parties, runs an Evening for each through Tables.For and sorts the
 * Played records into kinds, whose order the printed columns follow. Summary rows come first, then
 * a line for each campaign, then the tables of bosses, levels, gold and things, read from the same
 * diaries. OfOrdinaryPlayers plays the middle kind alone and hands its diaries to Shops and
 * Spoils.
 */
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
        // The fixed seed gives the same parties in each run, and a smaller count gives the first
        // ones of a larger count.
        var dice = new Dice(1);
        // The table itself isn't kept; the call stands here for its side effects, before Library
        // is read.
        Tables.Lay();
        var names = SimulatedTable.Library.PlayerClasses.ConvertAll(static type => type.ClassName);
        // Every other party has nobody who heals the others.
        var others = names.Except(Healers).ToList();
        // Sorting by one random key for each name shuffles the names, so no class is drawn twice
        // into a party.
        return [.. Enumerable.Range(0, count).Select(i => (i % 2 == 0 ? names : others).OrderBy(_ => dice.Next(0, int.MaxValue)).Take(5).ToArray())];
    }

    /// <summary>Played by people who think in two turns of three, and do half of what hangs on the notice boards.</summary>
    public static Diary[] OfOrdinaryPlayers(int count) => Tables.For(Parties(count), static party =>
    {
        // The same habits and seed as the ordinary players in Write, so their numbers can be
        // compared.
        var played = new Evening(new(party, SkipsErrands: true, IsAbsentMinded: true), seed: 1);
        played.PlaySilently(static () => { });
        return played.Diary;
    });

    /// <param name="each">Parties that think in each turn, as many that do so in two of three, and as many that never do.</param>
    public static void Write(int each)
    {
        // Most people do half of what hangs on the notice boards.
        List<RobotHabits> habits = [.. Parties(each).Select(static party => new RobotHabits(party, SkipsErrands: true))];
        // The spreads still read the experts' list, because the new one is assigned last: 16
        // parties become 48 campaigns, with the same classes in each kind.
        habits =
        [
            .. habits,
            .. habits.Select(static expert => expert with { IsAbsentMinded = true }),
            .. habits.Select(static expert => expert with { IsCareful = false }),
        ];
        var evenings = Tables.For(habits, static one =>
        {
            var played = new Evening(one, seed: 1);
            var (won, fights) = (0, 0);
            // The callback overwrites the score whenever it is called, so the last call counts,
            // and without one it stays 0 of 0.
            var arrived = played.PlaySilently(() => (won, fights) = new Report(played.Diary).MainRoad);
            return new Played(one, arrived, won, fights, played.Diary);
        }).ToLookup(static evening => evening.Kind);
        // The row labels and the indices below rely on this order, and the keys have to match
        // KindOf letter for letter. A missing key gives an empty list.
        List<List<Played>> kinds = [evenings["expert"].ToList(), evenings["ordinary"].ToList(), evenings["careless"].ToList()];
        var (experts, careless) = (kinds[0], kinds[2]);
        var spared = experts.SelectMany(static evening => evening.Diary.Spared).ToList();
        Tables.Tell("main road won: experts, ordinary players, the careless", Each(Share, " %"), "85 to 95 and 60 to 80 %");
        Tables.Tell("its bosses beaten at the first try", Each(FirstTries, " %"), "");
        // Repeated tries at the same boss count here too, unlike in the row above.
        var leastHealth = Median(experts.SelectMany(static evening => evening.LaterBosses).Select(static fight => 100 * fight.Health));
        Tables.Tell("experts' least health against bosses from chapter 3 on, median", $"{leastHealth:0} %", "30 to 65 %");
        // Max and Average throw on an empty kind, so there has to be at least one party.
        Tables.Tell("most times that one fight was lost", Each(static kind => kind.Max(static evening => MostIn(evening.Diary).Times)), "3");
        Tables.Tell("healthy heroes felled by one blow, a campaign", Each(static kind => kind.Average(static evening => evening.Diary.Felled.Count)), "1");
        Tables.Tell("rounds of a fight without a boss", Each(static kind => kind.Average(static evening => evening.UsualRounds)), "2.3");
        Tables.Tell("useful things payable at once, chapters 5 and 6", Each(Payable, " %"), "50 %");
        Tables.Tell("defeats on average", Each(static kind => kind.Average(static evening => evening.Diary.Defeats.Count)), "");
        var (health, mana) = (100 * spared.Average(static party => party.Health), 100 * spared.Average(static party => party.Mana));
        Tables.Tell("health and mana left after a won fight, experts", $"{health:0} and {mana:0} %", "");
        // Campaigns that got stuck count as well, with the minutes they lasted.
        Tables.Tell("hours to the credits", Each(static kind => kind.Average(static evening => evening.Diary.Minutes) / 60), "");
        foreach (var (one, arrived, won, fights, diary) in kinds.SelectMany(static kind => kind))
        {
            // The same fight lost again and again is a wall that nobody should meet.
            var (most, times) = MostIn(diary);
            // Shown from the fourth defeat in the same fight on.
            var wall = times > MostTries ? $" ({times} x {most})" : "";
            var end = arrived ? "" : $", stuck in {diary.Entries.LastOrDefault()?.Quest}";
            Console.WriteLine($"  {Played.KindOf(one),-8} {100 * won / Math.Max(1, fights),3} %, {diary.Defeats.Count,3} defeats{wall}, {diary.Minutes / 60:0.0} hours{end}: {string.Join(", ", one.Classes)}");
        }

        var felled = kinds.SelectMany(static kind => kind).SelectMany(static evening => evening.Diary.Felled);
        // Groups by what follows the first comma and its space, so blows count together whatever
        // stands before it: "a, b" has its comma at 1, is cut from 3 and leaves "b".
        foreach (var blows in felled.GroupBy(static blow => blow[(blow.IndexOf(',') + 2)..]).OrderByDescending(static blows => blows.Count()).Take(12))
            Console.WriteLine($"  healthy, and felled by one blow, {blows.Count()} x {blows.Key}");
        WriteBosses(kinds);
        WriteLevels(kinds);
        WriteGold(kinds);
        Things.Write(experts.ConvertAll(static evening => evening.Diary));
        for (var fights = 1; fights <= LongestDay; fights++)
        {
            // An entry with negative CastersMana is left out, or it would pull the average down.
            var left = spared.FindAll(party => party.Fights == fights && party.CastersMana >= 0);
            // Average and the division below need at least one entry.
            if (left.Count == 0)
                continue;
            // The second share is cut to whole percent: 3 of 40 give 7.
            var (usual, seldom) = (100 * left.Average(static party => party.CastersMana), 100 * left.Count(static party => party.CastersMana < 0.2f) / left.Count);
            Console.WriteLine($"  after fight {fights} without rest ({left.Count}): {usual:0} % of the casters' mana, under a fifth in {seldom} %");
        }

        // Reads one number from each kind and puts the unit after the last, as in "91.5, 74, 40
        // %".
        string Each(Func<List<Played>, double> read, string unit = "") => $"{string.Join(", ", kinds.Select(kind => $"{read(kind):0.#}"))}{unit}";

        // Counts defeats by the text before their first comma. Without defeats MaxBy gives null,
        // and the answer is an empty name and 0.
        static (string Fight, int Times) MostIn(Diary diary) =>
            diary.Defeats.GroupBy(static defeat => defeat.Split(',')[0]).MaxBy(static defeats => defeats.Count()) is { } most ? (most.Key, most.Count()) : ("", 0);

        // Fights are added up over the whole kind before dividing, so a long campaign weighs more
        // than a short one. Whole numbers are divided: 5 won of 6 give 83.
        static double Share(List<Played> kind) => 100 * kind.Sum(static evening => evening.Won) / Math.Max(1, kind.Sum(static evening => evening.Fights));

        static double FirstTries(List<Played> kind)
        {
            var tries = kind.SelectMany(static evening => evening.FirstTries).Where(static fight => IsOnMainRoad(fight.Quest)).ToList();
            return 100 * tries.Count(static fight => fight.IsWon) / Math.Max(1, tries.Count);
        }

        static double Payable(List<Played> kind)
        {
            // Takes quests whose names begin with C5 or C6. Both sums run over these visits
            // together, so a visit with many useful things weighs more.
            var visits = kind.SelectMany(static evening => evening.Diary.ShopVisits).Where(static visit => visit.Quest is ['C', '5' or '6', ..]).ToList();
            return 100 * visits.Sum(static visit => visit.Payable) / Math.Max(1, visits.Sum(static visit => visit.Useful));
        }
    }

    /// <summary>
    /// For an even count this is the upper of the two middle values: of four, the third. Without
    /// values it is 0.
    /// </summary>
    private static float Median(IEnumerable<float> values) => values.Order().ToList() is { Count: > 0 } sorted ? sorted[sorted.Count / 2] : 0;

    /// <summary>
    /// A null quest fails the pattern and counts as off the main road. Unlike WriteLevels, this
    /// doesn't ask for CampaignPart.Main.
    /// </summary>
    private static bool IsOnMainRoad(string quest) => GameLibrary.Instance.GetQuest(quest) is { IsCampaignQuest: true };

    /// <summary>First tries: how many were won, in which time, and the party's least health on the way.</summary>
    private static void WriteBosses(List<List<Played>> kinds)
    {
        // One lookup for each kind, so a boss that one kind didn't meet gives an empty cell there
        // and keeps its row.
        var tries = kinds.ConvertAll(static kind => kind.SelectMany(static evening => evening.FirstTries).ToLookup(static fight => (fight.Quest, fight.Boss)));
        var met = tries.SelectMany(static kind => kind).Select(static fights => fights.Key).Distinct();
        // In ordinal order "~" comes after letters and digits, which puts quests off the main road
        // last.
        foreach (var (quest, boss) in met.OrderBy(static fight => (IsOnMainRoad(fight.Quest) ? "" : "~") + fight.Quest, StringComparer.Ordinal))
            Console.WriteLine($"  {quest,-22}{boss,-20}{string.Concat(tries.Select(kind => $"{Tell([.. kind[(quest, boss)]]),-58}"))}".TrimEnd());

        static string Tell(List<Diary.BossFight> tries)
        {
            // Average would throw without tries. The caller pads the empty text to 58, so the next
            // column stays in place.
            if (tries.Count == 0)
                return "";
            var time = FormattableString.Invariant($"{Average(static fight => fight.Seconds),3:0} s {Average(static fight => fight.Rounds),4:0.0} rounds");
            var health = FormattableString.Invariant($"{100 * Average(static fight => fight.HealthBefore):0} to {100 * Average(static fight => fight.Health):0} %");
            return $"{tries.Count(static fight => fight.IsWon),3}/{tries.Count,-3} {time}, health {health}, {Average(static fight => fight.Fallen):0.0} fell";

            double Average(Func<Diary.BossFight, double> read) => tries.Average(read);
        }
    }

    /// <summary>How far parties are above the places that the main road leads to.</summary>
    private static void WriteLevels(List<List<Played>> kinds)
    {
        var roads = kinds.ConvertAll(static kind => VisitsOf(kind).ToLookup(static visit => visit.Chapter));
        // The experts decide which chapters are listed; one that they didn't enter has no row.
        foreach (var chapter in roads[0].Select(static chapter => chapter.Key).Order(StringComparer.Ordinal))
        {
            // A kind that didn't come to this chapter shows 0.0, where Average alone would throw.
            var parties = roads.Select(road => $"{road[chapter].Select(static visit => visit.Party).DefaultIfEmpty(0).Average():0.0}");
            Console.WriteLine($"  levels in {chapter}: places {roads[0][chapter].Average(static visit => visit.Place):0.0}, parties {string.Join(" and ", parties)}");
        }

        // Gives one item for each diary entry that passes, so a quest with two entries counts
        // twice. Places of base level 1 or less are left out.
        static IEnumerable<(string Chapter, int Party, int Place)> VisitsOf(List<Played> kind) =>
            from entry in kind.SelectMany(static evening => evening.Diary.Entries)
            let quest = GameLibrary.Instance.GetQuest(entry.Quest)
            where quest is { IsCampaignQuest: true, Campaign: CampaignPart.Main }
            let place = GameLibrary.Instance.GetPlace(quest.WherePlaceName, returnDefaultIfNull: false)
            where place is { BaseLevel: > 1 }
            select (quest.Name[..2], entry.LevelBefore, place.BaseLevel);
    }

    private static void WriteGold(List<List<Played>> kinds)
    {
        foreach (var kind in kinds)
        {
            Console.WriteLine($"  gold from {Tell(static diary => diary.Earned)}");
            Console.WriteLine($"  gold for {Tell(static diary => diary.Spent)}");

            string Tell(Func<Diary, Dictionary<string, int>> read)
            {
                var sums = kind.SelectMany(evening => read(evening.Diary)).GroupBy(static sum => sum.Key, static sum => sum.Value);
                // Dividing by the number of campaigns counts those without such a sum as 0. Whole
                // numbers are divided: 300 in one of 16 campaigns gives 18.
                var averages = sums.Select(sum => (sum.Key, Gold: sum.Sum() / kind.Count)).OrderByDescending(static sum => sum.Gold);
                return string.Join(", ", averages.Select(static sum => $"{sum.Key} {sum.Gold}"));
            }
        }
    }

    private sealed record Played(RobotHabits Habits, bool Arrived, int Won, int Fights, Diary Diary)
    {
        public string Kind => KindOf(Habits);

        /// <summary>
        /// Relies on BossFights being in the order of play, as the first entry of a quest and boss
        /// is taken for the first try.
        /// </summary>
        public IEnumerable<Diary.BossFight> FirstTries => Diary.BossFights.GroupBy(static fight => (fight.Quest, fight.Boss)).Select(static tries => tries.First());

        /// <summary>Expansions begin in chapter 3.</summary>
        public IEnumerable<Diary.BossFight> LaterBosses => Diary.BossFights.Where(static fight => fight.Quest is not ("" or ['C', '1' or '2', ..]));

        /// <summary>
        /// Takes the bosses' rounds and count from the totals, so boss fights have to be in
        /// FightLengths too. If 10 fights took 40 rounds, and 2 bosses 16 of them, 24 / 8 = 3 is
        /// left. The 1.0 avoids zero and keeps the fraction.
        /// </summary>
        public double UsualRounds => (Diary.FightLengths.Sum(static fight => fight.Rounds) - Diary.BossFights.Sum(static fight => fight.Rounds))
            / Math.Max(1.0, Diary.FightLengths.Count - Diary.BossFights.Count);

        /// <summary>
        /// Carelessness is asked first, so habits that are careless and absent-minded at once count
        /// as careless.
        /// </summary>
        public static string KindOf(RobotHabits habits) => !habits.IsCareful ? "careless" : habits.IsAbsentMinded ? "ordinary" : "expert";
    }
}
