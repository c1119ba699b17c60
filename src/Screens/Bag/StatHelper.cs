namespace FiveChairs.Screens;

/// <summary>A line of a thing's page while it is laid out.</summary>
public sealed class StatHelper
{
    public const int MaxRows = 3;

    public string SpriteName { get; init; } = "";

    public string LabelText { get; set; } = "";

    /// <summary>The text where there is no room for words; null when it needs them.</summary>
    public string? Bare { get; init; }

    /// <summary>Goes to the right column if there is one.</summary>
    public bool PreferRight { get; init; }

    /// <summary>Too long for half the width.</summary>
    public bool RequireLongField { get; set; }

    public bool IsNegative { get; init; }

    /// <summary>None for a condition.</summary>
    public ItemAttribute? SourceAttribute { get; init; }

    /// <summary>Only what is worn gives this.</summary>
    public ItemAttribute? Lost { get; init; }

    /// <summary>Against what is worn; null when there is nothing to compare with.</summary>
    public StatChange? Change { get; set; }

    public static int Rows(IReadOnlyCollection<StatHelper> lines)
    {
        var isLong = lines.Count(static line => line.RequireLongField);
        return isLong + ((lines.Count - isLong + 1) / 2);
    }

    /// <summary>Finds each line its row, and its column: 0 left, 1 right, none across both. Two share a row only for want of room.</summary>
    public static List<(StatHelper Line, int Row, int? Column)> LayOut(IReadOnlyList<StatHelper> lines, int most = MaxRows)
    {
        List<StatHelper> waiting =
        [
            .. lines.Where(static line => line is { RequireLongField: false, PreferRight: false }),
            .. lines.Where(static line => line is { RequireLongField: false, PreferRight: true }),
            .. lines.Where(static line => line.RequireLongField),
        ];
        List<StatHelper> halves = [];
        List<StatHelper> whole = [];
        for (var i = 0; i < waiting.Count; i++)
        {
            var rowsLeft = most - ((halves.Count + 1) / 2) - whole.Count;
            (!waiting[i].RequireLongField && waiting.Count - i > rowsLeft ? halves : whole).Add(waiting[i]);
        }

        List<int> places = [.. Enumerable.Range(0, halves.Count)];
        List<(StatHelper, int, int?)> result = [];
        foreach (var line in halves)
        {
            var wanted = line.PreferRight ? 1 : 0;
            var place = places.Exists(free => free % 2 == wanted) ? places.Find(free => free % 2 == wanted) : places[0];
            places.Remove(place);
            result.Add((line, place / 2, place % 2));
        }

        var row = (halves.Count + 1) / 2;
        result.AddRange(whole.Select(line => (line, row++, (int?)null)));
        return result;
    }
}
