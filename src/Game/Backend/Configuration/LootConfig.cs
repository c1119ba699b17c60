namespace FiveChairs.Game;

/// <summary>What fights and rewards leave.</summary>
public sealed record LootConfig
{
    private const float NoTax = -1;

    /// <summary>Percent of all gold found, battles left out; -1 for none.</summary>
    public float GoldTax { get; init; } = NoTax;

    public BattleGold BattleGoldRewards { get; init; } = new();

    public GreenItemsConfig GreenDropChances { get; init; } = new();

    /// <summary>The share that the party keeps.</summary>
    public float GoldShare => GoldTax == NoTax ? 1 : 1 - (GoldTax / 100);
}

/// <summary>Percent of the things found that turn out to be of the better, green kind.</summary>
public sealed record GreenItemsConfig
{
    public int GreenItemChance { get; init; } = 10;

    public int GreenConsumableChance { get; init; } = 20;
}
