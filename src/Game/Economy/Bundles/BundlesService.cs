namespace FiveChairs.Game;

/// <summary>Knows which bundles are offered to this party, and asks anew whenever it has done something that may bring another.</summary>
public sealed class BundlesService : BackendService
{
    private const float UntilSaved = 0.1f; // seconds; a few frames

    private readonly HashSet<string> _seenBundles = [];
    private readonly HashSet<string> _unlockedClasses = [];
    private BackendManager? _manager;
    private Action? _onDone;
    private int _maxDungeonLevel;
    private int _itemsCrafted;
    private bool _updateRequested;
    private bool _seenBundlesDirty;
    private ScheduledTask? _extraUpdate;

    /// <summary>Something else is offered, or has been seen.</summary>
    public event Action? BundlesUpdated;

    /// <summary>Empty before the backend was first asked.</summary>
    public IReadOnlyList<BundleData> AllBundles { get; private set; } = [];

    public bool HasUnseenBundles => AllBundles.Any(static offer => offer.IsUnseen);

    /// <summary>The first that is worth a sign.</summary>
    public BundleData? News => OfferedUnder(BundleDataKeys.Featured).Find(static offer => offer.IsNews);

    public bool IsBusy { get; private set; }

    private static SaveData.Campaign? Campaign => SaveManager.Campaign;

    public override void Bind(BackendManager manager)
    {
        _manager = manager;
        var events = StatsCenter.Events;
        events.EnteredDungeonFloorEvent += EnteredFloor;
        events.CraftItemSucceededEvent += (_, _, _, _) =>
        {
            _itemsCrafted++;
            AskAnew();
        };
        events.EndedQuestEvent += (_, _, _) =>
        {
            if (NoteUnlockedClasses())
                AskAnew();
        };
        events.UnlockedGoodieEvent += _ => AskAnew();
        events.AddedNewCharacterEvent += _ => AskAnew();
        events.ModifiedCharacterEvent += _ => AskAnew();
        events.CharacterLeveledEvent += _ => AskAnew();
        events.BundleSeenEvent += Seen;
        SessionEvents.Current.CampaignOpened += CampaignResumed;
        SessionEvents.Current.CampaignClosed += MainMenuOpened;
        Party.Current.PartyChanged += AskAnew;
        Purse.Current.HardCurrencyChanged += _ => BundlesUpdated?.Invoke(); // nobody is told of what he can't pay
    }

    public override void Begin() => AskAnew();

    public bool IsAvailable(string bundleId) => AllBundles.Any(offer => offer.IsAvailable && offer.Bundle.Name == bundleId);

    /// <summary>What stands under a heading, in order.</summary>
    public List<BundleData> OfferedUnder(string dataKey) =>
        [.. AllBundles.Where(offer => offer.IsAvailable && offer.DataKey == dataKey).OrderBy(static offer => offer.Bundle, new BundleComparer())];

    /// <summary>Calls it when nobody is asking the backend any more: often at once.</summary>
    public void OnDone(Action callback)
    {
        if (IsBusy)
            _onDone += callback;
        else
            callback();
    }

    /// <summary>Asks the backend; whoever wants to know meanwhile has it asked once more.</summary>
    public async Task UpdateBundles(Action? onDone = null)
    {
        _updateRequested = true;
        _onDone += onDone;
        if (IsBusy)
            return;
        IsBusy = true;
        try
        {
            while (_updateRequested)
            {
                _updateRequested = false;
                if (!await Update())
                    return;
            }

            ScheduleNext();
            BundlesUpdated?.Invoke();
        }
        finally
        {
            IsBusy = _updateRequested = false;
            var done = _onDone;
            _onDone = null;
            done?.Invoke();
        }
    }

    /// <summary>The mall was closed.</summary>
    public void UpdateIfNewBundlesSeen()
    {
        if (_seenBundlesDirty)
            AskAnew();
    }

