namespace FiveChairs.Game;

/// <summary>How the daily dungeon grows with the party's level; see <see cref="DailyDungeonSize"/>.</summary>
public sealed record DailyDungeonConfig
{
    public bool Enabled { get; init; } = true;

    /// <summary>It opens anew at each full interval of the day.</summary>
    public TimeSpan ResetInterval { get; init; } = TimeSpan.FromDays(1);

    /// <summary>The map and the entrance tell what there is to win.</summary>
    public bool UseItemDescription { get; init; } = true;

    // How much the highest and the lowest level at the table count.
    public float HighWeight { get; init; } = 20;

    public float LowWeight { get; init; } = 15;

    // Levels of its monsters: a multiple of the party's, and a share of its square.
    public float MonsterLowMultiplier { get; init; } = 1.3f;

    public float MonsterLowSqDivider { get; init; } = 200;

    public float MonsterHighMultiplier { get; init; } = 2;

    public float MonsterHighSqDivider { get; init; } = 100;

    // Floors, and large rooms on each: the base, the level through the divider, and its logarithm. A divider of 0 doesn't count, nor does a limit of 0.
    public float FloorCountBase { get; init; } = 0.3f;

    public float FloorCountDivider { get; init; }

    public float FloorCountLogMultiplier { get; init; } = 1.5f;

    public int MaxFloors { get; init; }

    public float BigRoomBase { get; init; } = 1;

    public float BigRoomDivider { get; init; }

    public float BigRoomLogMultiplier { get; init; } = 1;

    public int MaxBigRoomsPerFloor { get; init; }

    // For each large room.
    public float MediumRoomRelativeMultiplier { get; init; } = 1.3f;

    public float MediumRoomBase { get; init; }

    public float SmallRoomRelativeMultiplier { get; init; } = 1.95f;

    public float SmallRoomBase { get; init; }

    /// <summary>For <see cref="DailyDungeonSize.HasTerrainEffect"/>, which nobody asks.</summary>
    public float TerrainEffectLowLimit { get; init; } = 5;

    // How many rooms of a hundred hold what.
    public float TrapBase { get; init; } = 1;

    public float TrapDivider { get; init; } = 2.56f;

    public float TrapMultiplier { get; init; } = 1;

    public float TrapMin { get; init; } = 1;

    public float TrapMax { get; init; } = 17;

    public float BattleBase { get; init; } = 17;

    public float BattleDivider { get; init; } = 1.08f;

    public float BattleMultiplier { get; init; } = 1;

    public float BattleMin { get; init; } = 18;

    public float BattleMax { get; init; } = 55;

    public float EventBase { get; init; } = 36;

    public float EventDivider { get; init; } = -2.56f;

    public float EventMultiplier { get; init; } = 1;

    public float EventMin { get; init; } = 20;

    public float EventMax { get; init; } = 36;

    public float TreasureBase { get; init; } = 30;

    public float TreasureDivider { get; init; } = -1.64f;

    public float TreasureMultiplier { get; init; } = 1;

    public float TreasureMin { get; init; } = 5;

    public float TreasureMax { get; init; } = 30;

    /// <summary>One thing to win for so many levels.</summary>
    public float ItemBase { get; init => field = value > 0 ? value : field; } = 10;

    public float GoldBase { get; init; } = 700;

    /// <summary>Gold comes in multiples of this.</summary>
    public float GoldMultiplier { get; init => field = value > 0 ? value : field; } = 50;

    public float GoldExponent { get; init; } = 1.15f;

    public int DiamondsPerFloor { get; init; } = 5;

    public int MaxDiamonds { get; init; } = 20;
}
