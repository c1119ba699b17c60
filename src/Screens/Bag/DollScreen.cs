namespace FiveChairs.Screens;

/// <summary>A screen with the party's bag, one member, and what that one wears: things go from one to the other.</summary>
public abstract partial class DollScreen : GameScreen, IStash
{
    private const float DoubleTapSeconds = 0.5f;

    private double _tapEnds;
    private bool _isTap;
    private SlotType _selectedType = SlotType.None;
    private int _selectedIndex = -1;
    private bool _isProposed; // the screen chose it, not the player

    public PartyInventory Inventory { get; protected set; } = null!; // each screen makes its own when it wakes

    protected PaperDoll Doll { get; set; } = null!; // the same

    protected ItemStatsDisplay ItemStats { get; set; } = null!; // the same

    protected abstract PortraitStage Figure { get; }

    /// <summary>Names whom it shows; none before it wakes.</summary>
    protected CharacterTitlebar? Title { get; set; }

    /// <summary>On the page; none when it has nothing to tell.</summary>
    protected Item? Described { get; private set; }

    /// <summary>Else the pointer rests on something else, and a button for what was chosen would puzzle beside its page.</summary>
    protected bool IsChoiceDescribed { get; private set; }

    protected Item? SelectedItem => GetItem(_selectedType, _selectedIndex);

    protected SlotType SelectedType => _selectedType;

    protected static PlayerCharacter? Selected => MasterManager.Instance?.SelectedPlayer;

    public override void Activated()
    {
        base.Activated();
        _tapEnds = 0;
        DeselectItem();
        UpdateStash();
        UpdatePlayer();
        SelectFirstItem();
        Character.Events.LevelChanged += Follow;
        Character.Events.StatsChanged += Follow;
    }

    public override void Deactivated()
    {
        base.Deactivated();
        Character.Events.LevelChanged -= Follow;
        Character.Events.StatsChanged -= Follow;
    }

    public Item? GetItem(SlotType type, int index) => type switch
    {
        SlotType.Stash => Inventory.GetItem(index),
        SlotType.Weapon => Selected?.Equipment.GetWeapon(index),
        SlotType.Armor => Selected?.Armor,
        SlotType.OffHand => Selected?.OffHand,
        SlotType.ThirdHand => Selected?.Equipment.GetWeapon(2),
        SlotType.Trinket => Selected?.Equipment.GetTrinket(index),
        _ => null,
    };

    public bool IsSelected(SlotType type, int index) =>
        type == _selectedType && (type is SlotType.Armor or SlotType.OffHand || index == _selectedIndex);

    /// <summary>The first tap chooses, a second one soon after acts.</summary>
    public virtual void ChooseItem(SlotType type, int index)
    {
        var now = Clock.Current.Real;
        if (IsSelected(type, index) && SelectedItem is not null && now < _tapEnds)
        {
            _tapEnds = 0;
            _isTap = true;
            UseSelected();
            _isTap = false;
            return;
        }

        _tapEnds = now + DoubleTapSeconds;
        SetSelected(type, index);
    }

    public virtual void UpdateStash() => Inventory.UpdateInventory();

    public virtual void UpdatePlayer()
    {
        if (Selected is not { } member)
            return;
        Doll.Show(member);
        Figure.Show(member);
        Title?.UpdateTitlebar(member);
    }

    /// <summary>Puts on what is chosen in the bag, or eats it; takes off what is worn. The choice goes along.</summary>
    public void StashUseItem()
    {
        if (Selected is not { } member || SelectedItem is not { } item)
            return;
        var next = (Type: _selectedType, Index: _selectedIndex);
        var worn = next;
        if (_selectedType != SlotType.Stash)
        {
            if (!member.Unequip(item, HandIndex))
                return;
            UpdateStash();
            next = worn = (SlotType.Stash, Inventory.GetItemIndex(item));
        }
        else if (item.ItemType == ItemType.Usable)
        {
            ConsumeItem(item);
            return;
        }
        else if (ItemComparison.Of(item, member) is { } place)
        {
            member.Equip(item, place.Index);
            if (member.EquippedItemsFiltered.Contains(item))
                worn = (place.Slot, place.Index);
        }
        else
        {
            if (Workshop.IsPart(item))
                SendToWorkshop();
            return;
        }

        UpdateStash();
        UpdatePlayer();
        // By keys somebody is dressed thing after thing: the focus stays in the bag, also at its end, and on what is left of several.
        var staysInBag = ControllerSelector.Instance.Initialized && !_isTap && Inventory.ItemCount > 0;
        var left = Inventory.GetItemIndex(item);
        if (worn != next)
            next = staysInBag ? next with { Index = left >= 0 ? left : Math.Min(next.Index, Inventory.ItemCount - 1) } : worn;
        SetSelected(next.Type, next.Index);
        Doll.SlotOf(worn.Type, worn.Index)?.Pop();
        ControllerSelector.Instance.Reset();
    }

