namespace FiveChairs.Game;

// Here: what becomes of a call that fails, comes late or never.
public sealed partial class BackendManager
{
    /// <summary>Whoever hasn't answered by then is taken for unreachable.</summary>
    public const float LongestAnswerSeconds = 10;

    private const int MostRetries = 5;
    private const float FirstRetrySeconds = 0.25f;
    private const float LongestRetrySeconds = 2;

    private readonly List<TaskCompletionSource> _waitingForPlayer = [];

    /// <summary>
    /// Asks the backend for something. There is always one answer, and it is never an exception. While the backend can't be
    /// reached, the player is asked to try again, once for all calls that wait.
    /// </summary>
    public static Task<T> Call<T>(Func<IBackend, Task<T>> operation)
        where T : FunctionResponse, new() => Current is { Backend: { } backend } manager
        ? manager.Ask(() => operation(backend))
        : Task.FromResult(FunctionResponse.Error<T>(BackendError.FeatureUnavailable));

    private async Task<T> Ask<T>(Func<Task<T>> operation)
        where T : FunctionResponse, new()
    {
        var (retries, pause) = (0, FirstRetrySeconds);
        while (true)
        {
            try
            {
                var answer = operation();
                if (!answer.IsCompleted && await Task.WhenAny(answer, Delay(LongestAnswerSeconds)) != answer)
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
                await Delay(pause);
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

    private Task Delay(float seconds)
    {
        var over = new TaskCompletionSource();
        Run(Count());
        return over.Task;

        IEnumerator<Wait> Count()
        {
            yield return Wait.RealSeconds(seconds);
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
        yield return Wait.Until(static () => IScreens.Current is { CurrentPanelState: not (PanelStates.NullState or PanelStates.Popup) });
        if (IDialogs.Current is { } dialogs)
            yield return Wait.For(dialogs.Tell(new(Texts.Current.Get("Error_Popup_Title"), Texts.Current.Get("Backend_Unreachable")) { Button = Texts.Current.Get("Backend_TryAgain") }).Result);
        var waiting = _waitingForPlayer.ToList();
        _waitingForPlayer.Clear();
        waiting.ForEach(static call => call.SetResult());
    }
}
