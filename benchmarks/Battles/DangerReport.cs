/*
 * Compares the danger that BattleProspect foretells with what fights then cost. For each saved
 * campaign, Fight seats the party, goes to the quest's place and lets Groups combine the monsters
 * found there; each group's danger is read before its battles are played. Every group becomes one
 * Fought record, and Write sorts these into steps of the bar and lists the widest gaps between
 * promise and outcome.
 */
using System.Globalization;

namespace FiveChairs.Battles;

/// <summary>
/// Whether the danger bar tells the truth: parties of a played campaign fight whatever they can put together where each quest
/// leads them, as a sensible player would, and as one who does something else every third time.
/// </summary>
internal static class DangerReport
{
    private const int Steps = 10;
    private const int MostMisjudged = 15;

    /// <param name="saves">A folder for each quest, as <c>benchmarks/Campaign</c> leaves them.</param>
    public static void Write(string saves, int battles)
    {
        // The saves run side by side, each with a table of its own, even where the query engine
        // would rather run them in sequence. Their results may arrive in any order, so the steps
        // are sorted below.
        List<Fought> all = [.. Directory.GetDirectories(saves).Order(StringComparer.Ordinal).AsParallel().WithExecutionMode(ParallelExecutionMode.ForceParallelism).SelectMany(folder => Fight(folder, battles))];
        Console.WriteLine("bar          fights  somebody fell (one in 20 more often than)  fell  two or more  lost");
        // A danger of 0.37 falls into step 3, printed as 0.3 to 0.4. A full bar of 1 would make
        // step 10 and is put into the last one, 9.
        foreach (var step in all.GroupBy(static fight => Math.Min(Steps - 1, (int)(fight.Danger * Steps))).OrderBy(static step => step.Key))
        {
            // Sorted because the line below picks by position: of 40 groups it takes index 38,
            // which only the highest exceeds or equals.
            var falls = step.Select(static fight => fight.SomebodyFell).Order().ToList();
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{(float)step.Key / Steps:0.0} to {(step.Key + 1f) / Steps:0.0} {step.Count(),7} {falls.Average(),13:0%} {falls[falls.Count * 19 / 20],23:0%} {step.Average(static fight => fight.Fallen),11:0.00} {step.Average(static fight => fight.SomeFell),12:0%} {step.Average(static fight => fight.Defeats),5:0%}"));
        }

        Console.WriteLine("most misjudged:");
        // The widest gap comes first, so of several entries with the same monsters the worst one
        // stays.
        foreach (var fight in all.OrderByDescending(static fight => Math.Abs(fight.Danger - fight.Cost)).DistinctBy(static fight => fight.Monsters).Take(MostMisjudged))
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"  bar {fight.Danger:0.00}, was {fight.Cost:0.00}, {fight.Fallen:0.0} fell, {fight.Defeats:0%} lost: {fight.Quest}, {fight.Monsters}"));
    }

    private static List<Fought> Fight(string folder, int battles)
    {
        Log.Written += static (_, _) => { };
        // The table's callback below captures both, so changing isSensible between battles changes
        // how the same table plays.
        var (moves, isSensible) = (new Dice(5), true);
        var table = new SimulatedTable(Path.GetFullPath("content"), new TextFolder(Path.GetFullPath("content/texts")), new((member, tried) =>
        {
            // The sensible choice stands in sensible battles, after something has already been
            // tried, and in two of three rolls otherwise; the rest pick any command at random. The
            // dice are rolled only in careless battles on a first try.
            var sensible = AutoPlayer.Choose(member, tried);
            return isSensible || tried.Count > 0 || moves.Next(0, 3) > 0 ? sensible : moves.Pick(AutoPlayer.CommandsOf(member).ToList());
        }));
        table.SeatSaved(folder);
        var quest = Path.GetFileName(folder);
        // Without a known quest or place name the party stays where the save left it.
        if (SimulatedTable.Library.GetQuest(quest) is { WherePlaceName.Length: > 0 } known)
            Journey.Current.ChangePlace(known.WherePlaceName, changeMusic: false, forceChange: true);
        Journey.Current.FirstVisit = false;
        var fought = new List<Fought>();
        foreach (var group in Groups([.. Journey.Current.CurrentPlace!.GetMonsters().OfType<MonsterCharacter>().DistinctBy(static kind => kind.Name)]))
        {
            // Sets the group up so that the prospect can read it from the monster manager. The
            // danger has to be taken now, before any battle changes the party or the monsters.
            table.Prepare(group);
            var danger = new BattleProspect(MonsterManager.Current.GetAllMonsters(includingDead: false)).Danger;
            var (defeats, lost, falls) = (0, 0f, new List<int>());
            for (var i = 1; i <= battles; i++)
            {
                // Even battles are sensible and odd ones careless, so both ways of playing share
                // the averages about equally.
                isSensible = i % 2 == 0;
                defeats += table.Fight(group, i).Outcome == BattleOutcome.Won ? 0 : 1;
                var party = Party.Current.Players.Values;
                falls.Add(party.Count(static member => member.IsDead));
                // The share of the party's whole health that is gone, the dead counting as empty:
                // with two members of 100, one dead and one at 60, it is 1 - 60 / 200 = 0.7.
                lost += 1 - (party.Sum(static member => member.IsDead ? 0 : member.HpTarget) / (float)party.Sum(static member => member.MaxHP));
            }

            var fell = falls.Count(static fallen => fallen > 0) / (float)battles;
            // The cost comes from DangerOf, fed with the measured share of battles in which
            // somebody fell and the average loss, which makes it comparable with the foretold
            // danger.
            fought.Add(new(quest, string.Join(" and ", group.CountBy(static monster => monster.Name).Select(static kind => $"{kind.Value} {kind.Key}")), danger,
                BattleProspect.DangerOf(fell, lost / battles), (float)falls.Average(), fell, falls.Count(static fallen => fallen > 1) / (float)battles, defeats / (float)battles));
        }

        return fought;
    }

    /// <summary>Each kind alone and in numbers, and any two together.</summary>
    private static IEnumerable<MonsterCharacter[]> Groups(List<MonsterCharacter> kinds)
    {
        foreach (var (i, kind) in kinds.Index())
        {
            for (var count = 1; count <= (kind.IsElite ? 1 : MonsterManager.GetTrueMaxMonsters(kind.Size)); count++)
                yield return [.. Enumerable.Repeat(kind, count)];
            // Only kinds further on in the list, so that each pair comes once: three kinds give
            // three pairs.
            foreach (var other in kinds[(i + 1)..])
                yield return [kind, other];
        }
    }

    /// <param name="Cost">What the bar should have shown.</param>
    private sealed record Fought(string Quest, string Monsters, float Danger, float Cost, float Fallen, float SomebodyFell, float SomeFell, float Defeats);
}
