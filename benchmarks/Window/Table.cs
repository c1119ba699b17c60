using System.Globalization;

namespace FiveChairs.Benchmarks;

/// <summary>What was measured, beside what it may be.</summary>
internal sealed class Table
{
    private readonly List<string[]> _rows = [["", "measured", "budget", "", ""]];

    public void Add(string what, double value, string unit, double budget, string remark = "", bool atLeast = false)
    {
        // Half a unit more or less is the clock, not the game.
        var kept = atLeast ? value >= budget - 0.5 : value <= budget + 0.5;
        _rows.Add([what, $"{Number(value)} {unit}", (atLeast ? "at least " : "at most ") + Number(budget), kept ? "" : "OVER", remark]);
    }

    public void Print()
    {
        var widths = Enumerable.Range(0, _rows[0].Length).Select(i => _rows.Max(row => row[i].Length)).ToList();
        foreach (var row in _rows)
            Console.WriteLine(string.Join("  ", row.Select((cell, i) => cell.PadRight(widths[i]))).TrimEnd());
    }

    private static string Number(double value) => value.ToString(Math.Abs(value) < 10 ? "0.##" : "0", CultureInfo.InvariantCulture);
}
