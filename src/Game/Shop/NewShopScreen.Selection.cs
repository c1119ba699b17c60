/*
 * Keeps a single selection across goods and bag and shows it on the page and the buy button.
 * ShowInfo and ShowStashInfo clear the other side, set their own, and call Describe, which reads
 * the selection back and ends in UpdateBuyButton. Hovering changes only the page, through the
 * Describe that takes an item, so the button still acts on the selected thing; RemoveHighlight
 * brings that thing's page back.
 */
namespace FiveChairs.Game;

public sealed partial class NewShopScreen
{
    // What can be dragged lies on the selected row: elsewhere a drag moves the list.
    private SceneObject? _drag;
    private Sprite? _dragged;

    /// <summary>The selected one of the goods, -1 for none.</summary>
    public int PurchaseItemIndex { get; private set; } = -1;

    public void SelectItem(Item item)
    {
        // Searches only the goods now listed, so in the mall the item's tab must be open first. An
        // item that isn't there leaves the selection as it was.
        if (_currentItems.IndexOf(item) is >= 0 and var index)
            ShowInfo(index);
        ControllerSelector.Instance.Reset();
    }

    public void ShowInfo(int index)
    {
        var isThere = index >= 0 && index < GoodsCount;
        Inventory.SelectedIndex = -1;
        MarkGood(isThere ? index : -1);
        Describe();
        if (_scrollView is { } view && RowAt(PurchaseItemIndex) is { } row)
            view.Reveal(row.Slot.Button.Get<HitBox>());
    }

    /// <summary>The player pressed it.</summary>
    public void ShowInfoButton(int index)
    {
        ShowInfo(index);
        // Told here and not in ShowInfo, because UpdateScreen calls that too, without any press.
        if (Custom is ShopSpecialization && SelectedGood is { } item)
            StatsCenter.MallStoreEvent("item_selected", item.ItemId, "", "");
    }

    public void ShowStashInfo(int index)
    {
        MarkGood(-1);
        Inventory.SelectedIndex = index;
        Describe();
    }

    public void HighlightItem(int index)
    {
        Inventory.HighlightItem(index);
        if (Inventory.HighlightedItem is { } item)
            Describe(item);
    }

    public void HighlightItemLocal(int index)
    {
        // Buffs have indexes past the items, so hovering over one leaves the page as it is.
        if (_currentItems.ElementAtOrDefault(index) is { } item)
            Describe(item);
    }

    public void RemoveHighlight()
    {
        Inventory.RemoveHighlight();
        Describe();
    }

    private ItemEnchanterList? RowAt(int index) => _rows?.At(index);

    private void MarkGood(int index)
    {
        // The old row loses its mark before the index moves on, or two rows would look selected.
        RowAt(PurchaseItemIndex)?.IsSelected = false;
        PurchaseItemIndex = index;
        RowAt(index)?.IsSelected = true;
        if (_drag is null || _dragged is null)
            return;
        // SelectedGood is null for buffs and for -1, so neither can be dragged.
        _drag.Active = SelectedGood is not null && !IsChest;
        if (SelectedGood is not { } item || RowAt(index) is not { } row)
            return;
        _drag.Position = row.Position + row.Slot.Position;
        (_dragged.Picture, _dragged.Thing, _dragged.Size) = (item.SpriteName, item.Name, row.Slot.Foreground.Size);
    }

    private void Describe()
    {
        // With 7 items and 3 buffs, index 8 means the buff at 8 - 7 = 1. A selection in the bag
        // goes before it.
        if (Inventory.SelectedItem is null && _currentBuffs.ElementAtOrDefault(PurchaseItemIndex - _currentItems.Count) is { } buff && PurchaseItemIndex >= _currentItems.Count)
            _itemStats?.ShowBuff(buff, showTime: false);
        else
            Describe(Inventory.SelectedItem ?? SelectedGood);
        UpdateBuyButton();
    }

    private void Describe(Item? item) => _itemStats?.ShowItem(item, ItemComparison.Of(item, MasterManager.Instance?.SelectedPlayer));

    private void UpdateBuyButton()
    {
        if (Custom is not { } custom || _mainButton is null || _bulkButton is null || IsChest)
        {
            _bulkButton?.Active = false;
            return;
        }

        var item = Inventory.SelectedItem ?? SelectedGood;
        _mainButton.Text = custom.ButtonLabel(item, Origin);
        _mainButton.Look = custom.HasPrices && Origin == ShopCustomization.ItemOrigin.Stash ? ButtonLook.Yellow : ButtonLook.Green;
        _mainButton.IsEnabled = item is not null && custom.IsButtonActive(Origin, item);
        _bulkButton.Active = item is not null && custom.CanBulk(item, Origin);
        // Either way the same width is filled: 151 at 119.5 spans 44 to 195, with the bulk button
        // from 200 to 268; alone, 224 at 156 spans 44 to 268.
        _mainButton.Size = _mainButton.Size with { X = _bulkButton.Active ? 151 : 224 };
        _mainButton.Position = _mainButton.Position with { X = _bulkButton.Active ? 119.5f : 156 };
    }
}
