using System.Diagnostics.CodeAnalysis;
using System.Text.Json;

namespace FiveChairs.Game;

/// <summary>Changes the game's items and whatever is sold for diamonds to what the backend's catalogue says of them.</summary>
public sealed class ItemCatalog() : VersionedDataService(VersionKey)
{
    internal const string VersionKey = "ItemsVersion";
    internal const string ItemsKey = "Items";

    private readonly Dictionary<string, CatalogItem> _items = [];
    private readonly List<string> _mistakes = [];
    private BackendManager? _manager;

    /// <summary>All that it names was looked for. The game's own things may be read later than the catalogue.</summary>
    public bool IsChecked { get; private set; }

    /// <summary>What is wrong with it, for the player to read; empty when nothing is.</summary>
    public string Mistakes => Error ?? string.Join('\n', _mistakes);

    /// <summary>Every bundle that has a price, as the catalogue has changed it. Money is diamonds here.</summary>
    public static List<StoreOffer> GetRealMoneyBundles() =>
        MenuLibrary.Instance.Offers.FindAll(static offer => offer is { Store: StoreIds.Bundles, Price: > 0 });

    public override void Bind(BackendManager manager) => _manager = manager;

    /// <summary>What the catalogue says of a thing; often nothing.</summary>
    /// <exception cref="InvalidOperationException">Nobody knows yet.</exception>
    public bool TryGetValue(string itemId, [NotNullWhen(true)] out CatalogItem? item) =>
        HasData ? _items.TryGetValue(itemId, out item) : throw new InvalidOperationException("Data not fetched");

    /// <summary>The first that is of this kind.</summary>
    public CatalogItem? FindItem(Predicate<CatalogItem> which) => FindItems(which).FirstOrDefault();

    public IEnumerable<CatalogItem> FindItems(Predicate<CatalogItem> which) => _items.Values.Where(item => which(item));

    protected override bool TryTakeCache(int version)
    {
        if (Cached(FileFunctions.Current.ReadItemsFromFile) is not { } cache || cache.Version != version)
            return false;
        try
        {
            Take([.. cache.Items.Select(static item => JsonSerializer.Deserialize<CatalogItem>(item.Data)).OfType<CatalogItem>()]);
            return true;
        }
        catch (JsonException error)
        {
            Logger.LogWarning($"Failed to apply local values! Fetching new data. Error: {error.Message}");
            return false;
        }
    }

    protected override async Task<FunctionResponse> Download(int? version, CancelToken cancel)
    {
        var answer = await BackendManager.Call(static backend => backend.GetCatalogItems());
        if (answer.IsError || cancel.IsCanceled)
            return answer;
        Take(answer.Items);
        if (version is { } known)
        {
            Keep(() => FileFunctions.Current.SaveItemsToDisk(new()
            {
                Version = known,
                Items = answer.Items.ConvertAll(static item => new SaveData.JsonItem(item.ItemId, JsonSerializer.Serialize(item))),
            }));
        }

        return answer;
    }

    private void Take(IReadOnlyList<CatalogItem> items)
    {
        _items.Clear();
        _mistakes.Clear();
        IsChecked = false;
        foreach (var item in items)
            _items[item.ItemId] = item;
        // The stalls at once: their stores tell the prices next.
        foreach (var entry in Things)
            Update(entry, () => [.. OffersOf(entry).SelectMany(update => update(entry)).Distinct()]);
        _manager?.OnceLibraryIsRead("Update Item Data", () => UpdateItems(GameLibrary.Instance));
    }

    private IEnumerable<CatalogItem> Things => FindItems(static entry => !SpecialItemClasses.Contains(entry.ItemClass));

    /// <summary>What is sold for diamonds under this name.</summary>
    private static List<Func<CatalogItem, IReadOnlyList<string>>> OffersOf(CatalogItem entry) =>
    [
        .. MenuLibrary.Instance.Offers.Where(offer => offer.Price > 0 && offer.Name == entry.ItemId)
            .Select(static offer => (Func<CatalogItem, IReadOnlyList<string>>)offer.UpdateData),
        .. MenuLibrary.Instance.Goodies.Where(piece => piece.Purchasable && piece.StoreID == entry.ItemId)
            .Select(static piece => (Func<CatalogItem, IReadOnlyList<string>>)piece.UpdateData),
    ];

    private void UpdateItems(GameLibrary library)
    {
        foreach (var entry in Things)
        {
            if (library.ItemsById.GetValueOrDefault(entry.ItemId) is { } item)
            {
                Update(entry, () =>
                {
                    var unknown = item.UpdateData(entry);
                    item.RestoreReferences(library);
                    return unknown;
                });
            }
            else if (OffersOf(entry).Count == 0)
            {
                Logger.LogError($"Unknown library item id\"{entry.ItemId}\"");
                _mistakes.Add($"There is no item, offer or furniture \"{entry.ItemId}\"");
            }
        }

        IsChecked = true;
    }

    /// <param name="update">Answers the names of fields that there aren't.</param>
    private void Update(CatalogItem entry, Func<IReadOnlyList<string>> update)
    {
        try
        {
            _mistakes.AddRange(update().Select(field => $"There is no {ItemsKey}.{entry.ItemId}.{field}"));
        }
        catch (Exception error) when (error is FormatException or JsonException or InvalidOperationException)
        {
            Logger.LogError($"Error updating {entry.ItemId}: {error.Message}");
            _mistakes.Add($"{ItemsKey}.{entry.ItemId}: {error.Message}");
        }
    }
}

/// <summary>Entries of the catalogue that are no items.</summary>
public static class SpecialItemClasses
{
    private static readonly string[] All = ["MagazineUnlock", "Furniture", "GoldPack", "Bundle", "CharacterRace"];

    public static bool Contains(string itemClass) => All.Contains(itemClass);
}
