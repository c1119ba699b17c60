namespace FiveChairs.Screens;

public sealed partial class PartyInventory
{
    private int _selectedIndex = -1;

    /// <summary>-1 for none; an empty slot can be selected too.</summary>
    public int SelectedIndex
    {
        get => _selectedIndex;
        set
        {
            if (_selectedIndex >= 0)
                _inventorySlots[_selectedIndex].IsSelected = false;
            _selectedIndex = value >= 0 && value < _inventorySlots.Count ? value : -1;
            ItemHighlight.Active = _selectedIndex >= 0;
            if (_selectedIndex < 0)
                return;
            ItemHighlight.Position = _inventorySlots[_selectedIndex].Position;
            ItemHighlight.Pulse(SelectedItem);
            var slot = _inventorySlots[_selectedIndex];
            slot.IsSelected = true;
            if (GetItem(_selectedIndex) is not { } item)
                return;
            NewItems.Current?.See(item);
            slot.IsNew = false;
        }
    }

    /// <summary>One that isn't shown leaves the selection as it is.</summary>
    public Item? SelectedItem
    {
        get => GetItem(_selectedIndex);
        set
        {
            if (value is not null && GetItemIndex(value) is >= 0 and var index)
                SelectedIndex = index;
        }
    }

    /// <summary>When nothing is selected any more, selects the last thing, if there is one.</summary>
    public bool CheckIfLastAndSelect()
    {
        if (SelectedItem is not null)
            return false;
        SelectedIndex = ItemCount - 1;
        return true;
    }
}
