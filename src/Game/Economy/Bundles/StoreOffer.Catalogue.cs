using System.Text.Json;

namespace FiveChairs.Game;

// Here: what the backend's catalogue may change. Its data is foreign: only what stands here can be set.
public sealed partial class StoreOffer
{
    private static readonly Dictionary<string, Action<StoreOffer, JsonElement>> CustomFields = new()
    {
        ["price"] = static (offer, json) => offer.Price = CatalogItem.Amount(json, 1),
        ["gold"] = static (offer, json) => offer.Gold = CatalogItem.Amount(json, 0),
        ["diamonds"] = static (offer, json) => offer.Diamonds = CatalogItem.Amount(json, 0),
        ["sale"] = static (offer, json) => offer.Sale = Math.Min(CatalogItem.Amount(json, 0), 99),
        ["tags"] = static (offer, json) => offer.Tags = [.. json.EnumerateArray().Select(static tag => tag.GetString() ?? "")],
    };

    public IReadOnlyList<string> UpdateData(CatalogItem entry) => entry.ApplyTo(this, (StoreOffer)MemberwiseClone(), CustomFields);
}
