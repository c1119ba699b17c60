namespace FiveChairs.Screens;

public sealed partial class PartyInventory
{
    private const float ReadSeconds = 0.5f; // a mouse that only passes has read nothing

    private int _selectedIndex = -1;
    private Routine? _reading;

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
            _inventorySlots[_selectedIndex].IsSelected = true;
            See(_selectedIndex);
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

    // Selected, or read under the mouse: it is news no more.
    private void See(int index)
    {
        if (GetItem(index) is not { } item)
            return;
        NewItems.Current?.See(item);
        _inventorySlots[index].IsNew = false;
    }

    private IEnumerator<Wait> Read(int index)
    {
        yield return Wait.RealSeconds(ReadSeconds);
        See(index);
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
