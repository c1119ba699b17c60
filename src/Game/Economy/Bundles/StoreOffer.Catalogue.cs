using System.Text.Json;

namespace FiveChairs.Game;

// Here: what the backend's catalogue may change. Its data is foreign: only what stands here can be set.
public sealed partial class StoreOffer
{
    private static readonly Dictionary<string, Action<StoreOffer, JsonElement>> CustomFields = new()
    {
        ["price"] = static (offer, json) => offer.Price = Amount(json, 1),
        ["gold"] = static (offer, json) => offer.Gold = Amount(json, 0),
        ["diamonds"] = static (offer, json) => offer.Diamonds = Amount(json, 0),
        ["sale"] = static (offer, json) => offer.Sale = Math.Min(Amount(json, 0), 99),
        ["tags"] = static (offer, json) => offer.Tags = [.. json.EnumerateArray().Select(static tag => tag.GetString() ?? "")],
    };

    /// <summary>An entry with a mistake throws and changes nothing.</summary>
    public void UpdateData(CatalogItem catalogItem)
    {
        using var data = JsonDocument.Parse(catalogItem.CustomData);
        List<(Action<StoreOffer, JsonElement> Set, JsonElement Value)> changes =
            [.. from field in data.RootElement.EnumerateObject() where CustomFields.ContainsKey(field.Name) select (CustomFields[field.Name], field.Value)];
        foreach (var offer in (StoreOffer[])[(StoreOffer)MemberwiseClone(), this])
            changes.ForEach(change => change.Set(offer, change.Value));
    }

    private static int Amount(JsonElement json, int least) => json.GetInt32() is var amount && amount >= least ? amount : throw new FormatException($"{amount} is less than {least}");
}
