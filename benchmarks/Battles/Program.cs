using System.Diagnostics;
using FiveChairs.Battles;

var content = args.FirstOrDefault(static arg => Directory.Exists(arg)) ?? "content";
var texts = new TextFolder(Path.Combine(content, "texts"));
Log.Written += static (level, line) =>
{
    if (level != LogLevel.Info)
        Console.WriteLine($"{level}: {line}");
};
var table = new SimulatedTable(content, texts);
table.Seat(5, "Knight", "Cleric", "Mage", "Hunter", "Warrior");
Character[] wolves = [.. Enumerable.Repeat(SimulatedTable.Library.FindMonster("Wolf")!, 5)];
Console.WriteLine($"power {table.PowerOf(wolves)}");
for (var i = 0; i < 5; i++)
    Console.WriteLine(table.Fight(wolves, i));
var watch = Stopwatch.StartNew();
for (var i = 0; i < 300; i++)
    table.Fight(wolves, i);
Console.WriteLine($"{300 / watch.Elapsed.TotalSeconds:0} battles/s");