    /// <summary>Buys it. Everything in it is the player's when this answers true.</summary>
    public async Task<bool> PurchaseBundle(StoreOffer bundle)
    {
        if (_manager is not { } manager || (bundle.IsItemBundle && Campaign is null))
            return false;
        if (bundle.Furniture.Count > 0)
            await UnlocksService.Fetch(); // what the party has built itself gets better by it
        if (!await manager.BundleStore.PurchaseItem(bundle.Name, bundle.Price))
            return false;
        StatsCenter.MallStoreEvent("purchase_completed", bundle.Name, "diamonds", $"{bundle.Price}");
        StatsCenter.PartyUsedDiamonds(new(bundle.Price, "mall_bundle", bundle.Name));
        if (bundle.Gold > 0)
            StatsCenter.PartyGainedGold(new(bundle.Gold, "mall_bundle", bundle.Name));
        if (bundle.Diamonds > 0)
            StatsCenter.PartyGainedDiamonds(new(bundle.Diamonds, "mall_bundle", bundle.Name));
        await manager.Vip.FetchOrUpdate();
        await manager.Ads.Policy.RefreshPurchaseStatus();
        await UpdateBundles();
        manager.Scheduler.ScheduleOnce("Copy what was bought", UntilSaved, manager.CloudSave.ForceSync);
        return true;
    }

    /// <summary>Whether somebody may come to the door with the bundle for long evenings. Once is enough.</summary>
    public static async Task<bool> CheckSpecialOfferBundle() =>
        !SaveManager.Instance.SpecialOfferShown && (await GetAvailableBundles()).Exists(static bundle => bundle.Name == BundleDataKeys.LateBundleId);

    /// <summary>All that may be sold to this player, whatever he has done.</summary>
    public static async Task<List<StoreOffer>> GetAvailableBundles()
    {
        var bundles = ItemCatalog.GetRealMoneyBundles();
        var config = GameConfiguration.Current.Bundle;
        var response = await BackendManager.Call(backend => backend.ProcessBundles(new()
        {
            StarterKitThresholdConfig = config.StarterKitThreshold,
            LateBundleThresholdConfig = config.LateBundleOfferThreshold,
            PartyAvgLevel = Party.Current.FloatLevelAvg,
            SecondsPlayed = SaveManager.Shared?.LifeTimePlayed ?? 0,
            AlreadyBought = Campaign?.ItemBundles ?? [],
            ClientVersion = VersionInfo.Number,
            FilteredBundles = bundles.ToDictionary(static bundle => bundle.Name, static bundle => bundle.Tags),
        }));
        if (response.IsError)
            Log.Error($"Nobody knows which bundles there are: {response.GetErrorReport()}");
        return bundles.FindAll(bundle => response.Available.Contains(bundle.Name) && (Campaign is not null || !bundle.IsItemBundle));
    }

    private void CampaignResumed()
    {
        Forget();
        NoteUnlockedClasses();
        AskAnew();
    }

    private void MainMenuOpened()
    {
        Forget();
        AskAnew();
    }

    private void Forget()
    {
        _seenBundles.Clear();
        _unlockedClasses.Clear();
        (_maxDungeonLevel, _itemsCrafted, _seenBundlesDirty) = (0, 0, false);
    }

    // Nobody is asked for anything before the player agrees.
    private void AskAnew()
    {
        if (_manager is { Authentication.IsAuthenticated: true })
            _ = UpdateBundles();
    }

    private void EnteredFloor(int floor)
    {
        if (floor <= _maxDungeonLevel)
            return;
        _maxDungeonLevel = floor;
        AskAnew();
    }

    private void Seen(string bundleId)
    {
        if (!_seenBundles.Add(bundleId))
            return;
        _seenBundlesDirty = true;
        if (AllBundles.FirstOrDefault(offer => offer.Bundle.Name == bundleId) is not { } seen)
            return;
        seen.IsUnseen = false;
        BundlesUpdated?.Invoke();
    }

    private bool NoteUnlockedClasses()
    {
        var before = _unlockedClasses.Count;
        var unlocked = MenuLibrary.Instance.PlayerClasses.Where(static type => type is { IsUnlockable: true, IsUnlocked: true });
        _unlockedClasses.UnionWith(unlocked.Select(static type => type.Name));
        return _unlockedClasses.Count > before;
    }

