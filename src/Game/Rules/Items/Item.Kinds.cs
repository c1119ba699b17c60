namespace FiveChairs.Game;

/// <summary>What kind of thing it is.</summary>
public partial class Item
{
    public bool IsWeapon => ItemType == ItemType.Weapon;

    public bool EquipsInHand => ItemType is ItemType.Weapon or ItemType.Shield;

    public bool IsOneHanded => SlotRequirement == 1;

    public bool IsTwoHanded => SlotRequirement == 2;

    public bool IsEquippable =>
        SlotRequirement > 0 && ItemType is ItemType.Trinket or ItemType.Weapon or ItemType.Shield or ItemType.Armor;

    public bool IsCrafted => CanOnlyBeCrafted || (RawEnchantmentLevel > 0 && ItemType != ItemType.CraftScroll);

    /// <summary>The improved variant of another item; its name tells. "Rare" for the player, while <see cref="IsRare"/> is his "Epic".</summary>
    public bool IsGreen => Name.Contains("_1", StringComparison.Ordinal) || Name.Contains("_2", StringComparison.Ordinal);

    public ItemRarity Rarity => this switch
    {
        { IsUnique: true } => ItemRarity.Unique,
        { IsInstrument: true } => ItemRarity.Instrument,
        { IsLegendary: true } => ItemRarity.Legendary,
        { IsRare: true } => ItemRarity.Epic,
        { IsGreen: true } => ItemRarity.Rare,
        { IsCrafted: true } => ItemRarity.Uncommon,
        _ => ItemRarity.Common,
    };

    /// <summary>Nobody gives it away without being asked.</summary>
    public bool IsPrecious => IsRare || IsLegendary || IsInstrument;

    public bool ExtraSpriteActive => true;

    /// <summary>The stash marks what is out of the ordinary.</summary>
    public bool ExtraSpriteActiveStash => IsUnique || IsCrafted || IsGreen || IsInstrument || IsRare || IsLegendary;

    public EquipmentClass GetItemClass() => ItemType switch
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
