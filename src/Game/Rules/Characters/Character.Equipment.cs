/*
 * Keeps what a character wears at hand as plain properties, copied from its CharacterInventory.
 * The first read of Equipment makes that inventory and subscribes UpdateInventory, which copies
 * the slots afresh at each EquipmentChanged; until then the properties are empty. Equipping,
 * unequipping and moving go through the inventory and never write the copies directly.
 */
namespace FiveChairs.Game;

public abstract partial class Character
{
    private CharacterInventory? _equipment;

    /// <summary>Made when first asked for: most monsters wear nothing.</summary>
    public CharacterInventory Equipment
    {
        get
        {
            if (_equipment is not null)
                return _equipment;
            _equipment = new CharacterInventory(this);
            _equipment.EquipmentChanged += UpdateInventory;
            return _equipment;
        }
    }

    public Item?[] Trinkets { get; private set; } = [];

    public Item? MainHand { get; private set; }

    public Item? OffHand { get; private set; }

    public Item? Armor { get; private set; }

    /// <summary>Every slot, empty ones as none.</summary>
    public List<Item?> EquippedItems { get; private set; } = [];

    /// <summary>What it really wears: the source of all bonuses from items.</summary>
    public List<Item> EquippedItemsFiltered { get; private set; } = [];

    public int EquippedItemsCount => EquippedItemsFiltered.Count;

    /// <summary>
    /// Asks the field first, so that the question alone doesn't make an inventory. Empty slots and
    /// shields don't count.
    /// </summary>
    public bool HasWeapon => _equipment is not null && Equipment.Weapons.Exists(static item => item is { ItemType: not ItemType.Shield });

    public void Equip(Item item, int slotIndex) => Equipment.EquipItem(item, slotIndex, load: false, fromInventory: true);

    public bool Unequip(Item? item, int slotIndex) => item is not null && Equipment.UnequipItem(item, slotIndex, false);

    public void MoveEquipment(Item item, int fromIndex, int toIndex)
    {
        if (fromIndex != toIndex)
            Equipment.MoveEquipment(item, fromIndex, toIndex);
    }

    public void RemoveEquippedItems(bool forced)
    {
        // UpdateInventory puts a new list in the property instead of changing the old one, so this
        // loop can go on over the old list while items come off.
        foreach (var item in EquippedItemsFiltered)
            Equipment.UnequipItem(item, -1, forced);
    }

    /// <summary>Its figure holds something else.</summary>
    protected virtual void ShowEquipment()
    {
    }

    /// <summary>Looks at the slots again. A real change also touches the whole party: instruments play for everyone.</summary>
    private void UpdateInventory(bool init)
    {
        // The copies come before everything else here: bonuses are summed from
        // EquippedItemsFiltered and would otherwise still count the old items.
        Trinkets = Equipment.Trinkets;
        MainHand = Equipment.MainHand;
        OffHand = Equipment.OffHand;
        Armor = Equipment.Armor;
        EquippedItems = Equipment.GetAllEquippedItems();
        EquippedItemsFiltered = [.. EquippedItems.OfType<Item>()];
        ShowEquipment();
        // With init only the copies and the figure are renewed; the stats are not worked out
        // again.
        if (init)
            return;
        FurnitureChanged();
        UpdateStats();
    }

    /// <summary>
    /// Takes nothing off and raises no change. The next read of Equipment starts with a fresh
    /// inventory.
    /// </summary>
    private void ForgetEquipment()
    {
        _equipment = null;
        Trinkets = [];
        MainHand = OffHand = Armor = null;
        EquippedItems = [];
        EquippedItemsFiltered = [];
    }
}
