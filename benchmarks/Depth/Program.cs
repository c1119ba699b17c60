/*
 * Runs the measurements that the first argument names and prints their rows under a common
 * heading. Without a known name, or without a content folder in the working directory, it prints
 * the usage and returns 1. Where a measurement takes a number of parties, the second argument sets
 * it, and 16 is used if that is missing.
 */
using FiveChairs.Depth;

const string Usage = """
    How much there is to decide, beside what we want. Run it from the repository's root, built for release.

    Depth all                   everything below: ten minutes on eight free cores
    Depth fights                rows that need fights alone: two minutes
    Depth turns                 what the commands of single turns are worth
    Depth commands              how often each class gives each command
    Depth days                  how long mana lasts without rest
    Depth campaigns [parties]   whole campaigns of experts, ordinary players and the careless
    Depth things [parties]      what nobody uses in the sensible ones, and why
    Depth shops [parties]       what is better for somebody where ordinary players come to, place by place
    Depth spoils [parties]      how often a victory of theirs leaves something that somebody wears, chapter by chapter
    """;

// The threads of Tables.For subscribe for themselves.
Log.Written += Tables.TellTrouble;
var wanted = args.FirstOrDefault() ?? "";
var isAll = wanted == "all";
// Tables.Lay finds content by a relative path, so the working directory matters.
if (!Directory.Exists("content") || !(isAll || wanted is "fights" or "turns" or "commands" or "days" or "campaigns" or "things" or "shops" or "spoils"))
{
    Console.WriteLine(Usage);
    return 1;
}

// The widths 66 and 18 have to match those in Tables.Tell.
Console.WriteLine($"{"",-66}{"now",-18}goal");
if (isAll || wanted == "fights")
    Fights.Write();
if (isAll || wanted == "turns")
    Turns.Write();
// Under fights and all, a single line names the most one-sided class and its command.
if (isAll || wanted is "commands" or "fights")
    Commands.Write(tellsAll: wanted == "commands");
if (isAll || wanted == "days")
    Days.Write();
if (isAll || wanted == "campaigns")
    Campaigns.Write(args.Length > 1 ? int.Parse(args[1]) : 16);
// Under all, Campaigns.Write already calls Things.Write with the experts' diaries.
if (wanted == "things")
    Things.Write(args.Length > 1 ? int.Parse(args[1]) : 16);
if (wanted == "shops")
    Shops.Write(args.Length > 1 ? int.Parse(args[1]) : 16);
if (wanted == "spoils")
    Spoils.Write(args.Length > 1 ? int.Parse(args[1]) : 16);
return 0;
