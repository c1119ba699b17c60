using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>What the party carries, a kind a slot. Its screen says what a click does and when to look again.</summary>
public sealed class PartyInventory : Component
{
    public const int NumSlots = Bag.InventorySlots;

    private readonly int _slotsPerLine;
    private readonly Vector2 _slotSize;
    private readonly Vector2 _slotOffset;
    private readonly List<Item> _currentInventory = [];
    private readonly List<SlotRefHelper> _inventorySlots = [];
    private int _selectedIndex = -1;
    private bool _keepsFocus;

    /// <param name="slotOffset">From one slot to the next; the first stands where the grid does.</param>
    public PartyInventory(int slotsPerLine, Vector2 slotSize, Vector2 slotOffset)
    {
        (_slotsPerLine, _slotSize, _slotOffset) = (slotsPerLine, slotSize, slotOffset);
        ItemHighlight = Add(SlotHighlight.Create(slotSize));
    }

    /// <summary>Around the selected slot.</summary>
    public Sprite ItemHighlight { get; }

    public IReadOnlyList<SlotRefHelper> InventorySlots => _inventorySlots;

    public int ItemCount => _currentInventory.Count;

    /// <summary>What the mouse points at.</summary>
    public Item? HighlightedItem { get; private set; }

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
            if (SelectedItem is not { } item)
                return;
            NewItems.Current?.See(item);
            _inventorySlots[_selectedIndex].IsNew = false;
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

    public override void Activated()
    {
        if (NewItems.Current is not { } news)
            return;
        news.Open();
        for (var i = 0; i < ItemCount; i++)
            _inventorySlots[i].IsNew = news.Contains(_currentInventory[i]);
    }

    public override void Deactivated() => NewItems.Current?.Close(isSeen: ItemCount > 0); // else it wasn't open yet

    /// <summary>Makes the slots, once.</summary>
    /// <param name="callback">Methods of the target by name, called with the slot's index; an empty name calls nothing.</param>
    public void Init(
        string callback, string doubleClickCallback, string onMouseOverEnterCallback, string onMouseOverLeftCallback, Component target,
        Action<SlotRefHelper, int>? slotCustomization = null)
    {
        for (var i = 0; i < NumSlots; i++)
        {
            var slot = Add(new SlotRefHelper(_slotSize) { Name = $"Slot {i + 1}" });
            slot.Foreground.Get<HitBox>().Size = _slotOffset; // without gaps, over which the page would flicker
            slot.Position = new(_slotOffset.X * (i % _slotsPerLine), -_slotOffset.Y * (i / _slotsPerLine));
            if (callback.Length > 0)
                slot.Button.SetClickDelegate(callback, target, i);
            if (doubleClickCallback.Length > 0)
                slot.Button.SetDoubleClickDelegate(doubleClickCallback, target, i);
            slot.Button.HoverAsClick = true;
            slot.Button.Object.Attach(new Hovers(target, onMouseOverEnterCallback, onMouseOverLeftCallback, i));
            slot.Show(null);
            slotCustomization?.Invoke(slot, i);
            _inventorySlots.Add(slot);
        }
    }

    /// <summary>Nothing on the screen lies below the bag: pressing down there must not lead far away.</summary>
    public void KeepFocusFromBelow() => _keepsFocus = true;

    /// <summary>From the end of each line keys go on to this button.</summary>
    public void LeadOnTo(SimpleButton? next)
    {
        for (var i = 0; i < ItemCount; i++)
            FocusWay.From(_inventorySlots[i].Button).Right = i == ItemCount - 1 || (i + 1) % _slotsPerLine == 0 ? next : null;
    }

    /// <summary>Looks into the party's bag again.</summary>
    /// <param name="excludeItems">Pieces that lie elsewhere on the screen; those found are taken off the list.</param>
    /// <returns>The selected slot, -1 for none.</returns>
    public int UpdateInventory(List<Item>? excludeItems = null)
    {
        _currentInventory.Clear();
        foreach (var (item, count) in Bag.Current.ItemInventory)
        {
            var left = count;
            for (var i = (excludeItems?.Count ?? 0) - 1; i >= 0 && left > 0; i--)
            {
                if (excludeItems![i] != item) // it has entries, so it exists
                    continue;
                excludeItems.RemoveAt(i);
                left--;
            }

            if (left == 0 || _currentInventory.Count == _inventorySlots.Count)
                continue;
            _inventorySlots[_currentInventory.Count].Show(item, left);
            _currentInventory.Add(item);
        }

        foreach (var empty in _inventorySlots.Skip(_currentInventory.Count))
            empty.Show(null);
        if (_keepsFocus)
            LeadDown();
        return SelectedIndex;
    }

    private void LeadDown()
    {
        var last = ItemCount - 1;
        for (var i = 0; i < _inventorySlots.Count; i++)
        {
            var below = i + _slotsPerLine < _inventorySlots.Count ? i + _slotsPerLine : i;
            if (below > last && i / _slotsPerLine < last / _slotsPerLine)
                below = last; // its line is shorter
            FocusWay.From(_inventorySlots[i].Button).Down = _inventorySlots[below].Button;
        }
    }

    public Item? GetItem(int index) => _currentInventory.ElementAtOrDefault(index);

    public int GetItemIndex(Item item) => _currentInventory.IndexOf(item);

    /// <summary>Selects an item and answers its button.</summary>
    public SimpleButton? GetItemObject(Item? item)
    {
        if (item is null)
            return null;
        SelectedItem = item;
        return SelectedIndex < 0 ? null : _inventorySlots[SelectedIndex].Button;
    }

    /// <summary>When nothing is selected any more, selects the last thing, if there is one.</summary>
    public bool CheckIfLastAndSelect()
    {
        if (SelectedItem is not null)
            return false;
        SelectedIndex = ItemCount - 1;
        return true;
    }

    public void HighlightItem(int index)
    {
        HighlightedItem = GetItem(index);
        if (HighlightedItem is not null)
            Object.FindAbove<IStash>()?.HighlightMouseOver(_inventorySlots[index].StashSlotType, index);
    }

    public void RemoveHighlight()
    {
        HighlightedItem = null;
        Object.FindAbove<IStash>()?.RemoveHighlight();
    }
}
