namespace FiveChairs.Game;

/// <summary>What may lie on the merchant's wheel. Each row is one field.</summary>
public sealed record AdRouletteConfig
{
    public List<Row> Rows { get; init; } = [];

    /// <summary>All fields of a day: the same for everybody.</summary>
    public List<AdRewardInfo> FieldsOf(DateTime day)
    {
        var dice = new Dice((int)(day.Ticks / TimeSpan.TicksPerDay));
        return Rows.Where(static row => row is { Ids.Count: > 0, Counts.Count: > 0 })
            .Select(row => new AdRewardInfo(dice.Pick(row.Ids), dice.Pick(row.Counts)))
            .ToList();
    }

    /// <summary>One of the things, and one of the numbers.</summary>
    public sealed record Row
    {
        /// <summary>Items, or some of <see cref="SpecialAdRewards"/>.</summary>
        public List<string> Ids { get; init; } = [];

        public List<int> Counts { get; init; } = [1];
    }
}
