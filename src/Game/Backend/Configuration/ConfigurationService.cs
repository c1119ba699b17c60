namespace FiveChairs.Game;

/// <summary>Puts the numbers that the backend tells in the place of the game's own ones.</summary>
/// <param name="defaults">What holds where the backend says nothing.</param>
public sealed class ConfigurationService(GameConfiguration defaults) : VersionedDataService(VersionKey)
{
    internal const string VersionKey = "ConfigVersion";

    private const double UpdateSeconds = 21600;

    public override void Bind(BackendManager manager) => manager.Scheduler.ScheduleRepeating("Update Config", UpdateSeconds, () => _ = FetchOrUpdate());

    protected override bool TryTakeCache(int version)
    {
        if (IsGameUpdated() || Cached(FileFunctions.Current.ReadConfigFromFile) is not { } cache || cache.Version != version)
            return false;
        Apply(cache.ConfigDictionary.Where(static value => value.Value is not null).ToDictionary(static value => value.Key, static value => value.Value!)); // just looked at
        return true;
    }

    protected override async Task<FunctionResponse> Download(int? version, CancelToken cancel)
    {
        var answer = await BackendManager.Call(static backend => backend.GetTitleData(GameConfiguration.Keys));
        if (answer.IsError || cancel.IsCanceled)
            return answer;
        Apply(answer.Data);
        if (version is { } known)
            Keep(() => FileFunctions.Current.SaveConfigToDisk(new() { Version = known, ConfigDictionary = answer.Data.ToDictionary(static value => value.Key, static value => (string?)value.Value) }));
        return answer;
    }

    // A newer game may ask for records that the last one didn't keep.
    private static bool IsGameUpdated()
    {
        if (SaveManager.Shared is not { } shared || shared.GameVersion == VersionInfo.Number)
            return false;
        shared.GameVersion = VersionInfo.Number;
        return true;
    }

    private void Apply(IReadOnlyDictionary<string, string> values) =>
        Scene.Current.Provide(defaults.With(values, wrong => Logger.LogWarning($"{wrong}. The game's own numbers hold there."), unknown => Logger.Log($"There is no {unknown}")));
}
