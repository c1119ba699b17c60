namespace FiveChairs.Game;

/// <summary>The game's own numbers, in force until a backend sends others.</summary>
public sealed record GameConfiguration : IRemoteConfiguration
{
    public static readonly GameConfiguration Usual = new();

    /// <summary>
    /// What the campaign is balanced with: who does each quest once is as strong as the next chapter asks for, a journey costs less
    /// than its errand pays, fights pay for a fourth and a fifth friend in time, and a better skill is worth its mana. benchmarks/Campaign tells what a change does.
    /// </summary>
    public static readonly GameConfiguration Balanced = new()
    {
        QuestExperience = (25, 25),
        CharacterTravelCost = 30,
        BattleGold = new() { PerLevel = 28 },
        ManaCostIncreasePerLevel = 10,
        // Several monsters to a room, and no bed: a healthy party gets through more often than not, and earns more than it would elsewhere in that time.
        DailyDungeon = new() { MonsterLow = (0.35f, 0), MonsterHigh = (0.5f, 0), Battles = new(17, 4, 1, 18, 55), GoldBase = 120, GoldExponent = 1.6f },
    };

    public float? GoldTax { get; init; }

    public int ManaCostIncreasePerLevel { get; init; } = 20;

    public (float Multiplier, float Flat) LevelRequirement { get; init; } = (30, 30);

    public (float Flat, float PerLevel) MonsterExperience { get; init; } = (15, 20);

    public (float Gold, float LevelExponent) CharacterReset { get; init; } = (50, 2);

    public (float Flat, float Multiplier) QuestExperience { get; init; } = (25, 8);

    public int CharacterTravelCost { get; init; } = 50;

    public BattleGold BattleGold { get; init; } = new();

    public GreenItemsConfig GreenDropChances { get; init; } = new();

    public ItemShopConfig ItemShop { get; init; } = new();

    public NewGamePlusConfig NGPlus { get; init; } = new();

    public DailyDungeonConfig DailyDungeon { get; init; } = new();

    public EconomyConfig Economy { get; init; } = new();
}
