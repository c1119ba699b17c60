namespace FiveChairs.Game;

/// <summary>A piece of furniture for the game room; shown in its slot it gives the party a bonus.</summary>
public sealed class Goodie : INamed
{
    public string Name { get; set; } = "";

    /// <summary>By which the furniture store knows it: its name.</summary>
    public string sparkID { get => field.Length > 0 ? field : Name; set; } = "";

    [Authored]
    public GoodieSlot slot { get; set; }

    [Authored("sprite"), Refers("sprites")]
    public string spriteName { get; set; } = "";

    /// <summary>The same picture, unless it has a smaller one.</summary>
    [Authored("icon"), Refers("sprites")]
    public string iconName { get => field.Length > 0 ? field : spriteName; set; } = "";

    /// <summary>The bonus; of type Nothing it marks the empty look of the slot.</summary>
    public ItemAttribute stats { get; set; } = new() { type = ItemAttributeType.Nothing };

    [Authored]
    public ItemStats bonus { get => new([stats]); set => stats = value.Attributes.FirstOrDefault() ?? stats; }

    [Authored]
    public int price { get; set; }

    [Authored]
    public CAMPAIGN availability { get; set; }

    [Authored]
    public bool availableInGachaChest { get; set; } = true;

    /// <summary>Added to the bonus for each level above the first.</summary>
    [Authored]
    public float perLevelValue { get; set; }

    [Authored]
    public int perLevelPrice { get; set; } = 100;

    [Authored]
    public int maxLevel { get; set; } = 1;

    [Authored]
    public bool purchasable { get; set; } = true;

    /// <summary>The empty look of its slot: always there, never for sale.</summary>
    public bool IsPlaceholder => stats.type == ItemAttributeType.Nothing;

    /// <summary>In diamonds.</summary>
    public int Price => StorePrice(1) ?? price;

    public int NextLevelPrice => StorePrice(GetLevel + 1) ?? price + (GetLevel * perLevelPrice);

    /// <summary>0 until it is unlocked.</summary>
    public int GetLevel =>
        SaveManager.Shared?.Goodies.GoodieLevels.GetValueOrDefault(Name) ?? 0;

    /// <summary>What it gives at its level.</summary>
    public float Bonus => ItemAttribute.GetValueType(stats.type) is ItemAttribute.ValueType.typeInt or ItemAttribute.ValueType.typeFloat
        ? stats.ValueAsFloat + (perLevelValue * Math.Max(0, GetLevel - 1))
        : 0;

    public string TranslatedName => Texts.Current.Get($"{Name}_Name", "Furniture");

    public string TranslatedDescription => Texts.Current.Get(IsPlaceholder ? "GenericDefaultDescription" : $"{Name}_Description", "Furniture");

    private int? StorePrice(int level) => IFurnitureStore.Current is { } store && store.TryGetPrice(sparkID, level, out var asked) ? asked : null;
}
