/*
 * Runs three kinds of trade on one screen; Activated picks the ShopCustomization for the current
 * panel state, and presses of the trade buttons are passed on to it. At most one side holds the
 * choice: ShowInfo clears the bag's before it selects one of the goods, ShowStashInfo clears the
 * goods' before it selects a slot, and both end in Describe. UpdateScreen fills both sides again
 * and restores the choice through the same two methods. In the mall, GoodsTabs filters the goods
 * and remembers how each tab was left.
 */
namespace FiveChairs.Screens;

/// <summary>
/// Goods at the left; the chosen thing, the button that buys, sells, takes or puts away, and the party's bag at the right. It is the
/// party's stash, the look into a chest, and, inside the mall, the merchant's stall.
/// </summary>
public sealed partial class NewShopScreen(bool isEmbedded = false) : GameScreen, IShopScreen
{
    public static ScreenRow Row => new(
        "Panel-NewShop", ScreenList.SheetDepth, static () => [new NewShopScreen()],
        PanelStates.Shop, PanelStates.Enchanter, PanelStates.Stash, PanelStates.GachaChestItemDisplay)
    {
        Holds = HeldTalk.All,
    };

    private readonly GoodsTabs _tabs = new();

    /// <summary>The mall marks its buttons.</summary>
    public event Action<int>? TabChanged;

    public bool SomethingWasBought { get; set; }

    public int Tab => _tabs.Current;

    public PartyInventory Inventory { get; private set; } = null!; // made when the screen wakes

    public ShopCustomization? Custom { get; private set; }

    /// <summary>The selected one of the goods, -1 for none.</summary>
    public int PurchaseItemIndex => _goods.SelectedIndex;

    /// <summary>
    /// Rests on Custom, so it only tells the truth once Activated has set that.
    /// </summary>
    private bool IsChest => Custom is GachaChestSpecialization;

    private ShopCustomization.ItemOrigin Origin =>
        Inventory.SelectedIndex >= 0 ? ShopCustomization.ItemOrigin.Stash : ShopCustomization.ItemOrigin.ItemView; // an empty place of the bag is in the bag

    public override void Activated()
    {
        // Comes first, because the title, the folding of the bag and the descriptions below all
        // ask Custom what is shown.
        Custom = ScreenHelper.Instance.CurrentPanelState switch
        {
            PanelStates.MallScreen => new ShopSpecialization(this),
            PanelStates.GachaChestItemDisplay => new GachaChestSpecialization(this),
            PanelStates.Stash => new StashSpecialization(this),
            _ => null,
        };
        if (Custom is null)
            return;
        base.Activated();
        SomethingWasBought = false;
        // Otherwise UpdateScreen would choose the bag's old slot again instead of one of the
        // goods.
        Inventory.SelectedIndex = -1;
        ShowBag(!IsChest && !isEmbedded);
        ShowTitle();
        UpdateScreen();
        // Has to follow UpdateScreen: the wanted index is looked up in the filled list, and
        // UpdateScreen itself has only settled on a place near the old choice.
        ShowInfo(_tabs.ChoiceIn(_goods));
    }

    public override void Deactivated()
    {
        base.Deactivated();
        _tabs.ScrollUp();
        _goods.Select(-1);
        // Set directly, since TurnOver would also choose one of the goods, describe it and start a
        // tween.
        _bag?.Active = false;
        _goods.Active = true;
    }

    public override void Close()
    {
        if (SomethingWasBought)
            ChatManager.Instance?.RandomChat(ChatCategory.ExitEnchanterAfterBuying, 1);
        // The next visit begins with equipment. Without a list, nothing is noted about the tab
        // that is left.
        _tabs.Change(0, null);
        if (isEmbedded)
            GoBack(); // as from the mall's other stalls
        else
            ScreenHelper.Instance.Trigger(IsChest ? PanelStates.GachaChest : PanelStates.DungeonMasterMenu);
    }

    public void ChangeTab(int i)
    {
        // Has to come before Change. While the bag is shown no good is selected, and Change would
        // note 0 for the old tab; turning back first selects the last good again, so that its
        // index is noted.
        if (isEmbedded && IsActiveInScene)
            TurnOver(false);
        // While the screen isn't shown only the number of the tab changes, and Activated fills the
        // list later.
        if (!_tabs.Change(i, IsActiveInScene ? _goods : null) || !IsActiveInScene)
            return;
        Inventory.SelectedIndex = -1;
        UpdateScreen();
        // The remembered place belongs to the new tab's goods, so it is set only after
        // UpdateScreen has put them in the list.
        _goods.Share = _tabs.Left.ScrollPos;
        ShowInfo(_tabs.ChoiceIn(_goods));
        TabChanged?.Invoke(Tab);
    }

    /// <summary>
    /// There is no way round from the last tab to the first: from 2 this asks for 3, which Change
    /// turns down, just as it does the -1 that PreviousTab asks for at 0.
    /// </summary>
    public void NextTab() => ChangeTab(Tab + 1);

    public void PreviousTab() => ChangeTab(Tab - 1);

    /// <summary>Looks at the bag and the goods again; the selection stays as near as it can.</summary>
    public void UpdateScreen()
    {
        if (Custom is null)
            return;
        Inventory.UpdateInventory();
        var selected = PurchaseItemIndex;
        // Only the stall is filtered by tab, and only a chest adds buffs.
        _goods.Show(Custom, item => !isEmbedded || _tabs.ItemMatchesTab(item), IsChest && GachaChest.Current is { } chest ? [.. chest.RolledBuffs.Keys] : []);
        LeadToButtons();
        // If the last of 8 goods was chosen, index 7, and one is gone, the clamp gives 6. The
        // inner Max keeps the upper bound at 0 for an empty list, where Clamp would throw on a
        // bound of -1.
        if (Inventory.SelectedIndex >= 0)
            ShowStashInfo(Inventory.SelectedIndex);
        else
            ShowInfo(Math.Clamp(selected, 0, Math.Max(0, _goods.Count - 1)));
        ControllerSelector.Instance.Reset();
    }

