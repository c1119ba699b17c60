namespace FiveChairs.Game;

/// <summary>Loot chests. Normal ones cost gold, the others diamonds.</summary>
public sealed record GachaConfig
{
    /// <summary>There is one for nothing, once in a while.</summary>
    public bool GachaEnabled { get; init; } = true;

    public bool ShowDiamondChests { get; init; } = true;

    public int NormalPriceX1 { get; init; } = 800;

    public int NormalPriceX10 { get; init; } = 7000;

    public int DiamondPriceX1 { get; init; } = 20;

    public int DiamondPriceX10 { get; init; } = 175;

    public TimeSpan FreeRollInterval { get; init; } = TimeSpan.FromHours(8);

    /// <summary>Every ten chests are cheaper together, and one of them holds something legendary.</summary>
    public int DiamondPrice(int count) => (count / 10 * DiamondPriceX10) + (count % 10 * DiamondPriceX1);
}
