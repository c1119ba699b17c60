namespace FiveChairs.Game;

/// <summary>What kind of thing it is.</summary>
public partial class Item
{
    public ItemType ItemType => itemType;

    public ItemTargetType TargetType => targetType;

    public int SlotRequirement => _slotRequirement;

    public int ItemLevel => itemLevel;

    public int CriticalLevel => criticalLevel;

    public int Duration => duration;

    public string EffectName => effectName;

    public string SeasonalEvent => seasonalEvent;

    public bool CantBeDropped => cantBeDropped;

    public bool IsUnique => _unique;

    public bool IsInstrument => _instrument;

    public bool IsRare => _rare;

    public bool IsLegendary => _legendary;

    public bool AvailableInGachaChest => availableInGachaChest;

    public bool AvailableInDiamondChest => availableInDiamondChest;

    public bool IsWeapon => itemType == ItemType.Weapon;

    public bool EquipsInHand => itemType is ItemType.Weapon or ItemType.Shield;

    public bool IsOneHanded => _slotRequirement == 1;

    public bool IsTwoHanded => _slotRequirement == 2;

    public bool IsEquipable =>
        _slotRequirement > 0 && itemType is ItemType.Trinket or ItemType.Weapon or ItemType.Shield or ItemType.Armor;

    public bool IsCrafted => _canOnlyBeCrafted || (enchantmentLevel > 0 && itemType != ItemType.CraftScroll);

    /// <summary>The improved variant of another item; its name tells.</summary>
    public bool IsGreen => Name.Contains("_1", StringComparison.Ordinal) || Name.Contains("_2", StringComparison.Ordinal);

    public EquipmentClass GetItemClass() => itemType switch
    {
        ItemType.Weapon => EquipmentClass.Offensive,
        ItemType.Shield or ItemType.Armor => EquipmentClass.Defensive,
        _ => EquipmentClass.Other,
    };

    public enum EquipmentClass
    {
        Defensive = 0,
        Offensive = 1,
        Other = 2,
    }
}
