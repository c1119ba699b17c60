namespace FiveChairs.Game;

/// <summary>What the game master can offer at a place.</summary>
public sealed class PlaceElements
{
    [Authored("inn")]
    public bool haveInn { get; set; }

    [Authored("crafting")]
    public bool haveCrafting { get; set; }

    [Authored("shop")]
    public bool haveEnchanter { get; set; }

    /// <summary>The travelling merchant comes here.</summary>
    [Authored("merchant")]
    public bool haveMobileShop { get; set; } = true;

    [Authored("battle")]
    public bool canBattle { get; set; } = true;

    [Authored("rest")]
    public bool canRest { get; set; } = true;

    [Authored("travel")]
    public bool canTravel { get; set; } = true;

    [Authored("tavern")]
    public bool haveTavern { get; set; }

    /// <summary>Where there are secrets, one can always search.</summary>
    [Authored("search")]
    public bool canSearch { get; set; }

    /// <summary>Whose goods the shops here sell.</summary>
    [Authored("goods")]
    public SoldAtShop sellerType { get; set; }

    public PlaceElements Copy() => (PlaceElements)MemberwiseClone();
}
