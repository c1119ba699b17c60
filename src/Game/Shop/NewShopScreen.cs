/*
 * Runs one screen for stash, chest and mall, and leaves what differs between them to Custom, which
 * Activated picks from the current panel state. Opening resets the selection and then calls
 * UpdateScreen to fill the lists. Buttons, double-clicks and keys end in BuyButtonPressed or
 * BuyBulkButtonPressed, which hand the selected thing and the side it lies on to Custom. Wake has
 * to run before Activated, since it makes Inventory.
 */
namespace FiveChairs.Game;

/// <summary>
/// Goods at the left; the chosen thing, the button that buys, sells, takes or puts away, and the party's bag at the right. It is the
/// party's stash, the look into a chest, and, inside the mall, the merchant's stall.
/// </summary>
public sealed partial class NewShopScreen(bool isEmbedded = false) : GameScreen, IShopScreen
{
    private SimpleButton? _mainButton;
    private SimpleButton? _bulkButton;
    private SimpleButton? _foldButton;
    private ItemStatsDisplay? _itemStats;
    private SceneObject? _bag;

    public bool SomethingWasBought { get; set; }

    /// <summary>0 equipment, 1 trinkets, 2 supplies.</summary>
    public int Tab { get; private set; }

    public PartyInventory Inventory { get; private set; } = null!; // made when the screen wakes

    public ShopCustomization? Custom { get; private set; }

    private static GameManager Session => GameManager.Instance;

    private bool IsChest => Custom is GachaChestSpecialization;

    /// <summary>
    /// Null for -1, and also when the index points at a buff, as those come after the items.
    /// </summary>
    private Item? SelectedGood => _currentItems.ElementAtOrDefault(PurchaseItemIndex);

    /// <summary>
    /// It is ItemView even when nothing is selected, so callers have to check the item as well.
    /// </summary>
    private ShopCustomization.ItemOrigin Origin =>
        Inventory.SelectedItem is not null ? ShopCustomization.ItemOrigin.Stash : ShopCustomization.ItemOrigin.ItemView;

    public override void Activated()
    {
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
        PurchaseItemIndex = -1;
        Inventory.SelectedIndex = -1;
        ShowBag(!IsChest);
        _foldButton?.Active = !IsChest;
        _mainButton?.Active = !IsChest;
        ShowTitle();
        // PurchaseItemIndex is -1 here, so this selects the first of the goods, if there are any.
        UpdateScreen();
    }

    public override void Deactivated()
    {
        base.Deactivated();
        Array.Clear(_scrollPositions);
        PurchaseItemIndex = -1;
    }

    public override void Close()
    {
        if (SomethingWasBought)
            ChatManager.Instance?.RandomChat(ChatCategory.ExitEnchanterAfterBuying, 1);
        // Set directly and not through ChangeTab, so TabChanged isn't raised and nothing is
        // remembered for the tab being left.
        Tab = 0;
        ScreenHelper.Instance.Trigger(IsChest ? PanelStates.GachaChest : PanelStates.DungeonMasterMenu);
    }

    /// <summary>
    /// Weapons, armour, shields and whatever else isn't named here fall to tab 0.
    /// </summary>
    public int ItemBelongsToTab(Item item) => item.ItemType switch
    {
        ItemType.Trinket => 1,
        ItemType.Usable or ItemType.CraftScroll or ItemType.CraftGem or ItemType.Ingredient => 2,
        _ => 0,
    };

    public bool ItemMatchesTab(Item item) => ItemBelongsToTab(item) == Tab;

    public void ChangeTab(int i)
    {
        if (i == Tab || i is < 0 or > 2)
            return;
        // While the screen is away there is no place to remember: only Tab is set, and Activated
        // shows that tab later.
        if (IsActiveInScene)
            RememberTab();
        Tab = i;
        if (!IsActiveInScene)
            return;
        // Otherwise UpdateScreen would stay with the bag's selection and pass over the goods. The
        // remembered index may be too large by now; UpdateScreen clamps it, for example from 4 to
        // 2 when three goods are left.
        Inventory.SelectedIndex = -1;
        PurchaseItemIndex = _selectedIndexes[Tab];
        UpdateScreen();
        TabChanged?.Invoke(Tab);
    }

    /// <summary>The mall marks its buttons.</summary>
    public event Action<int>? TabChanged;

    /// <summary>
    /// Stops at the last tab instead of going round: from 2 it asks for 2 again, which ChangeTab
    /// ignores.
    /// </summary>
    public void NextTab() => ChangeTab(Math.Min(2, Tab + 1));

    public void PreviousTab() => ChangeTab(Math.Max(0, Tab - 1));

    public void BuyButtonPressed()
    {
        // The bag goes first, in step with Origin and the button's label. With a buff or nothing
        // selected, neither branch runs.
        if (Inventory.SelectedItem is { } held)
        {
            Custom?.PressedButton(held, ShopCustomization.ItemOrigin.Stash);
        }
        else if (SelectedGood is { } item)
        {
            // Told before Custom acts, so the press counts even if nothing gets bought.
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
        else if (SelectedGood is { } item)
        {
            TellOfButton("buy_10x_button_pressed", item);
            Custom?.PressedBulkButton(item, ShopCustomization.ItemOrigin.ItemView);
        }
    }

    public int Held(Item item) => Session.ItemInventory.GetValueOrDefault(item);

    public void TakeAway(Item item, int count) => Session.RemoveItemFromInventory(item, count);

    public void ToggleInventory() => ShowBag(_bag is { Active: false });

    public override void OnKeyPress(string evt, bool pressed)
    {
        switch (evt)
        {
            case InputEvents.TabLeft when isEmbedded:
                PreviousTab();
                break;
            case InputEvents.TabRight when isEmbedded:
                NextTab();
                break;
            // With the focus on a real button, Confirm goes to the base class instead, so
            // confirming on the fold button doesn't buy.
            case InputEvents.Confirm when !IsOnButton:
                BuyButtonPressed();
                break;
            case InputEvents.Action2 when !IsChest:
                ToggleInventory();
                break;
            case InputEvents.Action3 when _bulkButton is { IsActiveInScene: true }:
                BuyBulkButtonPressed();
                break;
            default:
                base.OnKeyPress(evt, pressed);
                // Leaves before the tap sound, which is only for the keys handled above.
                return;
        }

        MediaLibrary.PlayTapSound();
    }

    // The focus of keys stands on a real button rather than on a thing.
    private bool IsOnButton =>
        ControllerSelector.Instance.CurrentSelection is { } focused && (focused == _mainButton || focused == _bulkButton || focused == _foldButton);

    private void TellOfButton(string action, Item item)
    {
        if (Custom is ShopSpecialization)
            StatsCenter.MallStoreEvent(action, item.ItemId, "", "");
    }

    [Setup("stash")]
    private static void ShowStash() => BagSetups.Show(PanelStates.Stash);

    [Setup("chest-content")]
    private static void ShowChest()
    {
        // The chest is filled before the panel opens, because opening copies the buffs out of it.
        // Seven items and three buffs make 10 goods, which at 6 per line is (10 + 5) / 6 = 2
        // lines.
        var chest = Scene.Current.Provide(new GachaChest());
        foreach (var item in GameLibrary.Instance.Items.Where(static item => item.AvailableInDiamondChest).Take(7))
            chest.RolledItemList[item] = 1;
        foreach (var buff in GameLibrary.Instance.GlobalBuffs.Take(3))
            chest.RolledBuffs[buff] = 1;
        BagSetups.Show(PanelStates.GachaChestItemDisplay);
    }
}
