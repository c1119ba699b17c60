namespace FiveChairs.Game;

/// <summary>Anything the party can own. An improved one is a copy of its template with the same name.</summary>
public partial class Item : INamed
{
    public string Name { get; set; } = "";

    /// <summary>By which the catalogue knows it: its name.</summary>
    public string itemId { get => field.Length > 0 ? field : Name; set; } = "";

    [Authored]
    public SoldAtShop soldAt { get; set; }

    [Authored]
    public bool hideOnStore { get; set; }

    [Authored("soldByMerchant")]
    public bool soldInViruStore { get; set; }

    [Authored]
    public bool _canOnlyBeCrafted { get; set; }

    [Authored]
    public bool cannotBeSold { get; set; }

    [Authored]
    public bool _unique { get; set; }

    [Authored]
    public bool _instrument { get; set; }

    [Authored]
    public bool _rare { get; set; }

    [Authored]
    public bool _legendary { get; set; }

    [Authored]
    public bool availableInGachaChest { get; set; } = true;

    [Authored]
    public bool availableInDiamondChest { get; set; }

    [Authored]
    public bool ignoreLevelLimitStore { get; set; }

    [Authored]
    public bool cantBeDropped { get; set; }

    [Authored("level")]
    public int itemLevel { get; set; }

    [Authored]
    public int newGameLevelUnlock { get; set; }

    [Authored]
    public int price { get; set; } = 1;

    [Authored]
    public int enchantmentLevel { get; set; }

    [Authored]
    public bool _strongEnchantments { get; set; }

    [Authored, Refers("sprites")]
    public string image { get; set; } = "";

    [Authored("type")]
    public ItemType itemType { get; set; }

    [Authored("slots")]
    public int _slotRequirement { get; set; } = 1;

    [Authored]
    public bool forceCombatOnly { get; set; }

    [Authored]
    public bool forceOutOfCombatOnly { get; set; }

    [Authored("target")]
    public ItemTargetType targetType { get; set; }

    [Authored]
    public int duration { get; set; }

    [Authored]
    public bool canstack { get; set; }

    [Authored]
    public float playVFXInAdvance { get; set; } = -1;

    [Authored]
    public float waitVFXAfterUse { get; set; } = -1;

    public CharmStone? charmItem { get; set; }

    public NewCharm? newCharmItem { get; set; }

    [Authored("effect"), Refers("effects")]
    public string effectName { get; set; } = "";

    [Authored]
    public List<ItemConditionHelper> passiveConditions { get; set; } = [];

    public List<Condition> criticalConditions { get; set; } = [];

    [Authored("criticalConditions")]
    public List<Condition.ConditionType> criticalConditionsSerialized { get; set; } = [];

    [Authored]
    public int criticalLevel { get; set; }

    public List<ItemAttribute> attributes { get; set; } = [];

    /// <summary>The same, as content writes it.</summary>
    [Authored]
    public ItemStats gives { get => new(attributes); set => attributes = value.Attributes; }

    [Authored]
    public List<Condition.ConditionType> removeConditions { get; set; } = [];

    [Authored("useSound"), Refers("sounds")]
    public string useItemSoundFX { get; set; } = "";

    [Authored]
    public string seasonalEvent { get; set; } = "";
}