    public void HighlightMouseOver(SlotType type, int index) => PointAt(GetItem(type, index), type, isChosen: IsSelected(type, index));

    public virtual void RemoveHighlight() => Describe(SelectedItem, _selectedType);

    public void SelectFirstItem()
    {
        if (Selected?.MainHand is not null)
            SetSelected(SlotType.Weapon, 0);
        else if (Selected?.OffHand is not null)
            SetSelected(SlotType.OffHand, 1);
        else if (Inventory.ItemCount > 0)
            SetSelected(SlotType.Stash, 0);
        else
            DeselectItem();
        _isProposed = true;
    }

    /// <summary>Whether keys begin here: on what was chosen, and before anything was, in the bag, since the same key would undress somebody.</summary>
    protected bool IsFirstFocus(StashItemDrag slot) => _isProposed && Inventory.ItemCount > 0
        ? slot is { SlotType: SlotType.Stash, Index: 0 }
        : IsSelected(slot.SlotType, slot.Index);

    public void NextPlayer() => ChangePlayer(isNext: true);

    public void PreviousPlayer() => ChangePlayer(isNext: false);

    public virtual void SetSelected(SlotType type, int index)
    {
        (_selectedType, _selectedIndex, _isProposed) = (type, index, false);
        Inventory.SelectedIndex = type == SlotType.Stash ? index : -1;
        Doll.Select(type == SlotType.Stash ? null : Doll.SlotOf(type, index), SelectedItem);
        Describe(SelectedItem, type);
    }

    /// <summary>What a second tap does.</summary>
    protected virtual void UseSelected() => StashUseItem();

    protected void DeselectItem() => SetSelected(SlotType.None, -1);

    protected virtual void ChangePlayer(bool isNext)
    {
        if (MasterManager.Instance is not { } master)
            return;
        master.LastSelectedChair = Helper.GetNextPlayer(master.LastSelectedChair, isNext);
        _appetite?.Hush();
        UpdateStash();
        UpdatePlayer();
        // What is chosen in the bag stays, and by keys the place, full or not: their frame rests on it.
        var isInBag = _selectedType == SlotType.Stash;
        var stays = ControllerSelector.Instance.Initialized
            ? isInBag || Doll.SlotOf(_selectedType, _selectedIndex) is { Active: true }
            : isInBag && SelectedItem is not null;
        if (stays)
            SetSelected(_selectedType, _selectedIndex);
        else
            SelectFirstItem();
    }

    protected void PointAt(Item? item, SlotType from, bool isChosen)
    {
        if (item is null)
            return;
        Describe(item, from);
        IsChoiceDescribed = isChosen;
    }

    // What is worn needs no comparison with itself.
    protected void Describe(Item? item, SlotType from)
    {
        (Described, IsChoiceDescribed) = (item, true);
        var comparison = from == SlotType.Stash ? ItemComparison.Of(item, Selected) : null;
        ShowStats(item, comparison);
        Doll.ShowWanted(comparison);
        _appetite?.Open(IsFood(item));
    }

    protected virtual void ShowStats(Item? item, ItemComparison? comparison) => ItemStats.ShowItem(item, comparison);

    private void Follow(Character character)
    {
        if (character == Selected)
            UpdatePlayer();
    }

    protected int HandIndex => _selectedType switch
    {
        SlotType.OffHand => 1,
        SlotType.ThirdHand => 2,
        _ => _selectedIndex,
    };
}
