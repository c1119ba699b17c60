namespace FiveChairs.Game;

/// <summary>How much stronger the world is each time that a campaign begins again.</summary>
public sealed record NewGamePlusConfig
{
    public float statIncrease { get; init; } = 10;

    public float statMultiplier { get; init; } = 10;

    public float levelIncrease { get; init; } = 10;

    public float levelMultiplier { get; init; } = 30;

    public float conditionDamageMultiplier { get; init; } = 2;

    public int spellLevelIncrease { get; init; } = 10;
}
