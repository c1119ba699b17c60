namespace FiveChairs.Game;

/// <summary>A season that comes back each year, with quests, monsters and gifts of its own.</summary>
public sealed record SeasonalEventsConfig
{
    public string SeasonalEvent { get; init; } = ISeasonalEvents.Christmas;

    public (int Month, int Day) Start { get; init; } = (12, 13);

    public TimeSpan Length { get; init; } = TimeSpan.FromDays(25);

    /// <summary>For each campaign, once a year.</summary>
    public IReadOnlyDictionary<string, int> FreeItems { get; init; } = new Dictionary<string, int> { ["Snowball"] = 10, ["Birthday Cake"] = 1 };

    /// <summary>When the season of this day began, if there is one. It may have begun last year.</summary>
    public DateTime? Running(DateTime day)
    {
        foreach (var year in (int[])[day.Year, day.Year - 1])
        {
            var start = new DateTime(year, Start.Month, Start.Day);
            if (day >= start && day < start + Length)
                return start;
        }

        return null;
    }
}
