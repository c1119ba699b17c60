using System.Globalization;

namespace FiveChairs.Battles;

/// <summary>How often and how fast parties win against monsters of their own strength: about four times in five, in 3 to 7 rounds.</summary>
internal static class BalanceReport
{
    private const int HighestLevel = 20;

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
    public static void WriteMonsters(SimulatedTable table, int battles)
    {
        foreach (var monster in SimulatedTable.Library.MonsterTypes.OfType<MonsterCharacter>())
        {
            if (monster is PlayerSummon or KingCookieSubCharacter)
                continue;
            var tally = new Tally();
            for (var level = Math.Max(1, monster.BaseLevel - 3); level <= Math.Min(HighestLevel, monster.BaseLevel + 3); level++)
            {
                foreach (var (_, classes) in Mixes.Skip(1))
                {
                    table.Seat(level, classes);
                    var count = monster.IsElite ? 1 : (int)MathF.Round(1 / table.PowerOf([monster]));
                    Character[] group = [.. Enumerable.Repeat(monster, Math.Clamp(count, 1, MonsterManager.GetTrueMaxMonsters(monster.Size)))];
                    // A boss comes alone, whatever its strength, and at its own level.
                    if (monster.IsElite ? level != Math.Min(HighestLevel, monster.BaseLevel) : table.PowerOf(group) is < 0.85f or > 1.15f)
                        continue;
                    for (var i = 0; i < battles; i++)
                        tally.Count(table.Fight(group, i));
                }
            }

            table.Seat(Math.Min(monster.BaseLevel, HighestLevel), Mixes[^1].Classes);
            var strength = table.PowerOf([monster]);
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{monster.BaseLevel,3} {monster.Name,-20} {strength,5:0.00} {tally}"));
        }
    }

    /// <summary>Three of each class beside a knight and a cleric, by level: which classes carry less than their weight.</summary>
    public static void WriteClasses(SimulatedTable table, int battles)
    {
        int[] levels = [1, 3, 6, 10, 15, 20];
        Console.WriteLine($"{"level",-10}{string.Concat(levels.Select(static level => $"{level,12}"))}         all");
        foreach (var type in SimulatedTable.Library.PlayerClasses.Select(static type => type.ClassName))
        {
            var all = new Tally();
            Console.Write($"{type,-10}");
            foreach (var level in levels)
            {
                var tally = Measure(table, ["Knight", "Cleric", type, type, type], level, 1, battles);
                Console.Write($"{tally,12}");
                all.Add(tally);
            }

            Console.WriteLine($"{all,12}");
        }
    }

    private static Tally Measure(SimulatedTable table, string[] classes, int level, float power, int battles)
    {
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
