namespace FiveChairs.Game;

/// <summary>Knows something that the backend tells. What can't be fetched now is asked for again later, see <see cref="BackendManager"/>.</summary>
public abstract class DataService(string? logTag = null) : BackendService(logTag)
{
    private readonly List<Action> _onDone = [];
    private Task _fetch = Task.CompletedTask;
    private string? _told;

    public FetchStatus Status { get; private set; }

    /// <summary>Why the last fetch failed.</summary>
    public string? Error { get; private set; }

    /// <summary>When the data came.</summary>
    public DateTime LastUpdateUtc { get; private set; }

    public bool HasData => Status is FetchStatus.Fetched or FetchStatus.Updating or FetchStatus.UpdateFailed;

    public bool HasError => Status is FetchStatus.FetchFailed or FetchStatus.UpdateFailed;

    public bool FetchActive => Status is FetchStatus.Fetching or FetchStatus.Updating;

    /// <summary>There is data, and it is up to date.</summary>
    public bool Complete => Status == FetchStatus.Fetched;

    /// <summary>For routines: ends in the first frame in which there is data, and it is up to date.</summary>
    public Wait WaitForCompletion => Wait.Until(() => Complete);

    /// <summary>What the log says before the error.</summary>
    protected virtual string FailureText => HasData ? "Failed to update. Error: " : "Failed to fetch. Error: ";

    /// <summary>Asks the backend, unless somebody has asked already and waits. The task ends with the answer, a failure too.</summary>
    /// <param name="onDone">Called once, with the same answer.</param>
    public Task FetchOrUpdate(Action? onDone = null)
    {
        if (onDone is not null)
            _onDone.Add(onDone);
        if (FetchActive)
            return _fetch;
        Status = HasData ? FetchStatus.Updating : FetchStatus.Fetching;
        Error = null;
        var fetch = Fetch(GetCancelToken());
        return _fetch = fetch;
    }

    public override void OnUserChanged()
    {
        Status = FetchStatus.NotFetched;
        CancelPendingCalls();
    }

    /// <summary>Asks, and takes what is answered, unless the token was cancelled meanwhile.</summary>
    protected abstract Task<FunctionResponse> StartFetchOrUpdate(CancelToken cancel);

    private async Task Fetch(CancelToken cancel)
    {
        FunctionResponse response;
        try
        {
            response = await StartFetchOrUpdate(cancel);
        }
        catch (Exception error)
        {
            Logger.LogNonFatalException(error, "What the backend told makes no sense");
            response = FunctionResponse.Error<FunctionResponse>(BackendError.MalformedData, error.Message);
        }

        if (cancel.IsCanceled)
            return;
        if (!response.IsError)
        {
            (Status, LastUpdateUtc, _told) = (FetchStatus.Fetched, Clock.Current.UtcNow, null);
            Notify();
            return;
        }

        Error = response.GetErrorReport();
        if (Error != _told) // it is tried again and again
            Logger.LogError($"{FailureText}{Error}");
        _told = Error;
        Status = HasData ? FetchStatus.UpdateFailed : FetchStatus.FetchFailed;
        Notify();
    }

    private void Notify()
    {
        var waiting = _onDone.ToList();
        _onDone.Clear();
        foreach (var done in waiting)
        {
            try
            {
                done();
            }
            catch (Exception error)
            {
                Logger.LogNonFatalException(error, "Whoever waited for the data can't go on");
            }
        }
    }
}

/// <summary>One whose data comes with a single answer.</summary>
public abstract class DataService<T>(string? logTag = null) : DataService(logTag)
    where T : FunctionResponse, new()
{
    protected abstract Task<T> Ask(IBackend backend);

    protected abstract void Take(T answer);

    protected sealed override async Task<FunctionResponse> StartFetchOrUpdate(CancelToken cancel)
    {
        var answer = await BackendManager.Call(Ask);
        if (!answer.IsError && !cancel.IsCanceled)
            Take(answer);
        return answer;
    }
}
