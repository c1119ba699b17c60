namespace FiveChairs.Game;

/// <summary>Something large that seldom changes: as long as its version is the same, it isn't fetched again, and a start takes it from the disk.</summary>
/// <param name="versionKey">Under which the backend tells the version. 0 is what the game comes with.</param>
public abstract class VersionedDataService(string versionKey) : DataService
{
    /// <summary>For whoever tries out a backend: nothing is taken from the disk, and all is fetched each time.</summary>
    private static bool AlwaysFetchValues => Settings.Current.GetBool("alwaysFetchValues");

    /// <summary>Of what is in use.</summary>
    public int DataVersion { get; private set; }

    protected sealed override async Task<FunctionResponse> StartFetchOrUpdate(CancelToken cancel)
    {
        var version = await BackendManager.Call(backend => backend.GetTitleData([versionKey]));
        if (version.IsError || cancel.IsCanceled)
            return version;
        var remote = version.Number(versionKey);
        if (remote == DataVersion && !AlwaysFetchValues)
            return version;
        if (remote is null || AlwaysFetchValues || !TryTakeCache(remote.Value))
        {
            var answer = await Download(remote, cancel);
            if (answer.IsError || cancel.IsCanceled)
                return answer;
        }

        DataVersion = remote ?? 0;
        return version;
    }

    /// <summary>Takes what was kept on the disk, if it is of this version and can be read.</summary>
    protected abstract bool TryTakeCache(int version);

    /// <summary>Fetches all, takes it, and keeps it on the disk when its version is known.</summary>
    protected abstract Task<FunctionResponse> Download(int? version, CancelToken cancel);

    /// <summary>A damaged copy is no loss: there is another where it came from.</summary>
    protected T? Cached<T>(Func<T?> read)
        where T : class
    {
        try
        {
            return read();
        }
        catch (Exception error) when (FileFunctions.IsExpected(error))
        {
            Logger.LogWarning($"What was kept on the disk can't be read: {error.Message}");
            return null;
        }
    }

    protected void Keep(Action write)
    {
        try
        {
            write();
        }
        catch (Exception error) when (FileFunctions.IsExpected(error))
        {
            Logger.LogWarning($"It can't be kept on the disk: {error.Message}");
        }
    }
}
