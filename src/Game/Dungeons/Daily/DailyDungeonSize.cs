/*
 * Works out the daily dungeon's numbers from its configuration and one level. Current takes that
 * level from the party through GetDailyDungeonLevel, while DungeonDaily may pass a saved one
 * instead. The properties calculate anew at each read and share three formulas: MonsterLevel,
 * Grown for counts and Percentage for chances. A divider of 0 is allowed in all three.
 */
namespace FiveChairs.Game;

/// <summary>All numbers of the daily dungeon, for a level.</summary>
public sealed record DailyDungeonSize(DailyDungeonConfig Config, int Level)
{
    /// <summary>For the party at the table.</summary>
    public static DailyDungeonSize Current => new(GameConfiguration.Current.DailyDungeon, GetDailyDungeonLevel());

    public int MonsterLevelLow => MonsterLevel(Config.MonsterLowMultiplier, Config.MonsterLowSqDivider);

    public int MonsterLevelHigh => MonsterLevel(Config.MonsterHighMultiplier, Config.MonsterHighSqDivider);

    public int FloorCount => Math.Max(1, Grown(Config.FloorCountBase, Config.FloorCountDivider, Config.FloorCountLogMultiplier, Config.MaxFloors));

    public int BigRooms => Grown(Config.BigRoomBase, Config.BigRoomDivider, Config.BigRoomLogMultiplier, Config.MaxBigRoomsPerFloor);

    public int TrapPercentage => Percentage(Config.TrapBase, Config.TrapDivider, Config.TrapMultiplier, Config.TrapMin, Config.TrapMax);

    public int BattlePercentage => Percentage(Config.BattleBase, Config.BattleDivider, Config.BattleMultiplier, Config.BattleMin, Config.BattleMax);

    public int EventPercentage => Percentage(Config.EventBase, Config.EventDivider, Config.EventMultiplier, Config.EventMin, Config.EventMax);

    public int TreasurePercentage => Percentage(Config.TreasureBase, Config.TreasureDivider, Config.TreasureMultiplier, Config.TreasureMin, Config.TreasureMax);

    public bool HasTerrainEffect => Level > Config.TerrainEffectLowLimit;

    public int ItemAmount => (int)MathF.Ceiling(Level / Config.ItemBase);

    /// <summary>
    /// Rounded to whole multiples of GoldMultiplier: with level 10, exponent 1, base 12 and
    /// multiplier 50, 120 / 50 = 2.4 becomes 2, which gives 100.
    /// </summary>
    public int GoldAmount => (int)(MathF.Round(MathF.Pow(Level, Config.GoldExponent) * Config.GoldBase / Config.GoldMultiplier) * Config.GoldMultiplier);

    /// <summary>A little above the party's mean; the strongest and the weakest count most.</summary>
    public static int GetDailyDungeonLevel()
    {
        var config = GameConfiguration.Current.DailyDungeon;
        var levels = Party.Current.Players.Values.Select(static member => member.Level).DefaultIfEmpty(1).ToList();
        var sum = levels.Sum() + MathF.Round(config.HighWeight * levels.Max()) + MathF.Round(config.LowWeight * levels.Min());
        // Levels 4, 5 and 6 with both weights 2 give (15 + 12 + 8) / (1 + 3 + 1) = 7. The divisor
        // takes 1 off each weight, which lifts the result above the mean.
        return Math.Max(1, (int)MathF.Round(sum / (config.HighWeight - 1 + levels.Count + config.LowWeight - 1)));
    }

    public static int RoundToIntWithLimit(float value, int limit)
    {
        var rounded = (int)MathF.Round(value);
        // A limit of 0 or less means no limit. Halves go to the even number, so 2.5 becomes 2.
        return limit > 0 ? Math.Min(rounded, limit) : rounded;
    }

    private int MonsterLevel(float multiplier, float squareDivider) =>
        Math.Max(1, (int)MathF.Round((multiplier + (squareDivider == 0 ? 0 : Level / squareDivider)) * Level));

    /// <summary>
    /// Level 10 with start 1, divider 5 and logMultiplier 2 gives 1 + 2 + 2 = 5, before the limit.
    /// The logarithm needs a level of at least 1 to stay at 0 or above.
    /// </summary>
    private int Grown(float start, float divider, float logMultiplier, int limit) =>
        RoundToIntWithLimit(start + ((divider == 0 ? 0 : Level / divider) + (logMultiplier * MathF.Log10(Level))), limit);

    private int Percentage(float start, float divider, float multiplier, float min, float max)
    {
        var steps = divider == 0 ? 1 : MathF.Round(Level / divider);
        // Math.Clamp would throw if min were above max; in this order max wins.
        return (int)MathF.Round(MathF.Min(max, MathF.Max(min, (steps * multiplier) + start))); // whoever sets the limits may mix them up
    }
}
