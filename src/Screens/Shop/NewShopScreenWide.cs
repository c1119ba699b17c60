/*
 * Runs one wide screen in two modes, shop or party stash, which Activated picks from the panel
 * state and keeps in Custom. What is chosen is either a slot of the bag or the member, or an index
 * in the visible goods list; SetSelected and ShowInfoButton each clear the other kind.
 * UpdateScreen redraws bag, member and goods and then puts the choice back. Buttons, keys and
 * drops all end in Trade, which hands the chosen item and its side to Custom, and Custom calls
 * back through IShopScreen when a deal is done.
 */
namespace FiveChairs.Screens;

/// <summary>Merchant or stash beside a member with all it wears: things are bought, sold, kept, put on and taken off in one place.</summary>
public sealed partial class NewShopScreenWide : WideScreen, IShopScreen
{
    public static ScreenRow Row => new(
        "Panel-NewShopWide", ScreenList.SheetDepth, static () => [new NewShopScreenWide()], PanelStates.ShopWide, PanelStates.StashWide)
    {
        Holds = HeldTalk.All,
    };

    private readonly GoodsTabs _tabs = new();
    private GoodsList _shop = null!; // made when the screen wakes
    private GoodsList _stash = null!; // the same

    /// <summary>
    /// Set by ShopSpecialization once a purchase is paid, cleared on each activation and read in
    /// Close for the farewell chat.
    /// </summary>
    public bool SomethingWasBought { get; set; }

    /// <summary>
    /// Null in a panel state that is neither shop nor stash; UpdateScreen and Trade then do
    /// nothing.
    /// </summary>
    public ShopCustomization? Custom { get; private set; }

    protected override int FirstFocus
    {
        get
        {
            // With a good chosen its button is looked for, otherwise the slot with the same type
            // and index. FindIndex gives -1 when nothing matches, which Math.Max turns into the
            // first button.
            var wanted = SelectedType == SlotType.None ? List.ButtonOf(List.SelectedIndex) : null;
            return Math.Max(0, FocusButtons().ToList().FindIndex(button =>
                wanted is null ? button.Find<StashItemDrag>() is { } slot && IsSelected(slot.SlotType, slot.Index) : button == wanted));
        }
    }

    /// <summary>
    /// Without Custom this falls back to the stash list, so it can be read before the mode is
    /// known, but not before the screen has woken.
    /// </summary>
    private GoodsList List => Custom is { HasPrices: true } ? _shop : _stash;

    private bool IsShop => Custom is ShopSpecialization;

    private ShopCustomization.ItemOrigin Origin => SelectedType == SlotType.None ? ShopCustomization.ItemOrigin.ItemView : ShopCustomization.ItemOrigin.Stash;

    // The focus of keys stands on a thing rather than on a real button.
    private static bool IsOnThing => ControllerSelector.Instance.CurrentSelection is not { } focused
        || focused.Object.FindAbove<GoodsList>() is not null || focused.Find<StashItemDrag>() is not null;

    public override void Activated()
    {
        // Must come first: IsShop, List and all the drawing below depend on Custom.
        Custom = ScreenHelper.Instance.CurrentPanelState switch
        {
            PanelStates.ShopWide => new ShopSpecialization(this),
            PanelStates.StashWide => new StashSpecialization(this),
            _ => null,
        };
        if (Custom is null)
            return;
        if (IsShop && !ScreenHelper.Instance.IsReplacing) // another form of the window is the same visit
            StatsCenter.MallStoreEvent("mall_open", "", "", "");
        SomethingWasBought = false;
        (_shop.Active, _stash.Active, _surroundings.Active) = (IsShop, !IsShop, IsShop);
        _tabButtons.ForEach(tab => tab.Active = IsShop);
        _stallsButton?.Active = IsShop;
        base.Activated();
        UpdateScreen();
        // Replaces the choice that UpdateScreen has just restored: the shop returns to what its
        // tab remembers, the stash starts at its first thing.
        ShowInfoButton(IsShop ? _tabs.ChoiceIn(_shop) : 0);
    }

    public override void Deactivated()
    {
        base.Deactivated();
        _tabs.ScrollUp();
    }

    public override void Close()
    {
        if (SomethingWasBought)
            ChatManager.Instance?.RandomChat(ChatCategory.ExitEnchanterAfterBuying, 1);
        if (IsShop)
            StatsCenter.MallStoreEvent("mall_close", "", "", "");
        _tabs.Change(0, null);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
    }

    /// <summary>The same goods, or the same stash, with the party's whole bag; the choice stays.</summary>
    public override void ChangeForm() => WindowForm.Change(SelectedItem ?? List.SelectedItem, isHeld: SelectedItem is not null);

    public void ChangeTab(int tab)
    {
        // When the tabs report no change, list, scroll position and choice stay untouched.
        if (!_tabs.Change(tab, List))
            return;
        UpdateScreen();
        // Comes after UpdateScreen, so that the scroll position is applied to the goods of the new
        // tab. The next line then replaces the index carried over from the old tab.
        List.Share = _tabs.Left.ScrollPos;
        ShowInfoButton(_tabs.ChoiceIn(List));
    }

    public void UpdateScreen()
    {
        if (Custom is null)
            return;
        UpdateStash();
        UpdatePlayer();
        // Read before ShowGoods refills the list, so the old place is known whatever the refill
        // does to the selection.
        var selected = List.SelectedIndex;
        ShowGoods();
        // The index is kept within the new list: if the last of five goods (index 4) is gone,
        // Count is 4 and index 3 is chosen. The inner Math.Max is for an empty list, where
        // Math.Clamp would otherwise get an upper bound of -1 and throw.
        if (SelectedType == SlotType.None)
            ShowInfoButton(Math.Clamp(selected, 0, Math.Max(0, List.Count - 1)));
        else
            SetSelected(SelectedType, HandIndex); // it may have been sold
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
        // The base method is called because the override would draw the buttons before the list
        // has its new index. RemoveHighlight has to follow Select, as it describes the list's
        // selected item.
        base.SetSelected(SlotType.None, -1);
        List.Select(index);
        RemoveHighlight();
        ShowButtons();
    }

