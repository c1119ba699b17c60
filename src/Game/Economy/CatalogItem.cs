namespace FiveChairs.Game;

/// <summary>An item as the backend's catalogue lists it.</summary>
public sealed record CatalogItem(string ItemId, string ItemImageUrl, string ItemClass)
{
    /// <summary>By currency; gold is "GP".</summary>
    public Dictionary<string, uint> VirtualCurrencyPrices { get; init; } = [];

    public bool IsStackable { get; init; }

    /// <summary>None leaves the item's flags alone.</summary>
    public List<string>? Tags { get; init; }

    /// <summary>It has only custom data; the rest of the item stays.</summary>
    public bool IsPartial { get; init; }

    /// <summary>A JSON object with further values of the item.</summary>
    public string CustomData { get; init; } = "";
}
