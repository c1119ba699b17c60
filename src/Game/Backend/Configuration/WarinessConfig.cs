namespace FiveChairs.Game;

/// <summary>How well characters are prepared for what was done to them before, in the same fight. With nothing said, they never learn.</summary>
public sealed record WarinessConfig
{
    /// <summary>Added to the throw against a stun for each turn in a row that was just lost to one.</summary>
    public int Stun { get; init; }

    /// <summary>The same for a boss: a guardian who never plays guards nothing.</summary>
    public int BossStun { get; init; }

    /// <summary>What a boss remembers of each lost turn until the end of the fight, however often he has played since.</summary>
    public int BossStunLater { get; init; }

    /// <summary>
    /// The first ailment that is thrown at a boss, or comes with a critical blow, takes him by surprise. Against more he has a throw,
    /// and this is added to it for each that he bears; with 0 he has none.
    /// </summary>
    public int BossAilment { get; init; }

    /// <summary>Added to his throws against an ailment that only hampers, such as weakness, for each turn that he has played with it in this fight.</summary>
    public int BossAilmentLater { get; init; }

    /// <summary>The share of its health that an end boss loses to sudden death. Unless that is all, it shakes off what ails it.</summary>
    public float SuddenDeathShare { get; init; } = 1;
}
