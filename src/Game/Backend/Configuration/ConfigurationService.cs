namespace FiveChairs.Game;

/// <summary>Puts the numbers that the backend tells in the place of the game's own ones.</summary>
/// <param name="defaults">What holds where the backend says nothing.</param>
public sealed class ConfigurationService(GameConfiguration defaults) : VersionedDataService(VersionKey)
{
    internal const string VersionKey = "ConfigVersion";

    private const double UpdateSeconds = 21600;

    private static readonly string[] OtherKeys = [VersionKey, ItemCatalog.VersionKey, ItemCatalog.ItemsKey];

    private readonly List<string> _mistakes = [];
    private readonly GameConfiguration _defaults = defaults;
    private GameConfiguration _ofAll = defaults; // without what only some players get
    private IReadOnlyList<string> _groups = [];

    /// <summary>What is wrong with the player's own numbers, for him to read; empty when nothing is.</summary>
    public string Mistakes => Error ?? string.Join('\n', _mistakes);

    /// <summary>Gives the player the numbers of these groups, and takes back those of others.</summary>
    public void Join(IReadOnlyList<string> groups)
    {
        if (_groups.SequenceEqual(groups))
            return;
        _groups = groups;
        Provide();
    }

    public override void Bind(BackendManager manager) => manager.Scheduler.ScheduleRepeating("Update Config", UpdateSeconds, () => _ = FetchOrUpdate());

    protected override bool TryTakeCache(int version)
    {
        if (IsGameUpdated() || Cached(FileFunctions.Current.ReadConfigFromFile) is not { } cache || cache.Version != version)
            return false;
        Apply(cache.ConfigDictionary
            .Where(static value => value.Value is not null)
            .ToDictionary(static value => value.Key, static value => value.Value!)); // just looked at
        return true;
    }

    protected override async Task<FunctionResponse> Download(int? version, CancelToken cancel)
    {
        var answer = await BackendManager.Call(static backend => backend.GetTitleData([]));
        if (answer.IsError || cancel.IsCanceled)
            return answer;
        var values = answer.Data.Where(static value => !OtherKeys.Contains(value.Key)).ToDictionary();
        Apply(values);
        if (version is { } known)
        {
            var records = values.ToDictionary(static value => value.Key, static value => (string?)value.Value);
            Keep(() => FileFunctions.Current.SaveConfigToDisk(new() { Version = known, ConfigDictionary = records }));
        }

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

    private void Apply(IReadOnlyDictionary<string, string> values)
    {
        _mistakes.Clear();
        _ofAll = With(_defaults, values);
        Provide();
    }

    private void Provide() => Scene.Current.Provide(_ofAll.Experiments.Groups.Where(group => _groups.Contains(group.Name))
        .Aggregate(_ofAll, (numbers, group) => With(numbers, group.Records)));

    private GameConfiguration With(GameConfiguration numbers, IReadOnlyDictionary<string, string> values) => numbers.With(
        values,
        wrong =>
        {
            _mistakes.Add(wrong);
            Logger.LogWarning($"{wrong}. The game's own numbers hold there.");
        },
        unknown =>
        {
            _mistakes.Add($"There is no {unknown}");
            Logger.Log($"There is no {unknown}");
        },
        ItemCatalog.ItemsKey);
}
