namespace FiveChairs.Game;

// Here: what becomes of a call that fails, comes late or never.
public sealed partial class BackendManager
{
    /// <summary>Whoever hasn't answered by then is taken for unreachable.</summary>
    public const float LongestAnswerSeconds = 10;

    private const int MostRetries = 5;
    private const double FirstClaimPause = 10;
    private const double LongestClaimPause = 600;
    private const float FirstRetrySeconds = 0.25f;
    private const float LongestRetrySeconds = 2;

    private readonly List<TaskCompletionSource> _waitingForPlayer = [];

    /// <summary>
    /// Asks the backend for something. There is always one answer, and it is never an exception. While the backend can't be
    /// reached, the player is asked to try again, once for all calls that wait.
    /// </summary>
    /// <param name="isAwaited">The player waits for it: a sign says so while the answer takes its time.</param>
    public static Task<T> Call<T>(Func<IBackend, Task<T>> operation, float longestAnswerSeconds = LongestAnswerSeconds, bool isAwaited = false)
        where T : FunctionResponse, new() => Current is { Backend: { } backend } manager
        ? manager.Ask(() => operation(backend), longestAnswerSeconds, isAwaited)
        : Task.FromResult(FunctionResponse.Error<T>(BackendError.FeatureUnavailable));

    /// <summary>The same for what must happen only once. The operation gets an id, by which the backend knows what it has done already.</summary>
    public static Task<T> Call<T>(Func<IBackend, string, Task<T>> operation)
        where T : FunctionResponse, new()
    {
        var requestId = NewRequestId();
        return Call(backend => operation(backend, requestId));
    }

    /// <summary>
    /// Asks for the diamonds of a deed. When every attempt fails, nobody knows whether they were paid: then the same is asked again
    /// later, until there is an answer; what comes then goes into the purse by itself.
    /// </summary>
    /// <param name="deed">As statistics call it.</param>
    public static async Task<DiamondsResponse> ClaimDiamonds(string deed, Func<IBackend, string, Task<DiamondsResponse>> operation)
    {
        var requestId = NewRequestId();
        var response = await Call(backend => operation(backend, requestId));
        if (response.IsUndecided)
            Current?.ClaimLater(deed, backend => operation(backend, requestId), FirstClaimPause);
        return response;
    }

    public static string NewRequestId() => Guid.NewGuid().ToString("N");

    private void ClaimLater(string deed, Func<IBackend, Task<DiamondsResponse>> operation, double pause) =>
        Scheduler.ScheduleOnce("Claim Diamonds", pause, () => _ = ClaimAgain(deed, operation, pause));

    private async Task ClaimAgain(string deed, Func<IBackend, Task<DiamondsResponse>> operation, double pause)
    {
        var response = await Call(operation);
        if (response.IsUndecided)
        {
            ClaimLater(deed, operation, Math.Min(2 * pause, LongestClaimPause));
            return;
        }

        Timers.UpdateLocalTimers(response);
        if (response.CurrencyReport is not { DiamondsChange: > 0 and var diamonds })
            return;
        Purse.Current.GainHardCurrency(diamonds);
        StatsCenter.PartyGainedDiamonds(new(diamonds, deed, ""));
    }

    private async Task<T> Ask<T>(Func<Task<T>> operation, float longestAnswerSeconds, bool isAwaited)
        where T : FunctionResponse, new()
    {
        var (retries, pause) = (0, FirstRetrySeconds);
        while (true)
        {
            try
            {
                var answer = operation();
                if (!answer.IsCompleted && !await ComesInTime(answer, longestAnswerSeconds, isAwaited))
                    throw new BackendException(BackendException.Reason.ConnectionError, "There was no answer");
                return await answer;
            }
            catch (BackendException error) when (error.IsConnectionError)
            {
                Log.Info($"The backend can't be reached: {error.Message}");
                await PlayerTriesAgain();
            }
            catch (BackendException error) when (error.IsRetrySafe && retries < MostRetries)
            {
                retries++;
                await After(Wait.Seconds(pause));
                pause = Math.Min(2 * pause, LongestRetrySeconds);
            }
            catch (BackendException error)
            {
                return FunctionResponse.Error<T>(BackendError.ApiError, error.Message);
            }
            catch (Exception error)
            {
                Log.Error("The backend broke down", error);
                return FunctionResponse.Error<T>(BackendError.FunctionExecutionError, error.Message);
            }
        }
    }

    private async Task<bool> ComesInTime(Task answer, float longestAnswerSeconds, bool isAwaited)
    {
        var first = Task.WhenAny(answer, After(Wait.RealSeconds(longestAnswerSeconds)));
        return await (isAwaited ? IScreens.ShowBusyUntil(first) : first) == answer;
    }

    private Task After(Wait wait)
    {
        var over = new TaskCompletionSource();
        Run(Pass());
        return over.Task;

        IEnumerator<Wait> Pass()
        {
            yield return wait;
            over.SetResult();
        }
    }

    private Task PlayerTriesAgain()
    {
        var again = new TaskCompletionSource();
        _waitingForPlayer.Add(again);
        if (_waitingForPlayer.Count == 1)
            Run(AskPlayer());
        return again.Task;
    }

    private IEnumerator<Wait> AskPlayer()
    {
        // Not before the main menu, and never over another dialog.
        yield return Wait.Until(static () => IScreens.Current is { CanAsk: true });
        if (IDialogs.Current is { } dialogs)
        {
            var question = dialogs.Tell(new(Texts.Current.Get("Error_Popup_Title"), Texts.Current.Get("Account_Login_Screen_Error_Connection"))
            {
                Button = Texts.Current.Get("Ad_Retry"),
            });
            yield return Wait.For(question.Result);
        }

        var waiting = _waitingForPlayer.ToList();
        _waitingForPlayer.Clear();
        waiting.ForEach(static call => call.SetResult());
    }
}
