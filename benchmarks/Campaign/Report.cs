/*
 * Boils a diary down to lines on the console. Write goes from the fights on the main road through
 * money, time, fight lengths, defeats and bosses to what the party never touched. For that last
 * part it holds the names in GameLibrary and DungeonEventsContainer against the diary's set of
 * used things. Evening calls it when play has ended but before the scene is closed.
 */
namespace FiveChairs.Evenings;

/// <summary>What a diary says about the game's balance.</summary>
internal sealed class Report(Diary diary)
{
    /// <summary>The fights without which the story doesn't go on.</summary>
    public (int Won, int Fights) MainRoad
    {
        get
        {
            // Side quests drop out here, and so do entries whose quest the library doesn't find. A
            // quest with several entries brings in the fights of all of them.
            var road = diary.Entries.Where(static entry => GameLibrary.Instance.GetQuest(entry.Quest) is { IsCampaignQuest: true });
            var fights = road.SelectMany(static entry => entry.NeededFights).ToList();
            return (fights.Count(IsWon), fights.Count);
        }
    }

    private const int LevelsInBand = 4;

    public void Write()
    {
        // Without any fight the line is left out, which also avoids a division by zero. The
        // percentage is cut, not rounded: 2 of 3 is 66.
        if (MainRoad is (var won, > 0 and var fights))
            Console.WriteLine($"main road: {100 * won / fights} % of {fights} fights won");
        // Average throws on an empty sequence, hence the check of the count.
        if (diary.Spared is { Count: > 0 } spared)
            Console.WriteLine(FormattableString.Invariant(
                $"after a won fight {100 * spared.Average(static party => party.Health):0} % health and {100 * spared.Average(static party => party.Mana):0} % mana are left"));
        Console.WriteLine($"won of the fights that quests asked for: {string.Join(", ", FightsByQuest())}");
        Console.WriteLine($"friends: {string.Join(", ", diary.Friends)}");
        Write("gold from", diary.Earned);
        Write("gold for", diary.Spent);
        Write("consumed", diary.Consumed);
        // Each screen's minutes are cut to whole ones, so 2.9 shows as 2.
        Write("minutes", diary.Screens.ToDictionary(static screen => screen.Key, static screen => (int)screen.Value));
        if (diary.Interruptions.Count > 0)
            Write("interrupted by", diary.Interruptions);
        // Whole division makes the bands: levels 4 to 7 all give 1, printed as "from level 4".
        foreach (var band in diary.FightLengths.GroupBy(static fight => fight.Level / LevelsInBand).OrderBy(static band => band.Key))
        {
            var (seconds, rounds) = (band.Average(static fight => fight.Seconds), band.Average(static fight => fight.Rounds));
            // Mean waiting over mean rounds is the same as all waiting over all rounds, so long
            // fights weigh more. With 60 s of waiting and 5 rounds on average, it is 12 s a round.
            var ofMonsters = band.Average(static fight => fight.WaitingSeconds) / rounds;
            Console.WriteLine(FormattableString.Invariant(
                $"fights from level {band.Key * LevelsInBand,2}: {band.Count(),3} of {seconds,3:0} s in {rounds:0.0} rounds, {seconds / rounds:0} s a round, {ofMonsters:0} of it the monsters'"));
        }

        Console.WriteLine($"{diary.Defeats.Count} defeats");
        // Groups stand in the order in which their first defeat came. So these are the 20 kinds of
        // defeat that turned up last, each with its full count, and not the last 20 defeats.
        diary.Defeats.GroupBy(static defeat => defeat).TakeLast(20).ToList().ForEach(static defeat => Console.WriteLine($"  {defeat.Count()} x {defeat.Key}"));

        diary.Felled.ForEach(static blow => Console.WriteLine($"  felled by one blow: {blow}"));
        foreach (var fight in diary.BossFights)
        {
            var health = FormattableString.Invariant($"{100 * fight.HealthBefore:0} to {100 * fight.Health:0} %");
            Console.WriteLine($"  boss {fight.Boss}: {(fight.IsWon ? "won" : "lost")} in {fight.Rounds} rounds, {fight.Seconds:0} s, health {health}, {fight.Fallen} fallen");
        }

        var library = GameLibrary.Instance;
        var skills = library.PlayerClasses.SelectMany(static type => type.Skills).Where(static skill => !skill.IsPassive);
        Unused("skills", "skill", skills.Select(static skill => skill.Name));
        Unused("monsters", "monster", library.MonstersByName.Keys);
        var events = DungeonEventsContainer.Instance;
        // A room goes by its ToString, which has to match what the diary noted after "room ".
        Unused("rooms", "room", events.Events.Concat(events.Traps).Concat(events.Battles).Concat(events.Treasures).Select(static room => $"{room}"));
        List<string> items = [.. library.Items.Select(static item => item.Name)];
        Unused("items", "item", items);
        // Only after Unused has counted the full list. From here on it holds just the items never
        // used, which the next two lines sort into those found and those merely offered; an item
        // that was neither appears in none of them.
        items.RemoveAll(name => diary.Used.Contains($"item {name}"));
        Write("of these found", items.Where(diary.Found.Contains));
        Write("of these only for sale", items.Where(name => diary.Offered.Contains(name) && !diary.Found.Contains(name)));
    }

    /// <summary>
    /// The match is exact, and any other text counts as a fight not won.
    /// </summary>
    private static bool IsWon(BattleTelemetry fight) => fight.Outcome == "win";

    /// <summary>
    /// Entries of the same quest are added up, and quests without needed fights are skipped. Three
    /// wins in four fights read as the quest's name and 3/4.
    /// </summary>
    private IEnumerable<string> FightsByQuest() => diary.Entries.GroupBy(static entry => entry.Quest, static entry => entry.NeededFights)
        .Select(static quest => (Name: quest.Key, Fights: quest.SelectMany(static fights => fights).ToList())).Where(static quest => quest.Fights.Count > 0)
        .Select(static quest => $"{quest.Name} {quest.Fights.Count(IsWon)}/{quest.Fights.Count}");

    /// <summary>
    /// Ordinal order doesn't depend on the machine's language, so two reports can be compared line
    /// by line.
    /// </summary>
    private static void Write(string what, IEnumerable<string> names) => Console.WriteLine($"{what}: {string.Join(", ", names.Order(StringComparer.Ordinal))}");

    private static void Write(string what, Dictionary<string, int> sums) =>
        Console.WriteLine($"{what}: {string.Join(", ", sums.OrderByDescending(static sum => sum.Value).Select(static sum => $"{sum.Key} {sum.Value}"))}");

    /// <summary>
    /// The diary's keys are the kind, a space and the name, as in "item Glue Egg", which keeps an
    /// item apart from a skill of the same name. Names that occur twice, such as a skill of two
    /// classes, count once in both numbers.
    /// </summary>
    private void Unused(string what, string kind, IEnumerable<string> names)
    {
        var all = names.Distinct().ToList();
        var never = all.FindAll(name => !diary.Used.Contains($"{kind} {name}"));
        Console.WriteLine($"never used, {never.Count} of {all.Count} {what}: {string.Join(", ", never.Order(StringComparer.Ordinal))}");
    }
}
