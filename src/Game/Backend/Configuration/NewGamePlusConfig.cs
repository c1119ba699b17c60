namespace FiveChairs.Game;

/// <summary>How much stronger the world is each time that a campaign begins again.</summary>
public sealed record NewGamePlusConfig
{
    public float StatIncrease { get; init; } = 10;

    public float StatMultiplier { get; init; } = 10;

    public float LevelIncrease { get; init; } = 10;

    /// <summary>The first monsters of the second round are of level 21: a party that comes from the credits is at 15 to 21.</summary>
    public float LevelMultiplier { get; init; } = 20;

    public float ConditionDamageMultiplier { get; init; } = 1.5f;

    public int SpellLevelIncrease { get; init; } = 4;
}
