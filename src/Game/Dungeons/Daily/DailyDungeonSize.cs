namespace FiveChairs.Game;

/// <summary>All numbers of the daily dungeon, for a level.</summary>
public sealed record DailyDungeonSize(DailyDungeonConfig Config, int Level)
{
    /// <summary>For the party at the table.</summary>
    public static DailyDungeonSize Current => new(IRemoteConfiguration.Current.DailyDungeon, GetDailyDungeonLevel());

    public int MonsterLevelLow => MonsterLevel(Config.MonsterLow);

    public int MonsterLevelHigh => MonsterLevel(Config.MonsterHigh);

    public int FloorCount => Math.Max(1, Grown(Config.FloorCount));

    public int BigRooms => Grown(Config.BigRooms);

    public int TrapPercentage => Percentage(Config.Traps);

    public int BattlePercentage => Percentage(Config.Battles);

    public int EventPercentage => Percentage(Config.Events);

    public int TreasurePercentage => Percentage(Config.Treasures);

    public int ItemAmount => (int)MathF.Ceiling(Level / Config.ItemBase);

    public int GoldAmount => (int)(MathF.Round(MathF.Pow(Level, Config.GoldExponent) * Config.GoldBase / Config.GoldMultiplier) * Config.GoldMultiplier);

    /// <summary>A little above the party's mean; the strongest and the weakest count most.</summary>
    public static int GetDailyDungeonLevel()
    {
        var config = IRemoteConfiguration.Current.DailyDungeon;
        var levels = Party.Current.Players.Values.Select(static member => member.Level).DefaultIfEmpty(1).ToList();
        var sum = levels.Sum() + MathF.Round(config.HighWeight * levels.Max()) + MathF.Round(config.LowWeight * levels.Min());
        return Math.Max(1, (int)MathF.Round(sum / (config.HighWeight - 1 + levels.Count + config.LowWeight - 1)));
    }

    public static int RoundToIntWithLimit(float value, int limit)
    {
        var rounded = (int)MathF.Round(value);
        return limit > 0 ? Math.Min(rounded, limit) : rounded;
    }

    private int MonsterLevel((float Multiplier, float SqDivider) growth) =>
        Math.Max(1, (int)MathF.Round((growth.Multiplier + (growth.SqDivider == 0 ? 0 : Level / growth.SqDivider)) * Level));

    private int Grown(DailyDungeonConfig.Growth growth) => RoundToIntWithLimit(
        growth.Base + ((growth.Divider == 0 ? 0 : Level / growth.Divider) + (growth.LogMultiplier * MathF.Log10(Level))), growth.Limit);

    private int Percentage(DailyDungeonConfig.Chance chance)
    {
        var steps = chance.Divider == 0 ? 1 : MathF.Round(Level / chance.Divider);
        return (int)MathF.Round(Math.Clamp((steps * chance.Multiplier) + chance.Base, chance.Min, chance.Max));
    }
}
