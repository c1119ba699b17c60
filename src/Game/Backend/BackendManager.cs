namespace FiveChairs.Game;

/// <summary>
/// Owns the way to the backend, and the services that live by it. Nobody waits for its start: it answers when it can.
/// A new service is made here, and begins by itself: see <see cref="BackendService"/>.
/// </summary>
public sealed partial class BackendManager : Component
{
    private readonly string _data;
    private readonly List<BackendService> _services = [];

    /// <param name="data">The folder of the player's files.</param>
    public BackendManager(string data)
    {
        _data = data;
        Authentication = AddService(new Authentication());
        Configuration = AddService(new ConfigurationService(GameConfiguration.Current));
        Telemetry = AddService(new TelemetryService(Configuration));
        Inventory = AddService(new InventoryService());
        Items = AddService(new ItemCatalog());
        CurrencyExchange = AddService(new StoreService(StoreIds.CurrencyExchange));
        UnlocksStore = AddService(new StoreService(StoreIds.Unlocks));
        Furniture = AddService(new FurnitureStore());
        Timers = AddService(new TimerService());
        Chests = AddService(new GachaService(Timers));
        DailyDungeon = AddService(new DailyDungeonService(Timers));
        Friends = AddService(new FriendsService());
        Achievements = AddService(new AchievementService());
        BundleStore = AddService(new StoreService(StoreIds.Bundles));
        Bundles = AddService(new BundlesService());
        Vip = AddService(new VipService());
        Ads = AddService(new AdManager(AddService(new AdPolicy()), Inventory));
        AddService(new NotificationService(Timers));
        Unlocks = AddService(new UnlocksService());
        SeasonalEvents = AddService(new SeasonalEventsService());
        DailyChallenge = AddService(new DailyChallengeService(Timers, SeasonalEvents));
        BattleDiamonds = AddService(new BattleDiamondsService(Timers));
        CloudSave = AddService(new CloudSaveService());
    }

    /// <summary>The player looks at the game again.</summary>
    public event Action? AppGainedFocus;

    /// <summary>The player looks at something else.</summary>
    public event Action? AppLostFocus;

    /// <summary>None in games without diamonds.</summary>
    public static BackendManager? Current => Scene.Current.Find<BackendManager>();

    /// <summary>Where the player's files are.</summary>
    public string DataFolder => _data;

    /// <summary>The local one, unless somebody puts another in its place.</summary>
    public IBackend? Backend { get; set; }

    public Scheduler Scheduler { get; } = new();

    public Authentication Authentication { get; }

    public ConfigurationService Configuration { get; }

    public TelemetryService Telemetry { get; }

    public InventoryService Inventory { get; }

    public ItemCatalog Items { get; }

    /// <summary>What is wrong with the player's own numbers and prices, for him to read; empty when nothing is.</summary>
    public string Mistakes => string.Join('\n', new[] { Configuration.Mistakes, Items.Mistakes }.Where(static text => text.Length > 0).Distinct());

    /// <summary>Sells gold.</summary>
    public StoreService CurrencyExchange { get; }

    /// <summary>Sells people, treasures and adventures.</summary>
    public StoreService UnlocksStore { get; }

    public FurnitureStore Furniture { get; }

    public TimerService Timers { get; }

    public GachaService Chests { get; }

    public DailyDungeonService DailyDungeon { get; }

    public FriendsService Friends { get; }

    public AchievementService Achievements { get; }

    /// <summary>Sells several things in one box; <see cref="Bundles"/> knows which of them are for this party.</summary>
    public StoreService BundleStore { get; }

    public BundlesService Bundles { get; }

    public VipService Vip { get; }

    /// <summary>What the travelling merchant praises, and what that brings.</summary>
    public AdManager Ads { get; }

    public UnlocksService Unlocks { get; }

    public SeasonalEventsService SeasonalEvents { get; }

    public DailyChallengeService DailyChallenge { get; }

    public BattleDiamondsService BattleDiamonds { get; }

    /// <summary>Copies of the saves, here and for the player's other computers.</summary>
    public CloudSaveService CloudSave { get; }

    public override void Wake()
    {
        if (SaveManager.Shared is null)
            return; // a newer game's save: there is nothing to count
        Connect();
        Object.Attach(Scheduler);
        Scene.Current.Provide(this);
        Scene.Current.Provide<IFurnitureStore>(Furniture);
        Scene.Current.Provide<IFreeChest>(Chests);
        Scene.Current.Provide<IBattleDiamonds>(BattleDiamonds);
        Scene.Current.Provide<IDailyDungeonService>(DailyDungeon);
        Scene.Current.Provide<ISeasonalEvents>(SeasonalEvents);
        _ = new ChallengeCounter(DailyChallenge);
        SessionEvents.Current.CampaignOpened += ReadNumbers; // first: others ask for them
        _services.ForEach(service => service.Bind(this));
    }

    /// <summary>Lets the backend count on in the saved ledger; again when another one has taken its place.</summary>
    public void Connect()
    {
        var state = SaveManager.Instance.Ledger;
        Backend = new LocalBackend(state, Scene.Current.Provide(new DiamondLedger(state)), _data);
    }

    public override void Start()
    {
        if (Current != this)
            return;
        Devices.Current.Window.FocusChanged += TellFocus;
        _ = StartUp();
    }

    public override void Destroyed()
    {
        Devices.Current.Window.FocusChanged -= TellFocus;
        Scene.Current.Withdraw(this);
    }

    /// <summary>Services begin in the order in which they were added.</summary>
    private T AddService<T>(T service)
        where T : BackendService
    {
        _services.Add(service);
        return service;
    }

    private void TellFocus() => (Devices.Current.Window.HasFocus ? AppGainedFocus : AppLostFocus)?.Invoke();
}
