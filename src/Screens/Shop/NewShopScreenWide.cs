namespace FiveChairs.Screens;

/// <summary>Merchant or stash beside a member with all it wears: things are bought, sold, kept, put on and taken off in one place.</summary>
public sealed class NewShopScreenWide : DollScreen, IShopScreen
{
    public static ScreenRow Row => new("Panel-NewShopWide", ScreenList.SheetDepth, static () => [new NewShopScreenWide()], PanelStates.ShopWide, PanelStates.StashWide);

    private static readonly GoodsLayout Goods = new(new(-284, -143, 212, 226), 4, new(43, 52), new(48.5f, 57), HasPrices: true);
    private static readonly GoodsLayout Chest = new(new(-284, -143, 212, 248), 4, new(43), new(46.5f), HasPrices: false);
    private static readonly string[] TabPictures = ["item-sword", "item-ring", "item-potion"];

    private static readonly string[] TabNames = ["Mall_Equipment_Button", "Mall_Trinkets_Button", "Mall_Consumables_Button"];

    private readonly SceneObject _root = new("Goods");
    private readonly GoodsTabs _tabs = new();
    private readonly List<SimpleButton> _tabButtons = [];
    private readonly PortraitStage _figure = new(isSheet: true) { Position = new(-19, 66), Scale = new(0.7f) };
    private GoodsList _shop = null!; // made when the screen wakes
    private GoodsList _stash = null!; // the same
    private TradeButtons? _buttons;
    private MemberTitle? _title;

    public bool SomethingWasBought { get; set; }

    public ShopCustomization? Custom { get; private set; }

    protected override int FirstFocus
    {
        get
        {
            var wanted = SelectedType == SlotType.None ? List.ButtonOf(List.SelectedIndex) : null;
            return Math.Max(0, FocusButtons().ToList().FindIndex(button =>
                wanted is null ? button.Find<StashItemDrag>() is { } slot && IsSelected(slot.SlotType, slot.Index) : button == wanted));
        }
    }

    private GoodsList List => Custom is { HasPrices: true } ? _shop : _stash;

    private bool IsShop => Custom is ShopSpecialization;

    private bool IsOnButton => ControllerSelector.Instance.CurrentSelection is { } focused && (focused == _buttons?.Main || focused == _buttons?.Bulk);

    public override void Wake()
    {
        Add(new Shade());
        Object.Add(_root);
        var window = _root.Add(new WindowFrame("", 592, 294, this, nameof(Close)) { Position = new(0, -10) });
        _shop = _root.Add(new GoodsList(this, Goods));
        _stash = _root.Add(new GoodsList(this, Chest));
        for (var i = 0; i <= GoodsTabs.Last; i++)
            AddTab(i);
        var right = _root.Add(new SceneObject("RightWindow")); // what is let go here is bought or taken
        right.Add(_figure);
        AddMouth(_figure);
        _title = _root.Add(new MemberTitle(window, this, nameof(PreviousPlayer), nameof(NextPlayer)));
        Doll = right.Add(new PaperDoll(this, 38, new(127, 0), 144) { Position = new(80, 62) });
        ItemStats = right.Add(new ItemStatsDisplay(new(354, 64), isFlat: true) { Position = new(107, -19) });
        _buttons = _root.Add(new TradeButtons(this, 354) { Position = new(107, -71) });
        Inventory = new PartyInventory(9, new(36, 24), new(39.8f, 25.5f)) { Position = new(-52, -104) };
        right.Add(new SceneObject("Bag")).Add(Inventory);
        Inventory.Init("", "", nameof(PartyInventory.HighlightItem), nameof(PartyInventory.RemoveHighlight), Inventory,
            (slot, index) => StashItemDrag.AddTo(slot, this, SlotType.Stash, index));
        Inventory.KeepFocusFromBelow();
    }

