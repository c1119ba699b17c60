namespace FiveChairs.Game;

/// <summary>
/// What one character wears. Each kind of slot is a list with a place a slot; a thing that needs several slots stands in as many
/// places, one after the other.
/// </summary>
public sealed partial class CharacterInventory
{
    private const int HandSlots = 2;
    private const int ArmorSlots = 1;

    private Character _owner;

    public CharacterInventory(Character owner)
    {
        _owner = owner;
        Init(owner);
    }

    /// <summary>After each change; true while a saved character is being dressed.</summary>
    public event Action<bool> EquipmentChanged = static _ => { };

    public int TrinketSlotCount => Constants.MaxEquippedTrinkets + _owner.ExtraTrinketSlots;

    public int HandSlotCount => HandSlots + _owner.ExtraHandSlots;

    public int ArmorSlotCount => ArmorSlots;

    /// <summary>One entry for each thing worn and for each empty slot.</summary>
    public Item?[] Trinkets => [.. WithoutRepeats(_trinkets)];

    public List<Item?> Weapons { get; private set; } = [];

    public Item? MainHand => GetWeapon(0);

    public Item? OffHand => GetWeapon(1);

    public Item? Armor => ItemAt(0, _armors);

    /// <summary>No hand, no armour and no trinket slot is empty.</summary>
    public bool EverySlotInUse
    {
        get
        {
            FitSlots();
            return !Weapons.Contains(null) && !_armors.Contains(null) && !_trinkets.Contains(null);
        }
    }

    /// <summary>Empties all slots, without a word.</summary>
    public void Init(Character owner)
    {
        _owner = owner;
        Weapons = [];
        _trinkets = [];
        _armors = [];
        FitSlots();
    }

    public int GetSlotCount(ItemType type) => type switch
    {
        ItemType.Trinket => TrinketSlotCount,
        ItemType.Weapon or ItemType.Shield => HandSlotCount,
        ItemType.Armor => ArmorSlots,
        _ => 0,
    };

    public Item? GetWeapon(int index) => ItemAt(index, Weapons);

    public Item? GetTrinket(int index) => ItemAt(index, _trinkets);

    /// <summary>Trinkets, hands, armour; each thing once, empty slots as none.</summary>
    public List<Item?> GetAllEquippedItems() => [.. WithoutRepeats(_trinkets), .. WithoutRepeats(Weapons), .. WithoutRepeats(_armors)];

    public bool CanEquip(Item item) => item.SlotRequirement > 0 && item.SlotRequirement <= GetSlotCount(item.ItemType);

    public void NotifyOfEquipmentChange(bool init) => EquipmentChanged(init);
}
