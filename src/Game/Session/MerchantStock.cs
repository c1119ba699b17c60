namespace FiveChairs.Game;

/// <summary>How much of everything the travelling merchant carries, and what he makes of a price. Both ends count.</summary>
public sealed record MerchantStock
{
    public (int Min, int Max) PriceMultiplier { get; init; } = (3, 6);

    public int Weapons { get; init; } = 3;

    public int Armours { get; init; } = 1;

    public int Shields { get; init; } = 1;

    public (int Min, int Max) Trinkets { get; init; } = (4, 6);

    public (int Min, int Max) Consumables { get; init; } = (4, 6);

    public (int Min, int Max) Ingredients { get; init; } = (1, 2);

    /// <summary>Every other time.</summary>
    public int Charms { get; init; } = 1;

    /// <summary>Every other time.</summary>
    public int Scrolls { get; init; } = 1;

    /// <summary>Of each kind of equipment, and of consumables.</summary>
    public int GreenOfEach { get; init; } = 1;
}
