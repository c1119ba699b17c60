/*
 * Hands a catalogue entry the piece, a copy of it and setters for its two prices.
 */
using System.Text.Json;

namespace FiveChairs.Game;

// Here: what the backend's catalogue may change.
public sealed partial class Goodie
{
    private static readonly Dictionary<string, Action<Goodie, JsonElement>> CustomFields = new()
    {
        ["price"] = static (piece, json) => piece.BasePrice = CatalogItem.Amount(json, 1),
        ["perLevelPrice"] = static (piece, json) => piece.PerLevelPrice = CatalogItem.Amount(json, 0),
    };

    /// <summary>
    /// The copy is made before anything is applied, but it is shallow: both share one Stats object.
    /// </summary>
    public IReadOnlyList<string> UpdateData(CatalogItem entry) => entry.ApplyTo(this, (Goodie)MemberwiseClone(), CustomFields);
}
