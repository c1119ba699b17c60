namespace FiveChairs.Game;

public enum AuthenticationStatus
{
    NotAuthenticated = 0,
    Authenticating = 1,
    AuthenticationFailed = 2,
    Authenticated = 3,
}

/// <summary>Tells the backend who plays. Nobody needs an account: the backend knows this copy of the game.</summary>
public sealed class Authentication : BackendService
{
    /// <summary>Whoever hasn't greeted by then is taken for unreachable.</summary>
    private const float LongestAnswerSeconds = 5;

    private Task _signIn = Task.CompletedTask;

    public AuthenticationStatus Status { get; private set; }

    /// <summary>Why the last attempt failed.</summary>
    public string? AuthenticationError { get; private set; }

    /// <summary>By which others can name this player.</summary>
    public string? UserId { get; private set; }

    public DateTime UserCreated { get; private set; }

    public bool IsAuthenticated => Status == AuthenticationStatus.Authenticated;

    /// <summary>The task ends with the attempt; <see cref="Status"/> tells how.</summary>
    public Task Authenticate()
    {
        if (Status == AuthenticationStatus.Authenticating)
            return _signIn;
        Status = AuthenticationStatus.Authenticating;
        var signIn = SignIn(GetCancelToken());
        return _signIn = signIn;
    }

    private async Task SignIn(CancelToken cancel)
    {
        var answer = await BackendManager.Call(static backend => backend.SignIn(), LongestAnswerSeconds);
        if (cancel.IsCanceled)
            answer = FunctionResponse.Error<LoginResponse>(BackendError.Rejected, "Canceled");
        if (answer.IsError)
        {
            AuthenticationError = answer.GetErrorReport();
            Logger.LogError($"Failed! Error: {AuthenticationError}");
            Status = AuthenticationStatus.AuthenticationFailed;
            return;
        }

        (UserId, UserCreated, AuthenticationError) = (answer.PlayerId, answer.Created, null);
        Status = AuthenticationStatus.Authenticated;
    }
}
