namespace FiveChairs.Game;

public sealed record ExperienceConfig
{
    // The next level takes the multiplier times the level squared, and the flat part.
    public float LevelRequirementFlat { get; init; } = 30;

    public float LevelRequirementMultiplier { get; init; } = 30;

    // A quest brings the flat part, and the multiplier times the party's level squared.
    public float QuestXpFlat { get; init; } = 25;

    public float QuestXpMultiplier { get; init; } = 8;

    /// <summary>The share of it that the game master gives.</summary>
    public float QuestXpModifier { get; init; } = 0.75f;

    /// <summary>What every quest brings on top, as a share.</summary>
    public float ExperienceOnQuests { get; init; }

    /// <summary>For a monster of level 1.</summary>
    public float MonsterXpFlat { get; init; } = 15;

    /// <summary>For each further level.</summary>
    public float MonsterXpMultiplier { get; init; } = 20;

    /// <summary>The share of it that a monster brings in the end.</summary>
    public float MonsterXpModifier { get; init; } = 0.75f;
}
