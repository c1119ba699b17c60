namespace FiveChairs.Game;

/// <summary>The battle engine: it runs every fight at the table.</summary>
public sealed partial class BattleManager : Component
{
    /// <summary>None before the table is set.</summary>
    public static BattleManager? Instance => Scene.Current.Find<BattleManager>();

    public InitiativeRoll Initiative { get; } = new();

    public bool inBattle { get; set; }

    /// <summary>Summons still being placed; the next turn waits for them.</summary>
    public int ResolvingSummons { get; set; }

    public List<TerrainEffect> terrainEffects { get; } = [];

    /// <summary>They blink away after the battle talk about them.</summary>
    public List<MonsterCharacter> MonsterDeathsDelayedForDialog { get; } = [];

    public Character? ActiveCharacter => Initiative.CharWithTurn;

    public override void Wake() => Scene.Current.Provide(this);

    public override void Destroyed() => Scene.Current.Withdraw(this);
}
