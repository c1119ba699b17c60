namespace FiveChairs.Game;

/// <summary>Owns the way to the backend, and what the game knows of it. Nobody waits for its start: it answers when it can.</summary>
public sealed partial class BackendManager : Component
{
    private readonly FightDeeds _deeds = new();
    private bool _mayRewardsWait;
    private bool _mayGiftsWait;

    /// <summary>None in games without diamonds.</summary>
    public static BackendManager? Current => Scene.Current.Find<BackendManager>();

    /// <summary>The local one, unless somebody puts another in its place.</summary>
    public IBackend? Backend { get; set; }

    public TimerService Timers { get; } = new();

    public InventoryService Inventory { get; } = new();

    /// <summary>Sells gold.</summary>
    public StoreService CurrencyExchange { get; } = new(StoreIds.CurrencyExchange);

    /// <summary>Sells people, treasures and adventures.</summary>
    public StoreService UnlocksStore { get; } = new(StoreIds.Unlocks);

    public StoreService Bundles { get; } = new(StoreIds.Bundles);

    public SeasonalEventsService SeasonalEvents { get; } = new();

    public UnlocksService Unlocks { get; } = new();

    public DailyChallengeService DailyChallenge => field ??= new(Timers);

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
    }

    /// <summary>Lets the backend count on in the saved ledger; again when another one has taken its place.</summary>
    public void Connect()
    {
        var state = SaveManager.Instance.Ledger;
        Backend = new LocalBackend(state, Scene.Current.Provide(new DiamondLedger(state)));
    }

    public override void Start()
    {
        if (Current != this)
            return;
        _ = StartUp();
        Scheduler.ScheduleRepeating("Follow the Calendar", CalendarSeconds, FollowTheCalendar);
        IScreens.Current?.StateChanged += LookForRewards;
    }

    public override void EachFrame()
    {
        if (_mayGiftsWait)
            BringGifts();
        if (!_mayRewardsWait || IScreens.Current is not { CurrentPanelState: PanelStates.MainMenu or PanelStates.DungeonMasterMenu })
            return;
        _mayRewardsWait = false;
        _ = Inventory.ClaimExternalRewards();
        Achievements.LookAround();
    }

    public override void LateFrame() => _deeds.CountDecided();

    public override void Destroyed()
    {
        IScreens.Current?.StateChanged -= LookForRewards;
        Scene.Current.Withdraw(this);
    }

    // Whoever has just begun has enough to learn; later the game master tells what is in the bag.
    private void BringGifts()
    {
        if (IScreens.Current is not { CurrentPanelState: PanelStates.DungeonMasterMenu } || !QuestBook.Current.IsInitialQuestCompleted()
            || GameManager.Instance.IsInCutScene || ITalk.Current is { IsAnybodyTalking: true })
            return;
        _mayGiftsWait = false;
        if (SeasonalEvents.TryClaimChristmasItems())
            IScreens.Current?.Trigger(PanelStates.WinterEventInfo);
    }

    // The screen isn't there yet when it is asked for.
    private void LookForRewards(PanelStates state)
    {
        _mayRewardsWait |= state is PanelStates.MainMenu or PanelStates.DungeonMasterMenu;
        _mayGiftsWait |= state == PanelStates.DungeonMasterMenu;
    }
}