    private async Task<bool> Update()
    {
        if (AllBundles.Count == 0)
            AllBundles = ItemCatalog.GetRealMoneyBundles().ConvertAll(static bundle => new BundleData(bundle));
        var request = Request();
        var hadSeen = _seenBundlesDirty;
        _seenBundlesDirty = false;
        var response = await BackendManager.Call(backend => backend.GetAvailableBundles(request));
        if (response.IsError)
        {
            _seenBundlesDirty |= hadSeen;
            Logger.LogError($"Failed to update bundles. Error: {response.GetErrorReport()}");
            return false;
        }

        (_maxDungeonLevel, _itemsCrafted) = (0, 0);
        foreach (var offer in AllBundles)
        {
            offer.Take(response.Available.Find(info => info.Id == offer.Bundle.Name));
            if (offer.IsUnseen || !offer.IsAvailable)
                _seenBundles.Remove(offer.Bundle.Name); // seeing it then counts again
        }

        return true;
    }

    private GetBundlesRequest Request()
    {
        var request = new GetBundlesRequest { ClientVersion = VersionInfo.Number, SecondsPlayed = SaveManager.Shared?.LifeTimePlayed ?? 0 };
        return Campaign is not { } campaign ? request : request with
        {
            PlayThroughId = campaign.PlaythroughId,
            Party = [.. Party.Current.Players.Values.Select(static member =>
                new PartyMemberInfo(member.SpriteName, member.CharacterRace?.RaceName ?? "", member.CharacterClass.Name, member.Level))],
            MaxDungeonLevel = _maxDungeonLevel,
            ItemsCrafted = _itemsCrafted,
            SeenBundles = [.. _seenBundles],
            BoughtBundles = [.. campaign.ItemBundles],
            UnlockedClasses = [.. _unlockedClasses],
        };
    }

    // Offers also come and go by time alone: after a long evening, or when a sale is over.
    private void ScheduleNext()
    {
        var seconds = GameConfiguration.Current.Bundle.ExtraCheckInterval * 60;
        if (_extraUpdate?.OriginalDelay == seconds)
        {
            _extraUpdate.RescheduleNext(seconds);
            return;
        }

        _extraUpdate?.Cancel();
        _extraUpdate = seconds < 1 ? null : _manager?.Scheduler.ScheduleRepeating("FetchBundles", seconds, AskAnew);
    }

    /// <summary>A bundle, and whether and how it is offered now.</summary>
    public sealed class BundleData(StoreOffer bundle)
    {
        public StoreOffer Bundle => bundle;

        public bool IsAvailable { get; private set; } = bundle.IsAlwaysAvailable;

        public bool IsUnseen { get; internal set; }

        /// <summary>It is for this party, which hasn't seen it and could buy it. What is always there is no news.</summary>
        public bool IsNews => IsUnseen && DataKey == BundleDataKeys.Featured && Purse.Current.CanAffordHardCurrency(bundle.Price);

        /// <summary>The heading in the mall.</summary>
        public string DataKey { get; private set; } = bundle.DataKey;

        /// <summary>When the offer is over (UTC), if it doesn't last.</summary>
        public DateTime? End { get; private set; }

        internal void Take(BundleInfo? info)
        {
            IsAvailable = info is not null && !IsOwned;
            IsUnseen = IsAvailable && info!.IsUnseen;
            End = IsAvailable && info!.TimeLeft is { } left ? Clock.Current.UtcNow + left : null;
            DataKey = info is { IsFeatured: true } ? BundleDataKeys.Featured
                : bundle.DataKey == BundleDataKeys.Featured ? BundleDataKeys.Premium
                : bundle.DataKey;
        }

        // Nobody pays for what he has.
        private bool IsOwned => bundle.BundledGoodies.Exists(static piece => piece.GetLevel > 0)
            || bundle.BundledCharacterRaces.Exists(static race => race.IsUnlocked);
    }
}
