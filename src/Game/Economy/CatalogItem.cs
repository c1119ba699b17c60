using System.Text.Json;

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

    /// <summary>Sets what the custom data names and may be set. A mistake throws and changes nothing.</summary>
    /// <param name="trial">A copy of the thing.</param>
    /// <returns>What it names and can't be set.</returns>
    internal IReadOnlyList<string> ApplyTo<T>(T thing, T trial, Dictionary<string, Action<T, JsonElement>> fields)
    {
        using var data = JsonDocument.Parse(CustomData);
        List<(Action<T, JsonElement> Set, JsonElement Value)> changes =
            [.. from field in data.RootElement.EnumerateObject() where fields.ContainsKey(field.Name) select (fields[field.Name], field.Value)];
        foreach (var one in (T[])[trial, thing])
            changes.ForEach(change => change.Set(one, change.Value));
        return FieldsBeside(fields.Keys);
    }

    /// <summary>What the custom data names beside these fields: nobody knows it.</summary>
    internal IReadOnlyList<string> FieldsBeside(ICollection<string> known)
    {
        if (CustomData.Length == 0)
            return [];
        using var data = JsonDocument.Parse(CustomData);
        return [.. data.RootElement.EnumerateObject().Select(static field => field.Name).Where(name => !known.Contains(name))];
    }

    internal static int Amount(JsonElement json, int least)
    {
        var amount = json.GetInt32();
        return amount >= least ? amount : throw new FormatException($"{amount} is less than {least}");
    }
}
