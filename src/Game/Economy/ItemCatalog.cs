using System.Diagnostics.CodeAnalysis;
using System.Text.Json;

namespace FiveChairs.Game;

/// <summary>Changes the game's items and whatever is sold for diamonds to what the backend's catalogue says of them.</summary>
public sealed class ItemCatalog() : VersionedDataService(VersionKey)
{
    internal const string VersionKey = "ItemsVersion";
    internal const string ItemsKey = "Items";

    private readonly Dictionary<string, CatalogItem> _items = [];
    private BackendManager? _manager;

    /// <summary>Every bundle that has a price, as the catalogue has changed it. Money is diamonds here.</summary>
    public static List<StoreOffer> GetRealMoneyBundles() => MenuLibrary.Instance.Offers.FindAll(static offer => offer is { Store: StoreIds.Bundles, Price: > 0 });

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
            Keep(() => FileFunctions.Current.SaveItemsToDisk(new() { Version = known, Items = answer.Items.ConvertAll(static item => new SaveData.JsonItem(item.ItemId, JsonSerializer.Serialize(item))) }));
        return answer;
    }

    private void Take(IReadOnlyList<CatalogItem> items)
    {
        _items.Clear();
        foreach (var item in items)
            _items[item.ItemId] = item;
        // The stalls at once: their stores tell the prices next.
        foreach (var entry in Things)
            Update(entry, () => OffersOf(entry).ForEach(update => update(entry)));
        _manager?.OnceLibraryIsRead("Update Item Data", () => UpdateItems(GameLibrary.Instance));
    }

    private IEnumerable<CatalogItem> Things => FindItems(static entry => !SpecialItemClasses.Contains(entry.ItemClass));

    /// <summary>What is sold for diamonds under this name.</summary>
    private static List<Action<CatalogItem>> OffersOf(CatalogItem entry) =>
    [
        .. MenuLibrary.Instance.Offers.Where(offer => offer.Price > 0 && offer.Name == entry.ItemId).Select(static offer => (Action<CatalogItem>)offer.UpdateData),
        .. MenuLibrary.Instance.Goodies.Where(piece => piece.Purchasable && piece.StoreID == entry.ItemId).Select(static piece => (Action<CatalogItem>)piece.UpdateData),
    ];

    private void UpdateItems(GameLibrary library)
    {
        foreach (var entry in Things)
        {
            if (library.ItemsById.GetValueOrDefault(entry.ItemId) is { } item)
            {
                Update(entry, () =>
                {
                    item.UpdateData(entry);
                    item.RestoreReferences(library);
                });
            }
            else if (OffersOf(entry).Count == 0)
            {
                Logger.LogError($"Unknown library item id\"{entry.ItemId}\"");
            }
        }
    }

    private void Update(CatalogItem entry, Action update)
    {
        try
        {
            update();
        }
        catch (Exception error) when (error is FormatException or JsonException or InvalidOperationException)
        {
            Logger.LogError($"Error updating {entry.ItemId}: {error.Message}");
        }
    }
}

/// <summary>Entries of the catalogue that are no items.</summary>
public static class SpecialItemClasses
{
    private static readonly string[] All = ["MagazineUnlock", "Furniture", "GoldPack", "Bundle", "CharacterRace"];

    public static bool Contains(string itemClass) => All.Contains(itemClass);
}
