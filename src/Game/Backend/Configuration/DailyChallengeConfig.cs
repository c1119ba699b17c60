using static FiveChairs.Game.SaveData.DailyChallenge;

namespace FiveChairs.Game;

/// <summary>What the game master may ask for each day.</summary>
public sealed record DailyChallengeConfig
{
    /// <summary>The target of a special challenge.</summary>
    public const string TauntMonsters = "Taunt";

    /// <summary>New ones come at each full interval: each midnight (UTC).</summary>
    public TimeSpan AddChallengeInterval { get; init; } = TimeSpan.FromDays(1);

    public int MaxChallenges { get; init; } = 4;

    public int ChallengesPerInterval { get; init; } = 4;

    /// <summary>So many of the new ones belong to the season, while there is one.</summary>
    public int MinSeasonalEventChallenges { get; init; } = 1;

    /// <summary>Always two or more: their texts speak of several. A day of them seldom pays for a heap of gold.</summary>
    public IReadOnlyList<Single> Challenges { get; init; } =
    [
        new("monsters", ChallengeType.KillMonster, "", 10, 25, 5) { Gems = 1, GemsPerAmount = 0.16f },
        new("gold", ChallengeType.CollectGold, "", 500, 2000, 250) { Gems = 2, GemsPerAmount = 0.0015f },
        new("snacks", ChallengeType.UseConsumable, "", 3, 8, 1) { Gems = 1, GemsPerAmount = 0.5f, Gold = 100 },
        new("battles", ChallengeType.QuickBattle, "", 2, 5, 1) { Gems = 1, GemsPerAmount = 0.8f },
        new("saves", ChallengeType.SavingRoll, "", 5, 12, 1) { Gems = 2, GemsPerAmount = 0.25f },
        new("empty", ChallengeType.OutOfMana, "", 2, 3, 1) { Gems = 2, GemsPerAmount = 1 },
        new("throws", ChallengeType.KillingConsumable, "", 2, 3, 1) { Gems = 2, GemsPerAmount = 1 },
        new("craft", ChallengeType.Craft, "", 2, 3, 1) { Gems = 1, GemsPerAmount = 1 },
        new("taunt", ChallengeType.Special, TauntMonsters, 3, 6, 1) { Gems = 1, GemsPerAmount = 0.5f },
        new("knight", ChallengeType.KillingClass, "Knight", 4, 10, 2) { Gems = 2, GemsPerAmount = 0.3f },
        new("mage", ChallengeType.KillingClass, "Mage", 4, 10, 2) { Gems = 2, GemsPerAmount = 0.3f },
        new("thief", ChallengeType.KillingClass, "Thief", 4, 10, 2) { Gems = 2, GemsPerAmount = 0.3f },
        new("cleric", ChallengeType.KillingClass, "Cleric", 3, 6, 1) { Gems = 2, GemsPerAmount = 0.5f },
        new("snowballs", ChallengeType.UseConsumable, "Snowball", 2, 5, 1) { Gems = 3, GemsPerAmount = 1, SeasonalEvent = ISeasonalEvents.Christmas },
    ];

    /// <summary>A number for each interval.</summary>
    public int DayOf(DateTime time) => (int)(time.Ticks / AddChallengeInterval.Ticks);

    /// <summary>A challenge's id begins with that of its template, and ends with its day: "monsters#6402".</summary>
    public Single? Find(string id) => Challenges.FirstOrDefault(challenge => challenge.Id == id.Split('#')[0]);

    /// <param name="Target">Whom or what it concerns; empty for all.</param>
    /// <param name="RoundAmount">The amount is a multiple of this.</param>
    public sealed record Single(string Id, ChallengeType Type, string Target, int MinAmount, int MaxAmount, int RoundAmount)
    {
        public int Gems { get; init; }

        public float GemsPerAmount { get; init; }

        public int Gold { get; init; }

        /// <summary>Empty at any time of the year.</summary>
        public string SeasonalEvent { get; init; } = "";

        public int Diamonds(int amount) => Gems + (int)MathF.Round(GemsPerAmount * amount);
    }
}
