namespace FiveChairs.Game;

// Here: what only bundles have.
public sealed partial class StoreOffer
{
    /// <summary>As many kinds of things can be seen at once.</summary>
    private const int MostSlots = 7;
    private const string SecondEdition = "_02";

    /// <summary>Words of <see cref="BundleDataKeys"/>.</summary>
    [Authored]
    public List<string> Tags { get; set; } = [];

    /// <summary>Of the weapons, shields and armour in it.</summary>
    [Authored]
    public int EnchantmentLevel { get; set; }

    /// <summary>So many percent off its usual price.</summary>
    [Authored]
    public int Sale { get; set; }

    /// <summary>A sale that lasts only so long; after a few days it comes back.</summary>
    [Authored]
    public int Hours { get; set; }

    /// <summary>The levels of parties that it is for.</summary>
    [Authored]
    public int FromLevel { get; set; }

    [Authored]
    public int UpToLevel { get; set; } = int.MaxValue;

    /// <summary>For whoever has a friend of this class, or can have one.</summary>
    [Authored, Refers("classes")]
    public string ForClass { get; set; } = "";

    /// <summary>For whoever has been so many floors below the first.</summary>
    [Authored]
    public int AfterFloor { get; set; }

    /// <summary>For whoever has made so many things.</summary>
    [Authored]
    public int AfterCrafting { get; set; }

    [Authored]
    public string SeasonalEvent { get; set; } = "";

    /// <summary>Not for sale: somebody gives it away.</summary>
    public bool Hidden => Tags.Contains(BundleDataKeys.Hidden);

    public bool Featured => Tags.Contains(BundleDataKeys.Featured);

    /// <summary>Answers something that the party has done.</summary>
    public bool Conditional => Tags.Contains(BundleDataKeys.Conditional);

    /// <summary>Clothes and tools for one class.</summary>
    public bool IsCharacterKit => Tags.Contains(BundleDataKeys.CharacterKit);

    public bool AllowMultiplePurchases => Tags.Contains(BundleDataKeys.Repeatable);

    public bool IsItemBundle => Items.Count > 0;

    public bool IsFurnitureBundle => !IsItemBundle && Furniture.Count > 0;

    public bool IsGoldBundle => !IsItemBundle && !IsFurnitureBundle && Gold > 0 && Diamonds == 0;

    public bool IsDiamondBundle => !IsItemBundle && !IsFurnitureBundle && Diamonds > 0 && Gold == 0;

    public bool IsCharacterRaceBundle => Races.Count > 0;

    /// <summary>Tokens for an instrument that come with it.</summary>
    public int VipTokens => IsDiamondBundle ? 0 : 1;

    /// <summary>How many kinds of things are in it, gold and diamonds among them.</summary>
    public int SlotCount => Items.Distinct().Count() + Furniture.Count + Races.Count + (Diamonds > 0 ? 1 : 0) + (Gold > 0 ? 1 : 0);

    /// <summary>Also without a campaign.</summary>
    public bool IsAlwaysAvailable => !Hidden && !IsCharacterRaceBundle && (IsGoldBundle || IsDiamondBundle);

    /// <summary>The heading under which it stands, unless the backend says otherwise.</summary>
    public string DataKey => IsDiamondBundle ? BundleDataKeys.Diamond
        : Featured ? BundleDataKeys.Featured
        : BundleDataKeys.Premium;

    /// <summary>Without the sale.</summary>
    public int UsualPrice => Sale == 0 ? Price : (int)MathF.Ceiling(Price / ((100 - Sale) / 100f));

    /// <summary>How much more its contents are worth than it costs, in percent; a new people at the table has no price.</summary>
    public int PercentageValue
    {
        get => field == int.MinValue ? field = CalculateValue() : field;
    } = int.MinValue;

    /// <summary>A second edition has other things in it, and the same words on it.</summary>
    private string TextKey => Name.EndsWith(SecondEdition, StringComparison.Ordinal) ? Name[..^SecondEdition.Length] : Name;

    public string TitleKey => $"{TextKey}_name";

    public string DescriptionKey => $"{TextKey}_description";

    public string Title => Texts.Current.Get(TitleKey);

    public string Description => Texts.Current.Get(DescriptionKey);

    /// <summary>As the party gets them.</summary>
    public List<(Item Item, int HowMany)> BundledItems =>
        [.. Items.Select(GameLibrary.Instance.FindItem).OfType<Item>().CountBy(static item => item).Select(entry => (Enchanted(entry.Key), entry.Value))];

    public List<Goodie> BundledGoodies =>
        [.. Furniture.Distinct().Select(static name => MenuLibrary.Instance.Goodies.Find(piece => piece.Name == name)).OfType<Goodie>()];

    public List<CharacterRace> BundledCharacterRaces => MenuLibrary.Instance.PlayerRaces.FindAll(race => Races.Contains(race.Name));

    public IEnumerable<string> Problems()
    {
        if (SlotCount is < 1 or > MostSlots)
            yield return $"has {SlotCount} kinds of things, must have 1 to {MostSlots}; gold and diamonds count, too";
        if (Price < 1 && !Hidden)
            yield return $"price is {Price}, must be 1 or more";
        foreach (var tag in Tags.Where(static tag => !BundleDataKeys.IsTag(tag)))
            yield return $"there is no tag \"{tag}\"";
    }

    private Item Enchanted(Item item) =>
        EnchantmentLevel > 0 && item.ItemType is ItemType.Weapon or ItemType.Shield or ItemType.Armor ? item.GetCopyWithModifiers("", EnchantmentLevel) : item;

    private int CalculateValue()
    {
        if (IsCharacterRaceBundle || Price == 0)
            return 0;
        var items = Items.Sum(static name => GameLibrary.Instance.FindItem(name)?.BasePrice ?? 0);
        var diamonds = Diamonds + BundledGoodies.Sum(static piece => piece.Price);
        var worth = (diamonds * GoldExchange.GoldPerDiamond) + Gold + items;
        return (int)MathF.Round((((float)worth / (Price * GoldExchange.GoldPerDiamond)) - 1) * 100);
    }
}