    public void BuyButtonPressed()
    {
        // The same order as in Describe, so the button acts on the thing that the page describes.
        if (Inventory.SelectedItem is { } held)
        {
            Custom?.PressedButton(held, ShopCustomization.ItemOrigin.Stash);
        }
        else if (_goods.SelectedItem is { } item)
        {
            TellOfButton("buy_button_pressed", item);
            Custom?.PressedButton(item, ShopCustomization.ItemOrigin.ItemView);
        }
    }

    public void BuyBulkButtonPressed()
    {
        if (Inventory.SelectedItem is { } held)
        {
            Custom?.PressedBulkButton(held, ShopCustomization.ItemOrigin.Stash);
        }
        else if (_goods.SelectedItem is { } item)
        {
            TellOfButton("buy_10x_button_pressed", item);
            Custom?.PressedBulkButton(item, ShopCustomization.ItemOrigin.ItemView);
        }
    }

    public Holding HoldingOf(Item item) => new(item);

    public void SelectItem(Item item)
    {
        // A thing of another kind isn't in the list, so its tab is opened first; an ingredient,
        // for example, leads to tab 2. The index is then looked up anew, and if the thing still
        // isn't there, the choice stays.
        if (isEmbedded && _goods.IndexOf(item) < 0)
            ChangeTab(GoodsTabs.ItemBelongsToTab(item));
        if (_goods.IndexOf(item) is >= 0 and var index)
            ShowInfo(index);
        ControllerSelector.Instance.Reset();
    }

    public void ShowInfo(int index)
    {
        Inventory.SelectedIndex = -1;
        if (isEmbedded)
            TurnOver(false);
        _goods.Select(index);
        Describe();
    }

    public void ShowInfoButton(int index)
    {
        ShowInfo(index);
        // Only a press on the goods is reported, which is why this isn't in ShowInfo: the screen
        // calls that itself after each update.
        if (Custom is ShopSpecialization && _goods.SelectedItem is { } item)
            StatsCenter.MallStoreEvent("item_selected", item.ItemId, "", "");
    }

    public void ShowStashInfo(int index)
    {
        // Has to come before Select(-1), because TurnOver notes which of the goods was chosen.
        if (isEmbedded)
            TurnOver(true);
        _goods.Select(-1);
        Inventory.SelectedIndex = index;
        Describe();
    }

    public void ShowGain(Item item)
    {
        // Something that isn't among the goods on show has no place to fly from, so nothing is
        // shown.
        if (_goods.ButtonOf(_goods.IndexOf(item)) is not { IsActiveInScene: true } from)
            return;
        if (Inventory.IsActiveInScene && Inventory.GetItemIndex(item) is >= 0 and var index)
            Flight.Show(Object, item, from.Object, Inventory.InventorySlots[index]);
        else if (_foldButton is { } bag)
            Flight.Show(Object, item, from.Object, bag.Object.ScenePosition, ThingSize, () => bag.Object.PunchScale(new(0.08f), 0.2f, realTime: true));
    }

    public override void OnControllerChange() => Describe();

    protected override bool PerformKey(string evt)
    {
        switch (evt)
        {
            case InputEvents.TabLeft when isEmbedded:
                MallScreen.Instance?.Step(-1);
                break;
            case InputEvents.TabRight when isEmbedded:
                MallScreen.Instance?.Step(1);
                break;
            // A focused real button doesn't match here, so the key goes to the base class, like
            // every key whose condition fails.
            case InputEvents.Confirm when IsOnThing:
                BuyButtonPressed();
                break;
            case InputEvents.Action2 when !IsChest:
                ToggleInventory();
                break;
            case InputEvents.Action3 when _buttons is { Bulk.IsActiveInScene: true }:
                BuyBulkButtonPressed();
                break;
            default:
                return base.PerformKey(evt);
        }

        return true;
    }

    private void TellOfButton(string action, Item item)
    {
        if (Custom is ShopSpecialization)
            StatsCenter.MallStoreEvent(action, item.ItemId, "", "");
    }

    [Setup("stash")]
    private static void ShowStash() => BagSetups.Show(PanelStates.Stash);

    /// <summary>Nobody has put anything there yet.</summary>
    [Setup("stash-empty")]
    private static void ShowEmptyStash() => BagSetups.Show(PanelStates.Stash, static () =>
    {
        Bag.Current.ItemStash.Clear();
        ScreenHelper.Instance.GetScreen<NewShopScreen>()?.UpdateScreen();
    });

    [Setup("chest-content")]
    private static void ShowChest()
    {
        var chest = Scene.Current.Provide(new GachaChest());
        foreach (var item in GameLibrary.Instance.Items.Where(static item => item.AvailableInDiamondChest).Take(7))
            chest.RolledItemList[item] = 1;
        foreach (var buff in GameLibrary.Instance.GlobalBuffs.Take(3))
            chest.RolledBuffs[buff] = 1;
        // The first found room, the rest didn't.
        BagSetups.Show(PanelStates.GachaChestItemDisplay, () =>
        {
            foreach (var item in chest.RolledItemList.Keys)
                Bag.Current.AddItemToInventory(item, 1, ignoreNotice: true);
            ScreenHelper.Instance.GetScreen<NewShopScreen>()?.UpdateScreen();
        });
    }
}
