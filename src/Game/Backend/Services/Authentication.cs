namespace FiveChairs.Game;

public enum AuthenticationStatus
{
    NotAuthenticated = 0,
    Authenticating = 1,
    AuthenticationFailed = 2,
    Authenticated = 3,
}

/// <summary>
/// Tells the backend who plays. Nobody needs an account: the backend knows this computer. Whoever is signed in to a platform is
/// known by that as well, and so on his other computers.
/// </summary>
public sealed class Authentication : BackendService
{
    /// <summary>Whoever hasn't greeted by then is taken for unreachable.</summary>
    private const float LongestAnswerSeconds = 5;

    private const string DevicePreference = "deviceId";

    private Task _signIn = Task.CompletedTask;
    private string? _socialId;

    public AuthenticationStatus Status { get; private set; }

    /// <summary>Decided once in each game.</summary>
    public SocialLoginStatus SocialStatus { get; private set; }

    /// <summary>Why the last attempt failed.</summary>
    public string? AuthenticationError { get; private set; }

    /// <summary>The last attempt was given up for another one.</summary>
    public bool AuthenticationCanceled { get; private set; }

    /// <summary>By which others can name this player.</summary>
    public string? UserId { get; private set; }

    public DateTime UserCreated { get; private set; }

    public MigrationStatus Migration { get; private set; }

    public bool IsAuthenticated => Status == AuthenticationStatus.Authenticated;

    /// <summary>Of this computer; the same in each game, and nothing that tells anybody more.</summary>
    private static string CustomId
    {
        get
        {
            var preferences = Preferences.Current;
            if (preferences.GetText(DevicePreference).Length == 0)
                preferences.Set(DevicePreference, $"{Guid.NewGuid()}");
            var system = OperatingSystem.IsWindows() ? "WINDOWS"
                : OperatingSystem.IsMacOS() ? "MACOS"
                : "LINUX";
            return $"FiveChairs-{system}-{preferences.GetText(DevicePreference)}";
        }
    }

    /// <summary>The task ends with the attempt; <see cref="Status"/> tells how.</summary>
    public Task Authenticate()
    {
        if (Status == AuthenticationStatus.Authenticating)
            return _signIn;
        (Status, AuthenticationCanceled) = (AuthenticationStatus.Authenticating, false);
        var signIn = SignIn(GetCancelToken());
        return _signIn = signIn;
    }

    private async Task SignIn(CancelToken cancel)
    {
        var answer = await AuthenticateAsync(cancel);
        if (cancel.IsCanceled)
            (answer, AuthenticationCanceled) = (FunctionResponse.Error<LoginResponse>(BackendError.Rejected, "Canceled"), true);
        if (answer.IsError)
        {
            AuthenticationError = answer.GetErrorReport();
            if (AuthenticationCanceled)
                Logger.Log("Canceled");
            else
                Logger.LogError($"Failed! Error: {AuthenticationError}");
            Status = AuthenticationStatus.AuthenticationFailed;
            return;
        }

        (UserId, UserCreated, Migration, AuthenticationError) = (answer.PlayerId, answer.Created, answer.Migration, null);
        Status = AuthenticationStatus.Authenticated;
    }

    // Whoever is new at his platform keeps the account of this computer, and finds it on the next one.
    private async Task<LoginResponse> AuthenticateAsync(CancelToken cancel)
    {
        var id = CustomId;
        if (SocialStatus == SocialLoginStatus.Unknown)
        {
            _socialId = await AskPlatform();
            SocialStatus = _socialId is null ? SocialLoginStatus.Disabled : SocialLoginStatus.Enabled;
        }

        if (_socialId is not { } socialId || cancel.IsCanceled)
            return await SignIn(id, createAccount: true);
        var known = await SignIn(socialId, createAccount: false);
        if (known.ErrorCode != BackendError.UnknownId || cancel.IsCanceled)
            return known;
        var answer = await SignIn(id, createAccount: true);
        var link = answer.IsError ? answer : await BackendManager.Call(backend => backend.LinkCustomId(socialId));
        if (link.IsError)
            Logger.LogWarning($"The account at the platform isn't connected: {link.GetErrorReport()}");
        return answer;
    }

    private async Task<string?> AskPlatform()
    {
        try
        {
            return ISocialSignIn.Current is { } platform ? await platform.AutoInitAsync() : null;
        }
        catch (Exception error)
        {
            Logger.LogNonFatalException(error, "The platform doesn't tell who plays");
            return null;
        }
    }

    private static Task<LoginResponse> SignIn(string customId, bool createAccount) =>
        BackendManager.Call(backend => backend.SignIn(customId, createAccount), LongestAnswerSeconds);
}
