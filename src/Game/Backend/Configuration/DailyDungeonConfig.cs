namespace FiveChairs.Game;

/// <summary>How the daily dungeon grows with the party's level; see <see cref="DailyDungeonSize"/>.</summary>
public sealed record DailyDungeonConfig
{
    public bool Enabled { get; init; } = true;

    /// <summary>The map and the entrance tell what there is to win.</summary>
    public bool UseItemDescription { get; init; } = true;

    // How much the highest and the lowest level at the table count.
    public float HighWeight { get; init; } = 20;

    public float LowWeight { get; init; } = 15;

    /// <summary>Levels of its weaker monsters: this and a share of the level's square.</summary>
    public (float Multiplier, float SqDivider) MonsterLow { get; init; } = (1.3f, 200);

    public (float Multiplier, float SqDivider) MonsterHigh { get; init; } = (2, 100);

    public Growth FloorCount { get; init; } = new(0.3f, 0, 1.5f);

    public Growth BigRooms { get; init; } = new(1, 0, 1);

    // For each big room.
    public (float Multiplier, float Base) MediumRooms { get; init; } = (1.3f, 0);

    public (float Multiplier, float Base) SmallRooms { get; init; } = (1.95f, 0);

    public Chance Traps { get; init; } = new(1, 2.56f, 1, 1, 17);

    public Chance Battles { get; init; } = new(17, 1.08f, 1, 18, 55);

    public Chance Events { get; init; } = new(36, -2.56f, 1, 20, 36);

    public Chance Treasures { get; init; } = new(30, -1.64f, 1, 5, 30);

    /// <summary>One thing to win for so many levels.</summary>
    public float ItemBase { get; init => field = value > 0 ? value : field; } = 10;

    public float GoldBase { get; init; } = 700;

    /// <summary>Gold comes in multiples of this.</summary>
    public float GoldMultiplier { get; init => field = value > 0 ? value : field; } = 50;

    public float GoldExponent { get; init; } = 1.15f;

    /// <summary>A divider of 0 doesn't count, nor does a limit of 0.</summary>
    public sealed record Growth(float Base, float Divider, float LogMultiplier, int Limit = 0);

    /// <summary>In percent.</summary>
    public sealed record Chance(float Base, float Divider, float Multiplier, float Min, float Max);
}
