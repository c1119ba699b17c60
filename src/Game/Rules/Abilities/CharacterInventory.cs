/*
 * Keeps track of whose equipment this is and tells subscribers when it changes. The owner comes
 * with the constructor, and Init puts another in its place. NotifyOfEquipmentChange raises
 * EquipmentChanged and hands its flag on as it came.
 */
namespace FiveChairs.Game;

/// <summary>What one character wears.</summary>
public sealed partial class CharacterInventory(Character owner)
{
    private Character _owner = owner;

    /// <summary>
    /// Starts with a handler that does nothing, so it can be raised without a null check while
    /// nobody listens.
    /// </summary>
    public event Action<bool> EquipmentChanged = _ => { };

    public Item? TempUnequippedItem { get; private set; }

    public Item?[] Trinkets => throw new NotImplementedException();

    public List<Item?> Weapons => throw new NotImplementedException();

    public Item? MainHand => throw new NotImplementedException();

    public Item? OffHand => throw new NotImplementedException();

    public Item? Armor => throw new NotImplementedException();

    public List<Item?> GetAllEquipedItems() => throw new NotImplementedException();

    public void Init(Character owner) => _owner = owner;

    public void EquipItem(Item? item, int index, bool load, bool fromInventory) => throw new NotImplementedException();

    public bool UnequipItem(Item? item, int index, bool forced, List<Item?>? itemList = null) => throw new NotImplementedException();

    public void MoveEquipment(Item itemToMove, int itemIndex, int newIndex) => throw new NotImplementedException();

    public void NotifyOfEquipmentChange(bool init) => EquipmentChanged(init);
}
