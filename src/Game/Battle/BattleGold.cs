namespace FiveChairs.Game;

/// <summary>How a battle's gold follows from who was beaten.</summary>
public sealed record BattleGold
{
    public float ProgressionExponent { get; init; } = 0.9f;

    public float PerLevel { get; init; } = 14;

    public float BossLevelExponent { get; init; } = 1.15f;

    public float BossLevelMultiplier { get; init; } = 2.5f;

    /// <summary>For each further kind of monster.</summary>
    public float DiversityBonus { get; init; } = 0.1f;

    public float EnemyCountMultiplier { get; init; } = 0.75f;

    /// <summary>Counts monster by monster instead, and pays the sum a number of times.</summary>
    public bool UseLegacyModel { get; init; }

    public float LegacyGoldMultiplier { get; init; } = 15;

    /// <summary>By the legacy model: the worth of each monster together, and more for many at once.</summary>
    public float OfTally(float tally, int monsters) =>
        MathF.Round(((tally * (((monsters - 1) * 0.1f) + 1)) + MathF.Round(monsters * 0.5f)) * Helper.GoldPct) * LegacyGoldMultiplier;

    public float Of(IReadOnlyList<MonsterCharacter> monsters, float partyLevel, MonsterCharacter? boss)
    {
        var count = monsters.Count;
        var sum = (float)monsters.Sum(static monster => monster.Level);
        var counted = boss is null ? sum : sum + (MathF.Pow(boss.Level, BossLevelExponent) * BossLevelMultiplier) - boss.Level;
        var kinds = monsters.Select(static monster => monster.Name).Distinct().Count();
        return MathF.Pow(counted + ((count - 1) * count * 0.5f * EnemyCountMultiplier), ProgressionExponent) * PerLevel
            * (((kinds - 1) * DiversityBonus) + 1) * ((sum / Math.Max(count, 1) / partyLevel) + 0.5f) / 1.5f;
    }
}
