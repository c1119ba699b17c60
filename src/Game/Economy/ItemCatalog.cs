using System.Text.Json;

namespace FiveChairs.Game;

/// <summary>Changes the game's items to what the backend's catalogue says of them.</summary>
public sealed class ItemCatalog() : VersionedDataService(VersionKey)
{
    internal const string VersionKey = "ItemsVersion";

    private const double UntilNextFrame = 0.001;

    private IReadOnlyList<CatalogItem> _items = [];
    private Scheduler? _scheduler;

    public override void Bind(BackendManager manager) => _scheduler = manager.Scheduler;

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
        UpdateWhenReady();
    }

    // The items may still be on their way from the disk, and nobody waits for them here.
    private void UpdateWhenReady()
    {
        if (Scene.Current.IsMade<GameLibrary>())
            UpdateItems(GameLibrary.Instance);
        else
            _scheduler?.ScheduleOnce("Update Item Data", UntilNextFrame, UpdateWhenReady);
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
