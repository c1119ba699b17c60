namespace FiveChairs.Game;

/// <summary>Enchantments and charms improve a copy, never the template.</summary>
public partial class Item
{
    /// <summary>Gives weapons damage and threat, and armour and shields resistance.</summary>
    public int EnchantmentLevel
    {
        get => RawEnchantmentLevel;
        set
        {
            if (value == RawEnchantmentLevel)
                return;
            RawEnchantmentLevel = value;
            RenewEnchantments();
        }
    }

    /// <summary>A charm stone; what it gives grows with the enchantment. An item carries one charm: a new one replaces the old.</summary>
    public CharmStone? CharmItem
    {
        get => RawCharmItem;
        set
        {
            if (value != RawCharmItem)
                Carry(value, null);
        }
    }

    public NewCharm? NewCharmItem
    {
        get => RawNewCharmItem;
        set
        {
            if (value != RawNewCharmItem)
                Carry(null, value);
        }
    }

    /// <summary>The name of a charm that the game doesn't know at the moment: it gives nothing, but isn't lost.</summary>
    public string UnknownCharm { get; private set; } = "";

    public ItemAttribute AddEnchantAttribute(ItemAttributeType type)
    {
        var attribute = new ItemAttribute { Type = type, Enchantment = true };
        OwnAttributes.Add(attribute);
        return attribute;
    }

    public int EnchantmentDR(int level) => EnchantmentBonus(OwnStat(ItemAttributeType.ResistDamage), level, 0.45f, 0.03f);

    public int EnchantmentDamage(int level) => EnchantmentBonus(OwnStat(ItemAttributeType.Damage), level, 0.65f, 0.05f);

    public int EnchantmentThreat(int level)
    {
        if (level == 0 || SlotRequirement is not (1 or 2))
            return OwnStat(ItemAttributeType.Threat);
        return level * (IsTwoHanded ? 3 : 1) + (StrongEnchantments ? level : 0);
    }

    /// <summary>The item itself, or an improved copy. An empty charm name keeps the charm it has.</summary>
    public Item GetCopyWithModifiers(string charmStoneName, int enchantmentLevel)
    {
        if (charmStoneName.Length == 0 && enchantmentLevel == RawEnchantmentLevel)
            return this;
        var copy = Copy();
        copy.EnchantmentLevel = enchantmentLevel;
        var charm = charmStoneName.Length > 0 ? GameLibrary.Instance.FindItem(charmStoneName) : null;
        if (charm is CharmStone stone)
            copy.CharmItem = stone;
        else if (charm is NewCharm newCharm)
            copy.NewCharmItem = newCharm;
        else if (charmStoneName.Length > 0)
            copy.Carry(null, null, charmStoneName);
        return copy;
    }

    public Item Copy()
    {
        var copy = (Item)MemberwiseClone();
        copy.OwnAttributes = OwnAttributes.ConvertAll(static attribute => attribute.Clone());
        return copy;
    }

    // Each step adds a share of the item's own stat, and each share is a little smaller.
    private static int EnchantmentBonus(int own, int level, float share, float less)
    {
        var sum = 0f;
        for (var i = 0; i < level; i++)
            sum += (share - (less * i)) * own;
        return (int)MathF.Round(sum);
    }

    private int OwnStat(ItemAttributeType type) => OwnAttributes.Sum(attribute => attribute.Type == type && !attribute.Enchantment ? attribute.IntValue : 0);

    private void Carry(CharmStone? stone, NewCharm? charm, string unknown = "")
    {
        (RawCharmItem, RawNewCharmItem, UnknownCharm) = (stone, charm, unknown);
        RenewEnchantments();
    }

    // Always all of them, so that changing one never leaves or loses another.
    private void RenewEnchantments()
    {
        OwnAttributes.RemoveAll(static attribute => attribute.Enchantment);
        if (RawEnchantmentLevel > 0 && ItemType is ItemType.Shield or ItemType.Armor)
        {
            AddEnchantAttribute(ItemAttributeType.ResistDamage).IntValue = EnchantmentDR(RawEnchantmentLevel);
        }
        else if (RawEnchantmentLevel > 0 && ItemType == ItemType.Weapon)
        {
            AddEnchantAttribute(ItemAttributeType.Damage).IntValue = EnchantmentDamage(RawEnchantmentLevel);
            AddEnchantAttribute(ItemAttributeType.Threat).IntValue = EnchantmentThreat(RawEnchantmentLevel);
        }

        foreach (var gift in (GetItemClass() == EquipmentClass.Offensive ? RawCharmItem?.OffensiveAttributes : RawCharmItem?.DefensiveAttributes) ?? [])
        {
            var attribute = AddEnchantAttribute(gift.Type);
            attribute.Condition = RawCharmItem?.CharmConditionAttribute;
            attribute.IntValue = gift.IntValue * RawEnchantmentLevel;
            attribute.FloatValue = gift.FloatValue * RawEnchantmentLevel;
        }

        if (RawNewCharmItem is { EnchantAttribute: var fixedGift })
        {
            var attribute = AddEnchantAttribute(fixedGift.Type);
            attribute.BoolValue = fixedGift.BoolValue;
            attribute.IntValue = fixedGift.IntValue;
            attribute.FloatValue = fixedGift.FloatValue;
        }
    }
}
