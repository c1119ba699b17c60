/*
 * Plays simulated fights and prints how often and how fast they are won, in three tables with
 * different questions. The party is state held by the shared table: Seat replaces it, and PowerOf
 * and Fight then work against whoever sits there, so seating comes first in each measurement.
 * Results gather in Tally objects, which are added up into rows and columns. Write and Measure let
 * Encounters find monsters of a wanted strength, WriteMonsters builds groups of a single kind, and
 * WriteClasses draws random parties that share one list of fights.
 */
using System.Globalization;

namespace FiveChairs.Battles;

/// <summary>How often and how fast parties win: by level, by monster, by class.</summary>
internal static class BalanceReport
{
    private const int HighestLevel = 20;

    /// <summary>
    /// The order matters: WriteMonsters skips the first mix, so that pairs don't take part, and
    /// takes the last one as the yardstick for its strength column.
    /// </summary>
    private static readonly (string Name, string[] Classes)[] Mixes =
    [
        ("pair", ["Knight", "Cleric"]),
        ("classic", ["Knight", "Cleric", "Mage", "Thief", "Warrior"]),
        ("brawlers", ["Barbarian", "Warrior", "Monk", "Paladin", "Ninja"]),
        ("casters", ["Mage", "Psion", "Warlock", "Druid", "Cleric"]),
        ("scouts", ["Hunter", "Thief", "Ninja", "Druid", "Paladin"]),
    ];

    public static void Write(SimulatedTable table, float power, int battles)
    {
        Console.WriteLine($"Won (rounds) against monsters of {power:0.0#} times the party's strength");
        Console.WriteLine("level " + string.Concat(Mixes.Select(static mix => $"{mix.Name,14}")) + "           all");
        var all = new Tally();
        var ofMixes = Mixes.Select(static _ => new Tally()).ToArray();
        for (var level = 1; level <= HighestLevel; level++)
        {
            var ofLevel = new Tally();
            Console.Write($"{level,5} ");
            foreach (var (mix, (_, classes)) in Mixes.Index())
            {
                var tally = Measure(table, classes, level, power, battles);
                ofMixes[mix].Add(tally);
                Console.Write($"{tally,14}");
                ofLevel.Add(tally);
            }

            Console.WriteLine($"{ofLevel,14}");
            all.Add(ofLevel);
        }

        Console.WriteLine($"  all {string.Concat(ofMixes.Select(static tally => $"{tally,14}"))}{all,14}");
    }

    /// <summary>Each monster among its own kind, against parties of about its level and just its strength: which are stronger or weaker than they look.</summary>
    public static void WriteMonsters(SimulatedTable table, int battles, string[] names)
    {
        foreach (var monster in SimulatedTable.Library.MonsterTypes.OfType<MonsterCharacter>())
        {
            if (monster is PlayerSummon or KingCookieSubCharacter || (names.Length > 0 && !names.Any(monster.Name.Contains)))
                continue;
            var tally = new Tally();
            // Levels within three of the monster's own, cut to 1 and 20: base level 6 gives 3 to
            // 9, base level 19 gives 16 to 20.
            for (var level = Math.Max(1, monster.BaseLevel - 3); level <= Math.Min(HighestLevel, monster.BaseLevel + 3); level++)
            {
                foreach (var (_, classes) in Mixes.Skip(1))
                {
                    table.Seat(level, classes);
                    // As many as should equal the party: a monster of strength 0.3 gives 1 / 0.3 =
                    // 3.3, so three. One of strength 3 rounds to none, is raised to one below, and
                    // then fails the check against 1.15.
                    var count = monster.IsElite ? 1 : (int)MathF.Round(1 / table.PowerOf([monster]));
                    Character[] group = [.. Enumerable.Repeat(monster, Math.Clamp(count, 1, MonsterManager.GetTrueMaxMonsters(monster.Size)))];
                    // A boss comes alone, whatever its strength, and at its own level.
                    if (monster.IsElite ? level != Math.Min(HighestLevel, monster.BaseLevel) : table.PowerOf(group) is < 0.85f or > 1.15f)
                        continue;
                    for (var i = 0; i < battles; i++)
                        tally.Count(table.Fight(group, i));
                }
            }

            // The printed strength is that of one monster against the last mix, so that rows
            // compare with each other; the fights above used other parties and often whole groups.
            table.Seat(Math.Min(monster.BaseLevel, HighestLevel), Mixes[^1].Classes);
            var strength = table.PowerOf([monster]);
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{monster.BaseLevel,3} {monster.Name,-20} {strength,5:0.00} {tally}"));
        }
    }

