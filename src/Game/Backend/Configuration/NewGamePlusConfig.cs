namespace FiveChairs.Game;

/// <summary>How much stronger the world is each time that a campaign begins again.</summary>
public sealed record NewGamePlusConfig
{
    /// <summary>Whether a finished campaign can begin again.</summary>
    public bool Enabled { get; init; } = true;

    public float StatIncrease { get; init; } = 10;

    public float StatMultiplier { get; init; } = 10;

    public float LevelIncrease { get; init; } = 10;

    public float LevelMultiplier { get; init; } = 30;

    public float ConditionDamageMultiplier { get; init; } = 2;

    public int SpellLevelIncrease { get; init; } = 10;
}
