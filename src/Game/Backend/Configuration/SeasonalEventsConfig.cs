namespace FiveChairs.Game;

/// <summary>A season that comes back each year, with quests, monsters and gifts of its own.</summary>
public sealed record SeasonalEventsConfig
{
    public string SeasonalEvent { get; init; } = ISeasonalEvents.Christmas;

    /// <summary>Of its first year; it comes back on the same day.</summary>
    public DateTime StartTime { get; init; } = new(2024, 12, 13);

    public DateTime EndTime { get; init; } = new(2025, 1, 7);

    /// <summary>For each campaign, once a year.</summary>
    public IReadOnlyList<FreeItem> FreeItems { get; init; } = [];

    public TimeSpan Length => EndTime - StartTime;

    /// <summary>When the season of this day began, if there is one. It may have begun last year.</summary>
    public DateTime? Running(DateTime day)
    {
        foreach (var year in (int[])[day.Year, day.Year - 1])
        {
            var start = StartTime.AddYears(year - StartTime.Year);
            if (day >= start && day < start + Length)
                return start;
        }

        return null;
    }

    public sealed record FreeItem
    {
        public string ItemId { get; init; } = "";

        public int Amount { get; init; } = 1;
    }
}
