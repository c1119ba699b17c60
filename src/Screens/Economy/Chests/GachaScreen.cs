/*
 * Lays out four chest offers, one or ten chests, basic or diamond, and takes a purchase from the
 * press to the reveal. EachFrame calls SetButtons, which compares a new State with _shownState and
 * gives the cards new operations only on a difference. ChestButton asks through Confirm and has
 * the operation paid; then Open grants the rewards and shows ChestReveal, which reports back to
 * AfterReveal. _isBusy is held from the question until Open returns, and blocks further presses
 * and closing. FollowFocus moves the game master towards the card that is looked at.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Loot chests on the game master's table. Each offer is paid for in the way that is best for the player.</summary>
public sealed class GachaScreen : GameScreen
{
    public static ScreenRow Row => new("Panel-GachaChest", ScreenList.ScreenDepth, static () => [new GachaScreen()], PanelStates.GachaChest)
    {
        HidesHud = true,
        Holds = HeldTalk.All,
    };

    private const int Many = 10;
    private const float CardStep = 142;
    private const float ChestTop = 20;
    private const float LookWay = 5;
    private const float LookSeconds = 0.2f;

    private static readonly Vector2 MasterPlace = new(0, 76);

    private readonly List<ChestCard> _cards = [];
    private readonly Sprite _master = new("game-master", new Vector2(130, 124) * 1.1f) { Name = "Peeping", Position = MasterPlace, Depth = -3 };
    /// <summary>
    /// Null means that nothing has been shown since activation, so the next SetButtons fills the
    /// cards in any case.
    /// </summary>
    private State? _shownState;
    private bool _isBusy;
    private int _lookedAt = -1;
    /// <summary>
    /// The card last opened. If it is pressed again, the question starts with no, unless the
    /// operation is a gift; -1 matches no card.
    /// </summary>
    private int _opened = -1;

    // All that the cards depend on.
    private readonly record struct State(
        bool IsFree, bool IsForListening, bool IsOwed, int Minutes,
        PremiumChestPurchase? One, PremiumChestPurchase? Many, int Gold, int Diamonds, GachaConfig Prices);

    private static GachaService? Chests => BackendManager.Current?.Chests;

    private static GachaConfig Prices => GameConfiguration.Current.GachaChests;

    public override void Wake()
    {
        Add(_master);
        Add(new Sprite("table-chests", new Vector2(548, 200) * 1.09f) { Name = "Chest table", Position = new(0, -60), Depth = -1 });
        var ribbon = Add(Skin.Frame(Skin.Ribbon, 172, 28));
        (ribbon.Position, ribbon.Depth) = (new(0, 151), 8);
        Add(new Line("Gacha_Chests_Title")
        {
            Name = "Title", FontSize = Skin.TitleText, Position = new(0, 153.5f), Size = new(124, 20), Depth = 9,
        }.OnPicture());
        for (var i = 0; i < 4; i++)
        {
            // Even indexes are single chests and odd ones heaps; 0 and 1 are basic, 2 and 3
            // diamond. SetButtons relies on this order.
            var card = Add(new ChestCard(i < 2 ? "gachachest" : "gachachest-diamond", isHeap: i % 2 == 1) { Name = $"Chest {i + 1}" });
            card.Button.SetClickDelegate(nameof(ChestButton), this, i);
            card.Chest.SetClickDelegate(nameof(ChestButton), this, i);
            _cards.Add(card);
        }

        Add(new CloseButton(this, nameof(Close)) { Position = new(283, 131) });
    }

    public override void Activated()
    {
        base.Activated();
        ClearRoom(true);
        // The cards are switched on before SetButtons, because a free chest's hop starts only on
        // an active card.
        PlaceCards();
        StatusBar.Instance?.StopGachaButtonAnimation();
        _shownState = null;
        // Not awaited: if it brings other purchases, SetButtons notices them in a later frame.
        _ = Chests?.UpdateUnclaimedChests();
        SetButtons();
        if (!_isBusy)
            TellOfStash();
    }

    public override void Deactivated()
    {
        base.Deactivated();
        ClearRoom(false);
        _ = Chests?.FetchOrUpdate();
    }

    public override void EachFrame()
    {
        SetButtons();
        FollowFocus();
    }

    /// <summary>Not while a chest is being opened.</summary>
    public override void Close()
    {
        if (!_isBusy)
            base.Close();
    }

    /// <summary>Asks, is paid, and opens.</summary>
    public async Task ChestButton(int index)
    {
        // The operation is taken before any waiting, since SetButtons may give the card another
        // one while the question is open.
        if (_isBusy || _cards[index].Operation is not { } operation)
            return;
        _isBusy = true;
        try
        {
            // The campaign may be gone by the time of the answer, and then nothing is paid. Open
            // looks again, because paying takes time too.
            if (await Confirm(operation, isAgain: index == _opened) && GameManager.Instance.IsCampaignLoaded && await operation.SpendCurrencyAsync())
            {
                _opened = index;
                Open(operation);
            }
        }
        finally
        {
            // Runs after a refusal or an exception too, or the screen couldn't be closed any more.
            _isBusy = false;
        }
    }

    // The chests themselves are for the pointer: their prices do the same, and show the focus.
    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
        [.. base.FocusButtons().Where(button => !_cards.Exists(card => card.Chest == button))];

    private void PlaceCards()
    {
        // Without diamond chests the first half is shown, which is the two basic cards.
        var shown = Prices.ShowDiamondChests ? _cards.Count : _cards.Count / 2;
        for (var i = 0; i < _cards.Count; i++)
            (_cards[i].Active, _cards[i].Position) = (i < shown, new(CenteringLayoutGroup.PlaceOf(i, shown, CardStep), -101));
    }

    // The chests bring a table of their own.
    private static void ClearRoom(bool isCleared)
    {
        if (TableLayers.Room?.Find<Room>() is not { } room)
            return;
        room.IsEmpty = isCleared;
        if (isCleared)
            room.ReplaceTable("");
    }

    // Everything belongs to the party before the lid moves.
    private void Open(GachaChest.PurchaseOperation operation)
    {
        if (!GameManager.Instance.IsCampaignLoaded)
            return; // nobody is there any more; paid chests wait
        var chest = GachaChest.Current ?? Scene.Current.Provide(new GachaChest());
        var rewards = chest.GrantRewards(operation);
        operation.OnRewardsGranted();
        // The rewards are granted by now, so whoever left the screen during payment misses only
        // the animation.
        if (IsActiveInScene && rewards.Count > 0)
            ChestReveal.Show(operation.IsPremium, rewards, AfterReveal);
    }

    private void AfterReveal(int rewards)
    {
        // After a single reward this screen stays, so the stash is mentioned at once; otherwise
        // Activated does it on the return.
        if (rewards > 1)
            ScreenHelper.Instance.Trigger(PanelStates.GachaChestItemDisplay); // and back here
        else
            TellOfStash();
    }

    private static void TellOfStash()
    {
        if (GachaChest.Current is not { ItemsMovedToStash: > 0 and var moved } chest)
            return;
        // Reset before the message, so the same things aren't mentioned twice.
        chest.ItemsMovedToStash = 0;
        Bag.Current.TellOfStash(moved);
    }

    private static Task<bool> Confirm(GachaChest.PurchaseOperation operation, bool isAgain)
    {
        // Turns the popup's callback into a task. Answered has to be called exactly once: without
        // it the await never ends, and SetResult throws on a second call.
        var answer = new TaskCompletionSource<bool>();
        // A negative number of free slots reads as 0. With 3 free, an operation with a Count of 10
        // gets the warning and one with 3 doesn't.
        var room = Math.Max(0, Bag.Current.FreeInventorySlots);
        var warning = room < operation.Count ? $"[8D2A3B]{Texts.Current.Get("Gacha_Chest_Room", parameters: room)}[-]\n" : "";
        PopupChestDetails.Show(new()
        {
            Title = operation.ButtonText,
            Message = $"{operation.ConfirmPromptMessage}\n{warning}[5B3430]{Texts.Current.Get("Gacha_Chest_Examples")}",
            Items = operation.PreviewItems,
            OkButtonText = operation.ButtonPriceText,
            CancelButtonText = Texts.Current.Get("GetGoldDialog_NoButton"),
            IsAffordable = operation.IsAffordable,
            StartsWithNo = operation.IsCostly || (isAgain && !operation.IsGift),
            InfoClicked = () => ShowChances(operation),
            Answered = answer.SetResult,
        });
        return answer.Task;
    }

    private static void ShowChances(GachaChest.PurchaseOperation operation) => PopupGachaChances.Show(new()
    {
        Title = operation.ButtonText,
        Message = ChancesText.Of(GachaChest.CountRewardChancesByType(operation)),
    });

    // Looked at in each frame; changed only when something else is on offer.
    private void SetButtons()
    {
        if (Chests is not { } chests)
            return;
        // Rounded up, so 61.2 minutes left are 62. The state, and with it the waiting text, thus
        // changes once a minute and not in each frame.
        var minutes = chests.IsReady ? 0 : (int)Math.Ceiling(chests.TimeRemaining?.TotalMinutes ?? 0);
        // An unclaimed purchase of fewer than 10 chests goes to card 2, one of 10 or more to card
        // 3; the first found of each kind is taken.
        var one = chests.UnclaimedPurchases.Find(static purchase => purchase.ChestsGranted < Many);
        var many = chests.UnclaimedPurchases.Find(static purchase => purchase.ChestsGranted >= Many);
        var isForListening = AdManager.Offers(AdPlacementIds.GachaChest, SpecialAdRewards.BasicChest);
        // The purse belongs to the state because SetOperation reads IsAffordable only when it is
        // called.
        var state = new State(
            chests.IsReady, isForListening, AdManager.IsOwed(SpecialAdRewards.BasicChest), minutes,
            one, many, SaveManager.Shared?.Gold ?? 0, SaveManager.Shared?.HardCurrency ?? 0, Prices);
        if (_shownState == state)
            return;
        _shownState = state;
        var wait = minutes == 0
            ? ""
            : Texts.Current.Get("Gacha_Chest_Free_Unavailable", parameters: LockTimerUtility.TimeRemainingSmartString(chests.TimeRemaining));
        // The first card takes the best way there is: the free chest, then an ad, then a purchase
        // at the normal price.
        GachaChest.PurchaseOperation first =
            chests.IsReady ? new GachaChest.DailyFreeChest(chests)
            : isForListening ? new GachaChest.AdChestPurchase(AdManager.Current!, AdPlacementIds.GachaChest) // it offers them
            : new GachaChest.BasicChestPurchase(1, Prices.NormalPriceX1, 0);
        _cards[0].SetOperation(first, first.ButtonDetailsText is { Length: > 0 } gift ? gift : wait);
        Show(1, new GachaChest.BasicChestPurchase(Many, Prices.NormalPriceX10, 1));
        // An unclaimed purchase replaces the offer to buy until it is claimed.
        Show(2, one is null
            ? new GachaChest.PremiumChestPurchase(chests, 1, Prices.DiamondPriceX1, 0)
            : new GachaChest.ClaimPreviousPremiumPurchase(chests, one));
        Show(3, many is null
            ? new GachaChest.PremiumChestPurchase(chests, Many, Prices.DiamondPriceX10, 1)
            : new GachaChest.ClaimPreviousPremiumPurchase(chests, many));

        void Show(int index, GachaChest.PurchaseOperation operation) => _cards[index].SetOperation(operation, operation.ButtonDetailsText);
    }

    // The game master watches what the player looks at.
    private void FollowFocus()
    {
        var index = LookedAt();
        // Tweens start only on a change; started anew in each frame, they would be stopped before
        // they got anywhere.
        if (index == _lookedAt)
            return;
        _lookedAt = index;
        _master.Object.StopTweens();
        // The middle of four cards is 1.5: card 0 gives a shift of -7.5 and a turn of 3, card 3
        // gives 7.5 and -3. With nothing looked at, the master goes back to rest.
        _master.Object.MoveTo(MasterPlace + new Vector2(index < 0 ? 0 : (index - 1.5f) * LookWay, 0), LookSeconds, realTime: true);
        _master.Object.RotateTo(index < 0 ? 0 : (1.5f - index) * 2, LookSeconds, realTime: true);
    }

    // Asked in each frame, so it allocates nothing.
    private int LookedAt()
    {
        var pointer = Devices.Current.Pointer.Position;
        var focus = ControllerSelector.Instance;
        for (var i = 0; i < _cards.Count; i++)
        {
            // With a focus the selected price button decides; with the pointer, a column reaching
            // 71 to each side of the card, below a height of 20.
            var isLookedAt = focus.Initialized
                ? _cards[i].Button == focus.CurrentSelection
                : Math.Abs(pointer.X - _cards[i].Position.X) < CardStep / 2 && pointer.Y < ChestTop;
            if (isLookedAt)
                return i;
        }

        return -1;
    }

    [Setup("chests-winter")]
    private static void ShowInWinter()
    {
        WinterEventScreen.LetItSnow();
        Setups.Open("chests");
    }

    [Setup("chests")]
    private static void Show() => BagSetups.Show(PanelStates.GachaChest, static () =>
    {
        SaveManager.Instance.SharedSave.Gold = 9340;
        Purse.Current.GainHardCurrency(212);
    });

    /// <summary>After the free one, somebody else has something to give.</summary>
    [Setup("chests-listen")]
    private static void ShowOffer()
    {
        Show();
        SaveManager.Instance.CampaignSave?.InitialQuestCompleted = true;
        // Once the free chest is used up, the first card falls to its next choice.
        _ = Chests?.OpenFreeChestAsync();
    }

    /// <summary>Another one was won on the wheel.</summary>
    [Setup("chests-won")]
    private static void ShowWon()
    {
        ShowOffer();
        SaveManager.Shared?.OwedByMerchant[SpecialAdRewards.BasicChest] = 1;
    }

    [Setup("chests-opening")]
    private static void ShowOpening() => BagSetups.Show(PanelStates.GachaChest, static () =>
    {
        var screen = ScreenHelper.Instance.GetScreen<GachaScreen>();
        // Goes straight to Open, past question and payment.
        screen?.Open(new GachaChest.BasicChestPurchase(Many, 0, 1));
    });

    /// <summary>Something that lasts for a while.</summary>
    [Setup("chests-while")]
    private static void ShowBuff() => BagSetups.Show(PanelStates.GachaChest, static () =>
    {
        var buff = GameLibrary.Instance.GlobalBuffs.Find(static buff => buff.Name == "wild-swings")!; // content has it
        ChestReveal.Show(false, [new WeightedRandomItem(buff, 1, hc: false)], static _ => { });
    });

    [Setup("chests-chances")]
    private static void ShowOdds() => ShowChances(new GachaChest.BasicChestPurchase(Many, 0, 1));

    /// <summary>To see how long a hundred chests in one purchase take.</summary>
    [Setup("chests-hundred")]
    private static void Measure() => BagSetups.Show(PanelStates.GachaChest, static () =>
    {
        // Each round has a new GachaChest. The first can include time for JIT compilation, so the
        // later ones compare better.
        for (var i = 0; i < 4; i++)
        {
            var watch = System.Diagnostics.Stopwatch.StartNew();
            new GachaChest().GrantRewards(new GachaChest.BasicChestPurchase(100, 0, 10));
            Log.Info($"100 chests opened in {watch.Elapsed.TotalMilliseconds:0.0} ms");
        }
    });
}
