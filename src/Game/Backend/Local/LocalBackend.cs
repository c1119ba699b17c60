namespace FiveChairs.Game;

/// <summary>
/// The backend inside the program: plain sums over one record. It answers at once, so what was paid and what was bought are
/// saved in the same moment.
/// </summary>
public sealed partial class LocalBackend(LedgerState state, DiamondLedger ledger) : IBackend
{
    private static DateTime Now => Clock.Current.UtcNow;

    private static EconomyConfig Config => IRemoteConfiguration.Current.Economy;

    public Task<InventoryResponse> GetInventory() => Answer(new InventoryResponse { Diamonds = ledger.Counted });

    private static Task<T> Answer<T>(T response) => Task.FromResult(response);

    private static Task<T> Refuse<T>(BackendError code, string? details = null)
        where T : FunctionResponse, new() => Answer(FunctionResponse.Error<T>(code, details));
}
