namespace FiveChairs.Game;

/// <summary>Percent of the things found that turn out to be of the better, green kind.</summary>
public sealed record GreenItemsConfig
{
    public int greenItemChance { get; init; } = 10;

    public int greenConsumableChance { get; init; } = 20;
}
