/*
 * Turns a difficulty into a whole number of diamonds, from none up to a cap.
 */
namespace FiveChairs.Game;

public sealed record BattleDiamondsConfig
{
    /// <summary>From one claim to the next.</summary>
    public TimeSpan DiamondClaimMinimumInterval { get; init; } = TimeSpan.FromMinutes(15);

    /// <summary>
    /// Never negative, since Math.Clamp throws when its upper bound is below 0.
    /// </summary>
    public int MaxDiamonds { get; init => field = Math.Max(0, value); } = 5;

    public float DifficultyPerDiamond { get; init; } = 3;

    public float FirstDiamondDifficulty { get; init; } = 4;

    /// <summary>
    /// With the usual numbers, 3.9 gives 0, 4 gives 1, 10 gives 3, and 16 or more gives 5.
    /// </summary>
    public int DiamondsFor(float difficulty) =>
        (int)Math.Clamp(MathF.Floor((difficulty - FirstDiamondDifficulty) / DifficultyPerDiamond) + 1, 0, MaxDiamonds);
}
