/*
 * Opens an item's critical level, slot requirement and instrument flag to other classes for
 * reading. These three keep no copy, so they follow a change of the underlying value at once.
 * RestoreReferences is virtual, so kinds of item that derive from this class, such as CharmStone,
 * can resolve references of their own.
 */
namespace FiveChairs.Game;

// Signatures that others build on; the items' own files take them over one by one.
public partial class Item
{
    public int CriticalLevel => criticalLevel;

    public int SlotRequirement => _slotRequirement;

    public bool IsInstrument => _instrument;

    public List<Condition> CriticalConditions => throw new NotImplementedException();

    public List<ItemConditionHelper> PassiveConditions => throw new NotImplementedException();

    public int GetIntAttribute(ItemAttributeType type) => throw new NotImplementedException();

    public float GetFloatAttribute(ItemAttributeType type) => throw new NotImplementedException();

    public string? GetStringAttribute(ItemAttributeType type) => throw new NotImplementedException();

    public bool GetBoolAttribute(ItemAttributeType type) => throw new NotImplementedException();

    public string ItemName(int howMany) => throw new NotImplementedException();

    public virtual void RestoreReferences(GameLibrary library) => throw new NotImplementedException();

    public void UseItem(Character user, Character target, bool showFX) => throw new NotImplementedException();
}
