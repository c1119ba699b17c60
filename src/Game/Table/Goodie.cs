namespace FiveChairs.Game;

/// <summary>A piece of furniture for the game room; shown in its slot it gives the party a bonus.</summary>
public sealed partial class Goodie : INamed
{
    public string Name { get; set; } = "";

    /// <summary>By which the furniture store knows it: its name.</summary>
    public string StoreID { get => field.Length > 0 ? field : Name; set; } = "";

    [Authored]
    public GoodieSlot Slot { get; set; }

    [Authored("sprite"), Refers("art")]
    public string SpriteName { get; set; } = "";

    /// <summary>The same picture, unless it has a smaller one.</summary>
    [Authored("icon"), Refers("art")]
    public string IconName { get => field.Length > 0 ? field : SpriteName; set; } = "";

    /// <summary>The bonus; of type Nothing it marks the empty look of the slot.</summary>
    public ItemAttribute Stats { get; set; } = new() { Type = ItemAttributeType.Nothing };

    [Authored("bonus")]
    public ItemStats Gives { get => new([Stats]); set => Stats = value.Attributes.FirstOrDefault() ?? Stats; }

    [Authored("price")]
    public int BasePrice { get; set; }

    [Authored]
    public CampaignPart Availability { get; set; }

    [Authored]
    public bool AvailableInGachaChest { get; set; } = true;

    /// <summary>Added to the bonus for each level above the first.</summary>
    [Authored]
    public float PerLevelValue { get; set; }

    [Authored]
    public int PerLevelPrice { get; set; } = 100;

    [Authored]
    public int MaxLevel { get; set; } = 1;

    [Authored]
    public bool Purchasable { get; set; } = true;

    /// <summary>The empty look of its slot: always there, never for sale.</summary>
    public bool IsPlaceholder => Stats.Type == ItemAttributeType.Nothing;

    /// <summary>In diamonds.</summary>
    public int Price => StorePrice(1) ?? BasePrice;

    public int NextLevelPrice => StorePrice(GetLevel + 1) ?? PriceOfLevel(GetLevel + 1);

    /// <summary>In diamonds; the first level brings it into the room.</summary>
    public int PriceOfLevel(int level) => BasePrice + ((level - 1) * PerLevelPrice);

    /// <summary>0 until it is unlocked.</summary>
    public int GetLevel =>
        SaveManager.Shared?.Goodies.GoodieLevels.GetValueOrDefault(Name) ?? 0;

    /// <summary>What it gives at its level.</summary>
    public float Bonus => ItemAttribute.GetValueType(Stats.Type) is ItemAttribute.ValueType.Int or ItemAttribute.ValueType.Float
        ? Stats.ValueAsFloat + (PerLevelValue * Math.Max(0, GetLevel - 1))
        : 0;

    public string TranslatedName => Texts.Current.Get($"{Name}_Name", "Furniture");

    public string TranslatedDescription => Texts.Current.Get(IsPlaceholder ? "GenericDefaultDescription" : $"{Name}_Description", "Furniture");

    private int? StorePrice(int level) => IFurnitureStore.Current is { } store && store.TryGetPrice(StoreID, level, out var asked) ? asked : null;
}
