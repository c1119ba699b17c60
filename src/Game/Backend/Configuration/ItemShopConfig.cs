namespace FiveChairs.Game;

/// <summary>How much of everything the travelling merchant carries, and what he makes of a price. Both ends of a range count.</summary>
public sealed record ItemShopConfig
{
    /// <summary>Minutes until he packs anew.</summary>
    public int ResetIntervalMin { get; init; } = 30;

    public int PriceMultiplierMin { get; init; } = 3;

    public int PriceMultiplierMax { get; init; } = 6;

    public int WeaponCount { get; init; } = 3;

    public int ShieldCount { get; init; } = 1;

    public int ArmorCount { get; init; } = 1;

    public int TrinketCountMin { get; init; } = 4;

    public int TrinketCountMax { get; init; } = 6;

    public int ConsumableCountMin { get; init; } = 4;

    public int ConsumableCountMax { get; init; } = 6;

    public int IngredientCountMin { get; init; } = 1;

    public int IngredientCountMax { get; init; } = 2;

    /// <summary>Every other time.</summary>
    public int CharmCount { get; init; } = 1;

    /// <summary>Every other time.</summary>
    public int ScrollCount { get; init; } = 1;

    public int GreenWeaponCount { get; init; } = 1;

    public int GreenShieldCount { get; init; } = 1;

    public int GreenArmorCount { get; init; } = 1;

    public int GreenTrinketCount { get; init; } = 1;

    public int GreenConsumableCount { get; init; } = 1;
}
