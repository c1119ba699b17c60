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

    /// <summary>Tells battles apart that begin in the same second, as in simulations.</summary>
    public int Seed { get; set; }

    public Character? ActiveCharacter => Initiative.CharWithTurn;

    public override void Wake() => Scene.Current.Provide(this);

    public override void Destroyed() => Scene.Current.Withdraw(this);

    /// <summary>Within a second the dice repeat themselves: a monster with several actions keeps its mind.</summary>
    public void ReseedDice() => Dice.Rules.Reseed(Seed + (int)Scene.Current.Clock.Game);
}
