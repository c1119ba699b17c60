namespace FiveChairs.Game;

/// <summary>What diamonds are given for, and what the chests cost. The backend counts with the same numbers that the screens show.</summary>
public sealed record EconomyConfig
{
    public GachaConfig GachaChests { get; init; } = new();

    public VIPConfig Vip { get; init; } = new();

    public BattleDiamondsConfig BattleDiamonds { get; init; } = new();

    public DailyChallengeConfig DailyChallenge { get; init; } = new();

    public SeasonalEventsConfig SeasonalEvents { get; init; } = new();

    /// <summary>The daily dungeon opens anew at each full interval of the day.</summary>
    public TimeSpan DailyDungeonInterval { get; init; } = TimeSpan.FromDays(1);

    public int DiamondsPerFloor { get; init; } = 5;

    public int MaxDiamondsOfDungeon { get; init; } = 20;
}

/// <summary>Normal chests cost gold, the others diamonds.</summary>
public sealed record GachaConfig
{
    public int NormalPriceX1 { get; init; } = 800;

    public int NormalPriceX10 { get; init; } = 7000;

    public int DiamondPriceX1 { get; init; } = 20;

    public int DiamondPriceX10 { get; init; } = 175;

    public TimeSpan FreeRollInterval { get; init; } = TimeSpan.FromHours(8);

    /// <summary>Every ten chests are cheaper together, and one of them holds something legendary.</summary>
    public int DiamondPrice(int count) => (count / 10 * DiamondPriceX10) + (count % 10 * DiamondPriceX1);
}

public sealed record VIPConfig
{
    /// <summary>Tokens for one reward.</summary>
    public int RewardCost { get; init; } = 4;

    /// <summary>Tokens for each New Game+, the first one first.</summary>
    public IReadOnlyList<int> NgTokenRewards { get; init; } = [4, 4, 4, 4, 4];

    public int MaxNGPlusLevel => NgTokenRewards.Count;
}

public sealed record BattleDiamondsConfig
{
    public TimeSpan ClaimInterval { get; init; } = TimeSpan.FromMinutes(15);

    public int MaxDiamonds { get; init; } = 5;

    public float DifficultyPerDiamond { get; init; } = 3;

    public float FirstDiamondDifficulty { get; init; } = 4;

    public int DiamondsFor(float difficulty) =>
        (int)Math.Clamp(MathF.Floor((difficulty - FirstDiamondDifficulty) / DifficultyPerDiamond) + 1, 0, MaxDiamonds);
}
