/*
 * Runs one benchmark report, chosen by the first argument, and writes it to the console. It checks
 * the arguments and the content folder, sets up logging, builds one simulated table and hands it
 * to the report's class. The exit code is 0 after a report, and 1 when only the usage was shown.
 */
using System.Globalization;
using FiveChairs.Battles;

const string Usage = """
    Battles speed                       whole battles a second on one core
    Battles balance [power] [battles]   how often and how fast each party wins, by level
    Battles classes [levels]            how well each class does; with levels, in many more parties
    Battles skills                      what each further level of a skill gives and costs
    Battles points [classes]            what each skill's first, second and third point does in fights
    Battles weapons                     what casters do with a blow and with their spells, holding a wand or something heavy
    Battles monsters [names]            each monster against a party of its level; or only those whose names hold one of these
    Battles quests                      the fights that quests bring, for parties of their place's level
    Battles bosses                      the same for bosses, by many parties of several levels
    Battles daily [battles]             each boss that may wait in the daily dungeon, by the party's level
    Battles blows                       the hardest single blow in each fight of a quest, beside the health of those who must stand it
    Battles fairness [battles]          what happens in ordinary fights before the player can act, and who falls by one blow
    Run it from the repository's root, built for release.
    """;

// Relative to the working directory, which is why the program must start in the repository's root.
var content = Path.GetFullPath("content");
if (args.Length == 0 || !Directory.Exists(content))
{
    Console.WriteLine(Usage);
    return 1;
}

// Attached before the table is built, so that messages from loading are filtered as well.
Log.Written += static (level, line) =>
{
    if (level != LogLevel.Info)
        Console.WriteLine($"{level}: {line}");
};
var table = new SimulatedTable(content, new TextFolder(Path.Combine(content, "texts")));
switch (args[0])
{
    case "speed":
        Speed.Write(table);
        return 0;
    case "balance":
        // Arguments go by position: to set the battles, the power must be given too. The invariant
        // culture reads 0.7 alike on every machine, and text that is no number throws.
        BalanceReport.Write(table, args.Length > 1 ? float.Parse(args[1], CultureInfo.InvariantCulture) : 1, args.Length > 2 ? int.Parse(args[2], CultureInfo.InvariantCulture) : 40);
        return 0;
    case "classes":
        // Each further argument is one level. Without any, the list is empty and the report takes
        // its own ten levels, with 300 parties each instead of 1500.
        BalanceReport.WriteClasses(table, args.Length > 1 ? 1500 : 300, [.. args.Skip(1).Select(static level => int.Parse(level, CultureInfo.InvariantCulture))]);
        return 0;
    case "skills":
        SkillReport.Write(table);
        return 0;
    case "points":
        // Gets a way to make tables instead of the shared one, because its threads each lay their
        // own.
        PointReport.Write(() => new(content, new TextFolder(Path.Combine(content, "texts"))), [.. args.Skip(1)]);
        return 0;
    case "weapons":
        WeaponReport.Write(table);
        return 0;
    case "monsters":
        BalanceReport.WriteMonsters(table, 25, [.. args.Skip(1)]);
        return 0;
    case "quests":
        QuestReport.Write(table, 20);
        return 0;
    case "bosses":
        QuestReport.WriteBosses(table, 200);
        return 0;
    case "daily":
        QuestReport.WriteDailyBosses(table, args.Length > 1 ? int.Parse(args[1], CultureInfo.InvariantCulture) : 60);
        return 0;
    case "blows":
        QuestReport.WriteBlows(table);
        return 0;
    case "fairness":
        // The number holds for each of three parties at each level and power, so the default of 30
        // means up to 90 fights a row.
        FairnessReport.Write(table, args.Length > 1 ? int.Parse(args[1], CultureInfo.InvariantCulture) : 30);
        return 0;
}

// Reached by a first argument that matches no case; upper and lower case count as different.
Console.WriteLine(Usage);
return 1;
