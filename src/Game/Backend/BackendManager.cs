namespace FiveChairs.Game;

/// <summary>Owns the way to the backend, and what the game knows of it. Nobody waits for its start: it answers when it can.</summary>
public sealed partial class BackendManager(IBackend? backend = null) : Component
{
    private IBackend? _backend = backend;

    /// <summary>None in games without diamonds.</summary>
    public static BackendManager? Current => Scene.Current.Find<BackendManager>();

    public TimerService Timers { get; } = new();

    public InventoryService Inventory { get; } = new();

    /// <summary>Sells gold.</summary>
    public StoreService CurrencyExchange { get; } = new(StoreIds.CurrencyExchange);

    /// <summary>Sells people, treasures and adventures.</summary>
    public StoreService UnlocksStore { get; } = new(StoreIds.Unlocks);

    public StoreService Bundles { get; } = new(StoreIds.Bundles);

    public override void Wake()
    {
        if (SaveManager.Shared is null)
            return; // a newer game's save: there is nothing to count
        _backend ??= MakeLocal();
        Scene.Current.Provide(this);
    }

    public override void Start()
    {
        if (Current != this)
            return;
        _ = Inventory.Update();
        _ = Timers.Update();
        _ = CurrencyExchange.Update();
        _ = UnlocksStore.Update();
        _ = Bundles.Update();
    }

    public override void Destroyed() => Scene.Current.Withdraw(this);

    private static LocalBackend MakeLocal()
    {
        var state = SaveManager.Instance.Ledger;
        return new(state, Scene.Current.Provide(new DiamondLedger(state)));
    }
}