    /// <summary>Each class in ordinary parties, drawn by lot and as large as the campaign has them at each level: which carry more or less than their weight.</summary>
    public static void WriteClasses(SimulatedTable table, int parties, params int[] levels)
    {
        float[] powers = [1, 1.15f, 1.3f]; // so that some are lost
        string[] usual = ["Warrior", "Cleric", "Thief", "Mage", "Hunter"];
        if (levels.Length == 0)
            levels = [1, 2, 3, 5, 7, 9, 12, 15, 18, 20];
        var names = SimulatedTable.Library.PlayerClasses.ConvertAll(static type => type.ClassName);
        // One row for each class with a tally for each level, in the order of the levels, so that
        // the column index below fits both.
        var tallies = names.ToDictionary(static name => name, _ => levels.Select(static _ => new Tally()).ToArray());
        var dice = new Dice(1);
        foreach (var (column, level) in levels.Index())
        {
            var size = level switch { < 3 => 2, < 7 => 3, < 11 => 4, _ => 5 };
            // All meet the same monsters, whatever they look like on paper.
            table.Seat(level, usual[..size]);
            var encounters = new Encounters(table, level);
            // ToList has to run the search here, while the usual party is seated; evaluated later,
            // it would weigh the monsters against a random party. The powers take turns over 60
            // searches, 20 for each, and searches that find nothing drop out, so the list may be
            // shorter.
            var fights = Enumerable.Range(0, 60).Select(i => encounters.Matching(level, powers[i % powers.Length])).OfType<List<Character>>().ToList();
            for (var i = 0; i < parties; i++)
            {
                // Sorting by random keys shuffles the classes, so no class comes twice in a party.
                // The dice start from a fixed seed, which repeats the draw in the next run.
                string[] classes = [.. names.OrderBy(_ => dice.Next(0, int.MaxValue)).Take(size)];
                var tally = new Tally();
                table.Seat(level, classes);
                // Each party takes the next four fights and wraps round at the end: with 60
                // fights, party 14 gets 56 to 59 and party 15 starts again at 0.
                for (var fight = 0; fight < 4; fight++)
                    tally.Count(table.Fight(fights[((i * 4) + fight) % fights.Count], i));
                // Every member is credited with the whole party's result, so a class is judged by
                // the company it was in, not by its own deeds.
                foreach (var member in classes)
                    tallies[member][column].Add(tally);
            }
        }

        Console.WriteLine($"{"level",-10}{string.Concat(levels.Select(static level => $"{level,12}"))}         all");
        foreach (var (name, row) in tallies)
        {
            var all = new Tally();
            Array.ForEach(row, all.Add);
            Console.WriteLine($"{name,-10}{string.Concat(row.Select(static tally => $"{tally,12}"))}{all,12}");
        }
    }

    private static Tally Measure(SimulatedTable table, string[] classes, int level, float power, int battles)
    {
        // The level also seeds the search, so a repeated run tries the same monsters. A search
        // without a match is skipped, and the tally then holds fewer fights than asked for.
        var tally = new Tally();
        table.Seat(level, classes);
        var encounters = new Encounters(table, level);
        for (var i = 0; i < battles; i++)
        {
            if (encounters.Matching(level, power) is { } monsters)
                tally.Count(table.Fight(monsters, i));
        }

        return tally;
    }
}
