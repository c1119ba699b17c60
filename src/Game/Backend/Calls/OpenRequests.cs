namespace FiveChairs.Game;

/// <summary>Remembers what was asked for until the backend has decided: whoever asks again after a lost answer, asks for the same, not for more.</summary>
public sealed class OpenRequests
{
    private readonly Dictionary<string, string> _ids = [];

    /// <summary>The player waits for the answer, and sees that the game does, too.</summary>
    public bool IsAwaited { get; init; }

    /// <param name="what">The chest or the deed that the request is about.</param>
    public async Task<T> Call<T>(string what, Func<IBackend, string, Task<T>> operation)
        where T : FunctionResponse, new()
    {
        var id = _ids.GetValueOrDefault(what) ?? BackendManager.NewRequestId();
        _ids[what] = id;
        var response = await BackendManager.Call(backend => operation(backend, id), isAwaited: IsAwaited);
        if (!response.IsUndecided)
            _ids.Remove(what);
        return response;
    }
}