    public void SelectItem(Item item)
    {
        // A good on another tab is not in the list, so its tab is opened first. If it is still not
        // found, for example because the last one was bought, the choice stays where it is.
        if (IsShop && List.IndexOf(item) < 0)
            ChangeTab(GoodsTabs.ItemBelongsToTab(item));
        if (List.IndexOf(item) is >= 0 and var index)
            ShowInfoButton(index);
        ControllerSelector.Instance.Reset();
    }

    public void ShowStashInfo(int index) => SetSelected(SlotType.Stash, index);

    public void HighlightItemLocal(int index) => PointAt(List.GetItem(index), SlotType.Stash, isChosen: index == List.SelectedIndex);

    public override void RemoveHighlight()
    {
        base.RemoveHighlight();
        if (SelectedType == SlotType.None)
            Describe(List.SelectedItem, SlotType.Stash);
    }

    public void BuyButtonPressed() => Trade(static (custom, item, origin) => custom.PressedButton(item, origin));

    public void BuyBulkButtonPressed() => Trade(static (custom, item, origin) => custom.PressedBulkButton(item, origin));

    public Holding HoldingOf(Item item)
    {
        // Only a slot on the member counts as worn, and only while it still holds this very item;
        // then the member and the place go along. Anything else is passed as the item alone.
        // ShopSpecialization builds its sale from the result.
        var isWorn = SelectedType is not (SlotType.None or SlotType.Stash) && SelectedItem == item;
        return isWorn ? new(item, Selected, HandIndex) : new(item);
    }

    public override bool TakeDrop(SceneObject surface)
    {
        // Nothing about the dropped thing is passed on: the trade takes the current choice, so the
        // thing must have been selected when the drag began.
        if (!Helper.CheckParentRecursively(surface, "ItemList") && surface.Name != "Button-Buy")
            return false;
        BuyButtonPressed();
        return true;
    }

    public void ShowGain(Item item)
    {
        // The flight needs both ends: a visible button among the goods and a slot in the bag that
        // already shows the item.
        if (List.ButtonOf(List.IndexOf(item)) is { IsActiveInScene: true } from && Inventory.GetItemIndex(item) is >= 0 and var index)
            Flight.Show(Object, item, from.Object, Inventory.InventorySlots[index]);
    }

    public override void OnControllerChange() => ShowButtons();

    protected override bool PerformKey(string evt)
    {
        switch (evt)
        {
            // The guard covers both keys and must stand before the next case: with a slot chosen,
            // or in the stash, they change the member; only with a good chosen in the shop do they
            // reach the tabs.
            case InputEvents.TabLeft or InputEvents.TabRight when SelectedType != SlotType.None || !IsShop:
                ChangePlayer(isNext: evt == InputEvents.TabRight);
                break;
            case InputEvents.TabLeft or InputEvents.TabRight:
                ChangeTab(_tabs.Current + (evt == InputEvents.TabRight ? 1 : -1));
                break;
            case InputEvents.Confirm when IsOnThing:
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

    // The choice stays, to be compared with what the next one wears.
    protected override void ChangePlayer(bool isNext)
    {
        // Kept before the base method runs, as changing the member may alter the selection.
        var (type, index, good) = (SelectedType, HandIndex, List.SelectedIndex);
        base.ChangePlayer(isNext);
        if (type == SlotType.None)
            ShowInfoButton(good);
        // A slot of the bag passes through unchanged. A third hand with index 2 becomes weapon 0
        // for a member with two hand slots, and trinket 1 becomes trinket 0 for one with a single
        // place.
        if (type != SlotType.None && Selected?.Equipment is { } equipment)
        {
            // Where that one has no such place, the first of its kind.
            if (type is SlotType.Weapon or SlotType.ThirdHand && index >= equipment.HandSlotCount)
                (type, index) = (SlotType.Weapon, 0);
            else if (type == SlotType.Trinket && index >= equipment.TrinketSlotCount)
                index = 0;
            SetSelected(type, index);
        }

        ControllerSelector.Instance.Reset();
    }

    /// <summary>
    /// Buttons below a GoodsList are dropped from the base list, so that those of the current list
    /// appear once and those of the other list not at all. FirstFocus returns an index into this
    /// order.
    /// </summary>
    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
    [
        .. List.Buttons,
        .. base.FocusButtons().Where(static button =>
            button.Object.FindAbove<GoodsList>() is null && button.Find<StashItemDrag>() is not { SlotType: SlotType.WATC }),
    ];

    private void Trade(Action<ShopCustomization, Item, ShopCustomization.ItemOrigin> press)
    {
        if (Custom is not { } custom)
            return;
        // A slot goes before the goods. Worn things are also passed as Stash, since that origin
        // means the party's side; HoldingOf later tells worn from carried.
        if (SelectedItem is { } held)
            press(custom, held, ShopCustomization.ItemOrigin.Stash);
        else if (List.SelectedItem is { } item)
            press(custom, item, ShopCustomization.ItemOrigin.ItemView);
    }

    [Setup("shop-wide")]
    private static void Show() => BagSetups.Show(PanelStates.ShopWide);

    [Setup("stash-wide")]
    private static void ShowStash() => BagSetups.Show(PanelStates.StashWide);
}
