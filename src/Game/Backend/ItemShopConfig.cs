namespace FiveChairs.Game;

/// <summary>How much of everything the travelling merchant carries, and what he makes of a price. Both ends of a range count.</summary>
public sealed record ItemShopConfig
{
    /// <summary>Minutes until he packs anew.</summary>
    public int resetIntervalMin { get; init; } = 30;

    public int priceMultiplierMin { get; init; } = 3;

    public int priceMultiplierMax { get; init; } = 6;

    public int weaponCount { get; init; } = 3;

    public int shieldCount { get; init; } = 1;

    public int armorCount { get; init; } = 1;

    public int trinketCountMin { get; init; } = 4;

    public int trinketCountMax { get; init; } = 6;

    public int consumableCountMin { get; init; } = 4;

    public int consumableCountMax { get; init; } = 6;

    public int ingredientCountMin { get; init; } = 1;

    public int ingredientCountMax { get; init; } = 2;

    /// <summary>Every other time.</summary>
    public int charmCount { get; init; } = 1;

    /// <summary>Every other time.</summary>
    public int scrollCount { get; init; } = 1;

    public int greenWeaponCount { get; init; } = 1;

    public int greenShieldCount { get; init; } = 1;

    public int greenArmorCount { get; init; } = 1;

    public int greenTrinketCount { get; init; } = 1;

    public int greenConsumableCount { get; init; } = 1;
}