    public override void Activated()
    {
        Custom = ScreenHelper.Instance.CurrentPanelState switch
        {
            PanelStates.ShopWide => new ShopSpecialization(this),
            PanelStates.StashWide => new StashSpecialization(this),
            _ => null,
        };
        if (Custom is null)
            return;
        SomethingWasBought = false;
        (_shop.Active, _stash.Active) = (IsShop, !IsShop);
        _tabButtons.ForEach(tab => tab.Active = IsShop);
        base.Activated();
        UpdateScreen();
        ShowInfoButton(0);
        WindowOpening.Open(_root);
    }

    public override void Close()
    {
        if (SomethingWasBought)
            ChatManager.Instance?.RandomChat(ChatCategory.ExitEnchanterAfterBuying, 1);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
    }

    public void ChangeTab(int tab)
    {
        if (!_tabs.Change(tab, List))
            return;
        UpdateScreen();
        ShowInfoButton(_tabs.Left.Selected);
        List.Share = _tabs.Left.Share;
    }

    public override void UpdatePlayer()
    {
        base.UpdatePlayer();
        if (Selected is not { } member)
            return;
        _figure.Show(member);
        _title?.Show(member);
    }

    public void UpdateScreen()
    {
        if (Custom is null)
            return;
        UpdateStash();
        UpdatePlayer();
        var selected = List.SelectedIndex;
        List.Show(Custom, item => !IsShop || _tabs.ItemMatchesTab(item), []);
        for (var i = 0; i < _tabButtons.Count; i++)
            _tabButtons[i].Look = i == _tabs.Current ? "tab_selected" : "tab_unselected";
        if (SelectedType == SlotType.None)
            ShowInfoButton(Math.Clamp(selected, 0, Math.Max(0, List.Count - 1)));
        ControllerSelector.Instance.Reset();
    }

    // What was chosen last counts: a slot or one of the goods, never both.
    public override void SetSelected(SlotType type, int index)
    {
        base.SetSelected(type, index);
        if (type != SlotType.None)
            List.Select(-1);
        ShowButtons();
    }

    public void ShowInfoButton(int index)
    {
        base.SetSelected(SlotType.None, -1);
        List.Select(index);
        RemoveHighlight();
    }

    public void SelectItem(Item item)
    {
        if (List.IndexOf(item) is >= 0 and var index)
            ShowInfoButton(index);
        ControllerSelector.Instance.Reset();
    }

    public void ShowStashInfo(int index) => SetSelected(SlotType.Stash, index);

    // The price on the button belongs to the thing above it.
    public void HighlightItemLocal(int index)
    {
        if (List.GetItem(index) is not { } item)
            return;
        DescribeGood(item);
        _buttons?.Show(Custom!, item, ShopCustomization.ItemOrigin.ItemView); // goods are only shown for something
    }

    public override void HighlightMouseOver(SlotType type, int index)
    {
        base.HighlightMouseOver(type, index);
        if (HighlightItem is null)
            RemoveHighlight();
        else if (Custom is not null)
            _buttons?.Show(Custom, HighlightItem, ShopCustomization.ItemOrigin.Stash);
    }

    public override void RemoveHighlight()
    {
        base.RemoveHighlight();
        if (SelectedType == SlotType.None)
            DescribeGood(List.SelectedItem);
        ShowButtons();
    }

    public void BuyButtonPressed() => Trade(static (custom, item, origin) => custom.PressedButton(item, origin));

    public void BuyBulkButtonPressed() => Trade(static (custom, item, origin) => custom.PressedBulkButton(item, origin));

    public Holding HoldingOf(Item item) => SelectedType is not (SlotType.None or SlotType.Stash) && SelectedItem == item ? new(item, Selected, HandIndex) : new(item);

    public bool TakeDrop(SceneObject surface)
    {
        if (!Helper.CheckParentRecursively(surface, "ItemList") && surface.Name != "Button-Buy")
            return false;
        BuyButtonPressed();
        return true;
    }

