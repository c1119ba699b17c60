namespace FiveChairs.Game;

/// <summary>Enchantments and charms improve a copy, never the template.</summary>
public partial class Item
{
    /// <summary>Gives weapons damage and threat, and armour and shields resistance.</summary>
    public int EnchantmentLevel
    {
        get => enchantmentLevel;
        set
        {
            if (value == enchantmentLevel)
                return;
            enchantmentLevel = value;
            RenewEnchantments();
        }
    }

    /// <summary>A charm stone; what it gives grows with the enchantment. An item carries one charm: a new one replaces the old.</summary>
    public CharmStone? CharmItem
    {
        get => charmItem;
        set
        {
            if (value == charmItem)
                return;
            (charmItem, newCharmItem) = (value, null);
            RenewEnchantments();
        }
    }

    public NewCharm? NewCharmItem
    {
        get => newCharmItem;
        set
        {
            if (value == newCharmItem)
                return;
            (charmItem, newCharmItem) = (null, value);
            RenewEnchantments();
        }
    }

    public ItemAttribute AddEnchantAttribute(ItemAttributeType type)
    {
        var attribute = new ItemAttribute { type = type, enchantment = true };
        attributes.Add(attribute);
        return attribute;
    }

    public int EnchantmentDR(int level) => Steps(OwnStat(ItemAttributeType.ResistDamage), level, 0.45f, 0.03f);

    public int EnchantmentDamage(int level) => Steps(OwnStat(ItemAttributeType.Damage), level, 0.65f, 0.05f);

    public int EnchantmentThreat(int level)
    {
        if (level == 0 || _slotRequirement is not (1 or 2))
            return OwnStat(ItemAttributeType.Threat);
        return level * (IsTwoHanded ? 3 : 1) + (_strongEnchantments ? level : 0);
    }

    /// <summary>The item itself, or an improved copy. An empty charm name keeps the charm it has.</summary>
    public Item GetCopyWithModifiers(string charmStoneName, int enchantmentLevel)
    {
        if (charmStoneName.Length == 0 && enchantmentLevel == this.enchantmentLevel)
            return this;
        var copy = Copy();
        copy.EnchantmentLevel = enchantmentLevel;
        var charm = charmStoneName.Length > 0 ? GameLibrary.Instance.FindItem(charmStoneName) : null;
        if (charm is CharmStone stone)
            copy.CharmItem = stone;
        else if (charm is NewCharm newCharm)
            copy.NewCharmItem = newCharm;
        return copy;
    }

    public Item Copy()
    {
        var copy = (Item)MemberwiseClone();
        copy.attributes = attributes.ConvertAll(static attribute => attribute.Clone());
        return copy;
    }

    // Each step adds a share of the item's own stat, and each share is a little smaller.
    private static int Steps(int own, int level, float share, float less)
    {
        var sum = 0f;
        for (var i = 0; i < level; i++)
            sum += (share - (less * i)) * own;
        return (int)MathF.Round(sum);
    }

    private int OwnStat(ItemAttributeType type) => attributes.Sum(attribute => attribute.type == type && !attribute.enchantment ? attribute.intValue : 0);

    // Always all of them, so that changing one never leaves or loses another.
    private void RenewEnchantments()
    {
        attributes.RemoveAll(static attribute => attribute.enchantment);
        if (enchantmentLevel > 0 && itemType is ItemType.Shield or ItemType.Armor)
        {
            AddEnchantAttribute(ItemAttributeType.ResistDamage).intValue = EnchantmentDR(enchantmentLevel);
        }
        else if (enchantmentLevel > 0 && itemType == ItemType.Weapon)
        {
            AddEnchantAttribute(ItemAttributeType.Damage).intValue = EnchantmentDamage(enchantmentLevel);
            AddEnchantAttribute(ItemAttributeType.Threat).intValue = EnchantmentThreat(enchantmentLevel);
        }

        foreach (var gift in (itemType == ItemType.Weapon ? charmItem?.offensiveAttributes : charmItem?.defensiveAttributes) ?? [])
        {
            var attribute = AddEnchantAttribute(gift.type);
            attribute.condition = charmItem?.CharmConditionAttribute;
            attribute.intValue = gift.intValue * enchantmentLevel;
            attribute.floatValue = gift.floatValue * enchantmentLevel;
        }

        if (newCharmItem is { enchantAttribute: var fixedGift })
        {
            var attribute = AddEnchantAttribute(fixedGift.type);
            attribute.boolValue = fixedGift.boolValue;
            attribute.intValue = fixedGift.intValue;
            attribute.floatValue = fixedGift.floatValue;
        }
    }
}
