namespace FiveChairs.Game;

/// <summary>Percent of the things found that turn out to be of the better, green kind.</summary>
public sealed record GreenItemsConfig
{
    public int GreenItemChance { get; init; } = 10;

    public int GreenConsumableChance { get; init; } = 20;
}
