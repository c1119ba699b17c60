namespace FiveChairs.Game;

/// <summary>The battle engine: it runs every fight at the table.</summary>
public sealed partial class BattleManager : Component
{
    /// <summary>A clamped difficulty above this plays the hard battle's music.</summary>
    private const float HardMusicDifficulty = 0.4f;

    /// <summary>None before the table is set.</summary>
    public static BattleManager? Instance => Scene.Current.Find<BattleManager>();

    public InitiativeRoll Initiative { get; } = new();

    public EnemyPace Pace { get; } = new();

    /// <summary>From a battle's first step to its last.</summary>
    public bool InBattle { get; set; }

    /// <summary>It belongs to the quest or the secret encounter in progress.</summary>
    public bool CurrentBattleIsQuestBattle { get; private set; }

    /// <summary>How the last battle that was asked for ended; none while it runs, or when there was nobody to fight.</summary>
    public BattleOutcome Outcome { get; private set; }

    /// <summary>Nobody knows yet how it ends.</summary>
    public bool IsUndecided => InBattle && Outcome == BattleOutcome.None;

    /// <summary>Whoever leaves it meets them again: they are the quest's, or fell upon the party, or guard a room.</summary>
    public bool IsAwaited => CurrentBattleIsQuestBattle
        || SaveManager.Campaign is { Attackers.Count: > 0 }
        || Journey.Current.CurrentPlace is { IsDungeon: true };

    public bool WonLastFight { get; set; }

    /// <summary>Summons still being placed; the next turn waits for them.</summary>
    public int ResolvingSummons { get; set => field = Math.Max(0, value); }

    public List<TerrainEffect> TerrainEffects { get; } = [];

    /// <summary>They blink away after the battle talk about them.</summary>
    public List<MonsterCharacter> MonsterDeathsDelayedForDialog { get; } = [];

    /// <summary>Tells battles apart that begin in the same second, as in simulations.</summary>
    public int Seed { get; set; }

    public Character? ActiveCharacter => Initiative.CharWithTurn;

    private static GameManager Session => GameManager.Instance;

    private static MonsterManager Formation => MonsterManager.Current;

    private static bool HasFled => TableState.Current is { RunFromBattle: true };

    public override void Wake() => Scene.Current.Provide(this);

    public override void Start()
    {
        if (ITable.Current is { } table)
            Formation.Table = table.LayMonsterTable();
    }

    public override void Destroyed() => Scene.Current.Withdraw(this);

    /// <summary>Within a second of one turn the dice repeat themselves: a monster with several actions keeps its mind.</summary>
    public void ReseedDice() => Dice.Rules.Reseed(Seed + _turn + (int)Scene.Current.Clock.Game);

    /// <summary>Begins a battle against the monsters on the table.</summary>
    /// <param name="difficultyDiamonds">Diamonds that the player plays for.</param>
    public void StartBattle(int difficultyDiamonds) => Run(BattleMode(isQuestBattle: false, difficultyDiamonds));

    public void RollInitiative() => Initiative.Roll();

    public bool CanTargetMonster(int index) => TargetAt(index) is not null;

    private static MonsterCharacter? TargetAt(int index) => Formation.GetMonster(index) is { Targetable: true, IsDead: false } monster ? monster : null;

    /// <summary>A slot of the formation was tapped.</summary>
    public void MonsterTap(int index)
    {
        if (TableState.Current is { IsInBattleMode: true } && TargetAt(index) is { } monster && IBattleMenu.Current?.HoldsBack(monster) != true)
            Messenger.Send(new MessageChooseMonster(index));
    }

    /// <summary>A chair was tapped.</summary>
    public void PlayerTap(int index)
    {
        if (TableState.Current is { IsInBattleMode: true })
            Messenger.Send(new MessageChoosePlayer(index));
    }
}
