using System.Collections.Concurrent;
using System.Globalization;
using FiveChairs.Battles;

namespace FiveChairs.Depth;

/// <summary>A party, the monsters that it meets, and the dice of that fight.</summary>
internal sealed record Fight(int Level, IReadOnlyList<string> Classes, List<Character> Monsters, int Seed);

/// <summary>Tables at which others play at the same time, one on each core.</summary>
internal static class Tables
{
    private static readonly string[][] Mixes =
    [
        ["Knight", "Cleric", "Mage", "Thief", "Warrior"],
        ["Barbarian", "Monk", "Paladin", "Ninja", "Warrior"],
        ["Mage", "Cleric", "Warlock", "Druid", "Psion"],
        ["Hunter", "Paladin", "Ninja", "Druid", "Thief"],
    ];

    /// <summary>As large as parties are in the campaign.</summary>
    public static int SizeAt(int level) => level switch { < 3 => 2, < 7 => 3, < 11 => 4, _ => 5 };

    /// <summary>Four kinds of parties of these levels against monsters of this share of their strength.</summary>
    public static IEnumerable<Fight> Encounters(SimulatedTable table, int level, float power, int each)
    {
        foreach (var classes in Mixes.Select(mix => mix[..SizeAt(level)]))
        {
            table.Seat(level, classes);
            var encounters = new Encounters(table, level);
            for (var i = 1; i <= each; i++)
            {
                if (encounters.Matching(level, power) is { } monsters)
                    yield return new(level, classes, monsters, i);
            }
        }
    }

    /// <summary>Does something for each, side by side, and answers in their order.</summary>
    public static TResult[] For<T, TResult>(IReadOnlyList<T> things, Func<T, TResult> work)
    {
        var results = new TResult[things.Count];
        var next = -1;
        var faults = new ConcurrentQueue<Exception>();
        // A game belongs to its thread.
        Thread[] players = [.. Enumerable.Range(0, Math.Min(things.Count, Environment.ProcessorCount)).Select(_ => new Thread(() =>
        {
            CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
            Log.Written += TellTrouble;
            try
            {
                while (Interlocked.Increment(ref next) is var i && i < things.Count)
                    results[i] = work(things[i]);
            }
            catch (Exception fault)
            {
                faults.Enqueue(fault);
            }
        }))];
        Array.ForEach(players, static player => player.Start());
        Array.ForEach(players, static player => player.Join());
        return faults.IsEmpty ? results : throw new AggregateException(faults);
    }

    public static SimulatedTable Lay(AutoPlayer.Chooser? choose = null) => new(Path.GetFullPath("content"), new TextFolder(Path.GetFullPath("content/texts")), new(choose));

    public static void TellTrouble(LogLevel level, string line)
    {
        if (level != LogLevel.Info)
            Console.WriteLine($"{level}: {line}");
    }

    public static void Tell(string what, string now, string goal) => Console.WriteLine($"{what,-66}{now,-18}{goal}");
}
