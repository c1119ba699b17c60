using static FiveChairs.Game.SaveData.DailyChallenge;

namespace FiveChairs.Game;

/// <summary>What the game master may ask for each day.</summary>
public sealed record DailyChallengeConfig
{
    /// <summary>New ones come at each full interval: each midnight (UTC).</summary>
    public TimeSpan AddChallengeInterval { get; init; } = TimeSpan.FromDays(1);

    public int MaxChallenges { get; init; } = 4;

    public int ChallengesPerInterval { get; init; } = 4;

    /// <summary>So many of the new ones belong to the season, while there is one.</summary>
    public int MinSeasonalEventChallenges { get; init; } = 1;

    public IReadOnlyList<DailyChallengeSingleConfig> Challenges { get; init; } = [];

    /// <summary>A number for each interval.</summary>
    public int DayOf(DateTime time) => (int)(time.Ticks / AddChallengeInterval.Ticks);

    /// <summary>A challenge's id is that of its template and its day: "monsters#6402", or "monsters#again#6402" in the place of another.</summary>
    public DailyChallengeSingleConfig? Find(string id) => Challenges.FirstOrDefault(challenge => challenge.Id == id.Split('#')[0]);

    public sealed record DailyChallengeSingleConfig
    {
        public string Id { get; init; } = "";

        public ChallengeType Type { get; init; }

        /// <summary>Whom or what it concerns; empty for all.</summary>
        public string Target { get; init; } = "";

        public int MinAmount { get; init; } = 1;

        public int MaxAmount { get; init; } = 1;

        /// <summary>The amount goes up in steps of this.</summary>
        public int RoundAmount { get; init => field = Math.Max(1, value); } = 1;

        public int RewardGemsBase { get; init; }

        public float RewardGemsPerAmount { get; init; }

        public int RewardGoldBase { get; init; }

        public float RewardGoldPerAmount { get; init; }

        /// <summary>Something found at this level, on top; 0 for nothing.</summary>
        public int RewardItemLevelBase { get; init; }

        public float RewardItemLevelPerAmount { get; init; }

        /// <summary>Empty at any time of the year.</summary>
        public string SeasonalEvent { get; init; } = "";

        public int Diamonds(int amount) => RewardGemsBase + (int)MathF.Round(RewardGemsPerAmount * amount);

        public int ItemLevel(int amount) => RewardItemLevelBase + (int)MathF.Round(RewardItemLevelPerAmount * amount);

        public int Gold(int amount) => RewardGoldBase + (int)MathF.Round(RewardGoldPerAmount * amount);
    }
}
