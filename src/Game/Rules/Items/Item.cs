namespace FiveChairs.Game;

/// <summary>Anything the party can own. An improved one is a copy of its template with the same name.</summary>
public partial class Item : INamed
{
    public string Name { get; set; } = "";

    /// <summary>By which the catalogue knows it: its name.</summary>
    public string ItemId { get => field.Length > 0 ? field : Name; set; } = "";

    [Authored]
    public SoldAtShop SoldAt { get; set; }

    [Authored("hideOnStore")]
    public bool AlwaysHideOnStore { get; set; }

    [Authored]
    public bool SoldByMerchant { get; set; }

    [Authored]
    public bool CanOnlyBeCrafted { get; set; }

    [Authored]
    public bool CannotBeSold { get; set; }

    [Authored("unique")]
    public bool IsUnique { get; set; }

    [Authored("instrument")]
    public bool IsInstrument { get; set; }

    /// <summary>"Epic" for the player: his "Rare" ones are <see cref="IsGreen"/>.</summary>
    [Authored("rare")]
    public bool IsRare { get; set; }

    [Authored("legendary")]
    public bool IsLegendary { get; set; }

    /// <summary>Of the chests that cost gold. What is worth less than 400 stays out: nobody pays 800 for a pancake.</summary>
    [Authored]
    public bool AvailableInGachaChest { get; set; } = true;

    [Authored]
    public bool AvailableInDiamondChest { get; set; }

    [Authored]
    public bool IgnoreLevelLimitStore { get; set; }

    [Authored]
    public bool CantBeDropped { get; set; }

    [Authored("level")]
    public int ItemLevel { get; set; }

    [Authored]
    public int NewGameLevelUnlock { get; set; }

    [Authored("price")]
    public int BasePrice { get; set; } = 1;

    [Authored("enchantmentLevel")]
    public int RawEnchantmentLevel { get; set; }

    [Authored]
    public bool StrongEnchantments { get; set; }

    [Authored, Refers("art")]
    public string Image { get; set; } = "";

    [Authored("type")]
    public ItemType ItemType { get; set; }

    [Authored("slots")]
    public int SlotRequirement { get; set; } = 1;

    [Authored]
    public bool ForceCombatOnly { get; set; }

    [Authored]
    public bool ForceOutOfCombatOnly { get; set; }

    [Authored("target")]
    public ItemTargetType TargetType { get; set; }

    [Authored]
    public int Duration { get; set; }

    [Authored("canstack")]
    public bool CanStack { get; set; }

    /// <summary>Seconds that its effect plays before it works, if that is above 0.</summary>
    [Authored]
    public float PlayVFXInAdvance { get; set; } = -1;

    [Authored("waitVFXAfterUse")]
    public float BaseWaitVFXAfterUse { get; set; } = -1;

    public CharmStone? RawCharmItem { get; set; }

    public NewCharm? RawNewCharmItem { get; set; }

    [Authored("effect"), Refers("effects")]
    public string EffectName { get; set; } = "";

    /// <summary>What it can inflict when it is used, or when its wearer is hit.</summary>
    [Authored]
    public List<ItemConditionHelper> PassiveConditions { get; set; } = [];

    /// <summary>What a critical hit with it inflicts.</summary>
    public List<Condition> CriticalConditions { get; set; } = [];

    [Authored("criticalConditions")]
    public List<Condition.ConditionType> CriticalConditionsSerialized { get; set; } = [];

    [Authored]
    public int CriticalLevel { get; set; }

    public List<ItemAttribute> OwnAttributes { get; set; } = [];

    /// <summary>The same, as content writes it.</summary>
    [Authored]
    public ItemStats Gives { get => new(OwnAttributes); set => OwnAttributes = value.Attributes; }

    [Authored]
    public List<Condition.ConditionType> RemoveConditions { get; set; } = [];

    /// <summary>All ailments that there are, instead of a list of them.</summary>
    [Authored]
    public bool RemoveAllConditions { get; set; }

    [Authored("useSound"), Refers("audio")]
    public string UseItemSoundFX { get; set; } = "";

    [Authored]
    public string SeasonalEvent { get; set; } = "";
}
