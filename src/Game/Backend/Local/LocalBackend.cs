namespace FiveChairs.Game;

/// <summary>
/// The backend inside the program: plain sums over one record. It answers at once, so what was paid and what was bought are
/// saved in the same moment.
/// </summary>
/// <param name="data">The folder of the player's files.</param>
public sealed partial class LocalBackend(LedgerState state, DiamondLedger ledger, string data) : IBackend
{
    private const int PlayerIdLength = 12;
    private const int AnswersRemembered = 20;

    // For whoever asks again because an answer got lost.
    private readonly List<(string RequestId, FunctionResponse Answer)> _answers = [];

    private static DateTime Now => Clock.Current.UtcNow;

    private static GameConfiguration Config => GameConfiguration.Current;

    /// <summary>There is one account: that of whoever has this ledger, on any computer.</summary>
    public Task<LoginResponse> SignIn(string customId, bool createAccount)
    {
        if (!createAccount && !state.CustomIds.Contains(customId))
            return Refuse<LoginResponse>(BackendError.UnknownId, customId);
        if (state.PlayerId.Length == 0)
            (state.PlayerId, state.Created) = ($"{Guid.NewGuid():N}"[..PlayerIdLength].ToUpperInvariant(), Now);
        state.CustomIds.AddOnce(customId);
        CountSession();
        return Answer(new LoginResponse { PlayerId = state.PlayerId, Created = state.Created, Migration = state.Migration });
    }

    public Task<FunctionResponse> LinkCustomId(string customId)
    {
        state.CustomIds.AddOnce(customId);
        return Answer(new FunctionResponse());
    }

    /// <summary>The ledger began with what the shared save knew: all is here already.</summary>
    public Task<FunctionResponse> Migrate(MigrationRequest request)
    {
        state.Migration = MigrationStatus.Completed;
        return Answer(new FunctionResponse());
    }

    public Task<InventoryResponse> GetInventory() => Answer(new InventoryResponse { Diamonds = ledger.Counted });

    private Task<T> Once<T>(string requestId, Func<T> work)
        where T : FunctionResponse
    {
        if (_answers.Find(known => known.RequestId == requestId).Answer is not T answer)
        {
            answer = work();
            _answers.Add((requestId, answer));
            if (_answers.Count > AnswersRemembered)
                _answers.RemoveAt(0);
        }

        return Task.FromResult(answer);
    }

    private static Task<T> Answer<T>(T response) => Task.FromResult(response);

    private static Task<T> Refuse<T>(BackendError code, string? details = null)
        where T : FunctionResponse, new() => Answer(FunctionResponse.Error<T>(code, details));
}
