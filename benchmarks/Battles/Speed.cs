/*
 * Seats five classes at level 5 and has them fight five wolves over and over for a fixed time. The
 * first run's result is dropped, as the runtime is still compiling and optimizing the code then.
 */
using System.Diagnostics;

namespace FiveChairs.Battles;

/// <summary>Whole battles a second, on one core: the budget is 500.</summary>
internal static class Speed
{
    private const double WarmUpSeconds = 3;
    private const double Seconds = 5;

    public static void Write(SimulatedTable table)
    {
        table.Seat(5, "Knight", "Cleric", "Mage", "Hunter", "Warrior");
        var wolf = SimulatedTable.Library.FindMonster("Wolf") ?? throw new InvalidOperationException("The wolf is gone; choose another monster to measure with.");
        Character[] pack = [.. Enumerable.Repeat(wolf, 5)];
        Run(table, pack, WarmUpSeconds);
        Console.WriteLine($"{Run(table, pack, Seconds):0} battles a second (5 against 5)");
    }

    private static double Run(SimulatedTable table, Character[] monsters, double seconds)
    {
        var watch = Stopwatch.StartNew();
        var battles = 0;
        // The battle's number is its seed, so both runs begin with the same battles. The last one
        // may run past the limit, which is why the result is divided by the time really spent.
        while (watch.Elapsed.TotalSeconds < seconds)
            table.Fight(monsters, battles++);
        return battles / watch.Elapsed.TotalSeconds;
    }
}
