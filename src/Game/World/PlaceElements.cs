namespace FiveChairs.Game;

/// <summary>What the game master can offer at a place.</summary>
public sealed class PlaceElements
{
    [Authored("inn")]
    public bool HaveInn { get; set; }

    [Authored("crafting")]
    public bool HaveCrafting { get; set; }

    [Authored("shop")]
    public bool HaveEnchanter { get; set; }

    /// <summary>The travelling merchant comes here.</summary>
    [Authored("merchant")]
    public bool HaveMobileShop { get; set; } = true;

    [Authored("battle")]
    public bool CanBattle { get; set; } = true;

    [Authored("rest")]
    public bool CanRest { get; set; } = true;

    [Authored("travel")]
    public bool CanTravel { get; set; } = true;

    [Authored("tavern")]
    public bool HaveTavern { get; set; }

    /// <summary>Where there are secrets, one can always search.</summary>
    [Authored("search")]
    public bool CanSearch { get; set; }

    /// <summary>Whose goods the shops here sell.</summary>
    [Authored("goods")]
    public SoldAtShop SellerType { get; set; }

    public PlaceElements Copy() => (PlaceElements)MemberwiseClone();
}
