using System.Text.Json;

namespace FiveChairs.Game;

/// <summary>Changes the game's items to what the backend's catalogue says of them.</summary>
public sealed class ItemCatalog() : VersionedDataService(VersionKey)
{
    internal const string VersionKey = "ItemsVersion";

    private IReadOnlyList<CatalogItem> _items = [];
    private BackendManager? _manager;

    public override void Bind(BackendManager manager) => _manager = manager;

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
        _items = items;
        _manager?.OnceLibraryIsRead("Update Item Data", () => UpdateItems(GameLibrary.Instance));
    }

    private void UpdateItems(GameLibrary library)
    {
        foreach (var entry in _items.Where(static entry => !SpecialItemClasses.Contains(entry.ItemClass)))
        {
            if (library.ItemsById.GetValueOrDefault(entry.ItemId) is not { } item)
            {
                Logger.LogError($"Unknown library item id\"{entry.ItemId}\"");
                continue;
            }

            try
            {
                item.UpdateData(entry);
                item.RestoreReferences(library);
            }
            catch (Exception error) when (error is FormatException or JsonException or InvalidOperationException)
            {
                Logger.LogError($"Error updating {entry.ItemId}: {error.Message}");
            }
        }
    }
}

/// <summary>Entries of the catalogue that are no items.</summary>
public static class SpecialItemClasses
{
    private static readonly string[] All = ["MagazineUnlock", "Furniture", "GoldPack", "Bundle", "CharacterRace"];

    public static bool Contains(string itemClass) => All.Contains(itemClass);
}
