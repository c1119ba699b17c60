namespace FiveChairs.Game;

/// <summary>Owns the way to the backend, and what the game knows of it. Nobody waits for its start: it answers when it can.</summary>
/// <param name="data">The folder of the player's files.</param>
public sealed partial class BackendManager(string data) : Component
{
    private readonly FightDeeds _deeds = new();

    /// <summary>None in games without diamonds.</summary>
    public static BackendManager? Current => Scene.Current.Find<BackendManager>();

    /// <summary>The local one, unless somebody puts another in its place.</summary>
    public IBackend? Backend { get; set; }

    public ConfigurationService Configuration { get; } = new(GameConfiguration.Current);

    public ItemCatalog Items => field ??= new(Scheduler);

    public TimerService Timers { get; } = new();

    public InventoryService Inventory { get; } = new();

    /// <summary>Sells gold.</summary>
    public StoreService CurrencyExchange { get; } = new(StoreIds.CurrencyExchange);

    /// <summary>Sells people, treasures and adventures.</summary>
    public StoreService UnlocksStore { get; } = new(StoreIds.Unlocks);

    public StoreService Bundles { get; } = new(StoreIds.Bundles);

    public SeasonalEventsService SeasonalEvents { get; } = new();

    public UnlocksService Unlocks { get; } = new();

    public DailyChallengeService DailyChallenge => field ??= new(Timers, SeasonalEvents);

    public AchievementService Achievements => field ??= new(_deeds);

    public override void Wake()
    {
        if (SaveManager.Shared is null)
            return; // a newer game's save: there is nothing to count
        Connect();
        Object.Attach(Scheduler);
        Scene.Current.Provide(this);
        ProvideGoods();
        Scene.Current.Provide<IBattleDiamonds>(new BattleDiamondsService(Timers));
        Scene.Current.Provide<IDailyDungeonService>(new DailyDungeonService(Timers));
        Scene.Current.Provide<ISeasonalEvents>(SeasonalEvents);
        _ = new ChallengeCounter(DailyChallenge, _deeds);
        _ = new Telemetry();
    }

    /// <summary>Lets the backend count on in the saved ledger; again when another one has taken its place.</summary>
    public void Connect()
    {
        var state = SaveManager.Instance.Ledger;
        Backend = new LocalBackend(state, Scene.Current.Provide(new DiamondLedger(state)), data);
    }

    public override void Start()
    {
        if (Current != this)
            return;
        _ = StartUp();
    }

    public override void LateFrame() => _deeds.CountDecided();

    public override void Destroyed() => Scene.Current.Withdraw(this);
}