    public void ShowGain(Item item)
    {
        if (List.ButtonOf(List.IndexOf(item)) is { IsActiveInScene: true } from && Inventory.IsActiveInScene && Inventory.GetItemIndex(item) is >= 0 and var index)
            Flight.Show(Object, item, from.Object, Inventory.InventorySlots[index]);
    }

    public override void OnControllerChange() => ShowButtons();

    protected override bool PerformKey(string evt)
    {
        switch (evt)
        {
            case InputEvents.TabLeft or InputEvents.TabRight when SelectedType != SlotType.None || !IsShop:
                ChangePlayer(isNext: evt == InputEvents.TabRight);
                break;
            case InputEvents.TabLeft or InputEvents.TabRight:
                ChangeTab(_tabs.Current + (evt == InputEvents.TabRight ? 1 : -1));
                break;
            case InputEvents.Confirm when !IsOnButton:
                BuyButtonPressed();
                break;
            case InputEvents.Action3 when _buttons is { Bulk.IsActiveInScene: true }:
                BuyBulkButtonPressed();
                break;
            case InputEvents.Action2 when SelectedType != SlotType.None:
                StashUseItem();
                break;
            default:
                return base.PerformKey(evt);
        }

        return true;
    }

    protected override void UseSelected() => BuyButtonPressed();

    // The next bite is at hand.
    protected override void AfterConsuming() => SetSelected(SelectedType, HandIndex);

    // The choice stays, to be compared with what the next one wears.
    protected override void ChangePlayer(bool isNext)
    {
        var (type, index, good) = (SelectedType, HandIndex, List.SelectedIndex);
        base.ChangePlayer(isNext);
        if (type == SlotType.None)
            ShowInfoButton(good);
        else if (Selected?.Equipment is { } equipment)
            SetSelected(type == SlotType.ThirdHand && equipment.HandSlotCount < 3 ? SlotType.Weapon : type, IsThere(equipment) ? index : 0);
        ControllerSelector.Instance.Reset();

        bool IsThere(CharacterInventory equipment) => type switch
        {
            SlotType.Weapon or SlotType.ThirdHand => index < equipment.HandSlotCount,
            SlotType.Trinket => index < equipment.TrinketSlotCount,
            _ => true,
        };
    }

    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
        [.. List.Buttons, .. base.FocusButtons().Where(static button => button.Object.FindAbove<GoodsList>() is null)];

    private void DescribeGood(Item? item) => ItemStats.ShowItem(item, ItemComparison.Of(item, Selected));

    private void Trade(Action<ShopCustomization, Item, ShopCustomization.ItemOrigin> press)
    {
        if (Custom is not { } custom)
            return;
        if (SelectedItem is { } held)
            press(custom, held, ShopCustomization.ItemOrigin.Stash);
        else if (List.SelectedItem is { } item)
            press(custom, item, ShopCustomization.ItemOrigin.ItemView);
    }

    private void ShowButtons()
    {
        if (Custom is not null)
            _buttons?.Show(Custom, SelectedItem ?? List.SelectedItem, SelectedType == SlotType.None ? ShopCustomization.ItemOrigin.ItemView : ShopCustomization.ItemOrigin.Stash);
    }

    private void AddTab(int tab)
    {
        var button = _root.Add(new SimpleButton("", this, nameof(ChangeTab), tab) { Name = $"Tab {tab + 1}", Size = new(67, 22), Position = new(-247 + (69 * tab), 92) });
        button.Add(new Sprite(TabPictures[tab], new(17, 17)) { Depth = 2 });
        button.Object.Attach(new Hint(() => ("", Texts.Current.Get(TabNames[tab]))));
        _tabButtons.Add(button);
    }

    [Setup("shop-wide")]
    private static void Show() => BagSetups.Show(PanelStates.ShopWide);

    [Setup("stash-wide")]
    private static void ShowStash() => BagSetups.Show(PanelStates.StashWide);
}
