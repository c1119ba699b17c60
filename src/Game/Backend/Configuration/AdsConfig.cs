namespace FiveChairs.Game;

/// <summary>Where the party may hear a word of praise for goods, and what it gets for listening.</summary>
public sealed record AdsConfig
{
    /// <summary>Only these have any.</summary>
    public IReadOnlyList<Placement> Placements { get; init; } = [];

    /// <summary>More gold for a victory, in percent.</summary>
    public float BattleInterstitialRewardPercent { get; init; } = 100;

    /// <summary>After a victory the merchant looks in only so many minutes after the last time, or after the evening began; 0 for each victory.</summary>
    public int BattleOfferIntervalMin { get; init; }

    /// <summary>Seconds that a talk lasts, and until one after a victory begins where it does so by itself.</summary>
    public float BattleInterstitialSkipTimer { get; init; } = 5;

    /// <summary>New players are left alone for this long after their battles.</summary>
    public TimeSpan StartInterstitialBattles { get; init; } = TimeSpan.FromDays(2);

    /// <summary>The same after their quests.</summary>
    public TimeSpan StartInterstitialQuests { get; init; } = TimeSpan.FromDays(5);

    /// <summary>The first one of this name.</summary>
    public Placement? GetPlacement(string placementId)
    {
        for (var i = 0; i < Placements.Count; i++) // asked in each frame: no query
        {
            if (Placements[i].PlacementId == placementId)
                return Placements[i];
        }

        return null;
    }

    public sealed record Placement
    {
        /// <summary>One of <see cref="AdPlacementIds"/>.</summary>
        public string PlacementId { get; init; } = "";

        public AdPlacementTypes Type { get; init; }

        /// <summary>Views a day; 0 for as many as one likes.</summary>
        public int DailyLimit { get; init; }
    }
}
