namespace FiveChairs.Game;

public sealed partial class SaveManager
{
    private LedgerState? _ledger;
    private PendingWrite<LedgerState>? _ledgerWrite;

    /// <summary>The backend's own record, which is saved together with the others; made anew when it isn't there or can't be read.</summary>
    public LedgerState Ledger => _ledger ??= ReadLedger();

    private LedgerState ReadLedger()
    {
        _ledgerWrite = new(() => _ledger, FileWritten, () => AddNews(SaveFailed));
        Scene.Current.FrameEnded += () =>
        {
            _ledgerWrite.CheckForChanges();
            _ledgerWrite.EndOfFrame(Files);
        };
        foreach (var name in (string[])[LedgerState.LedgerFileName, FileFunctions.CopyOf(LedgerState.LedgerFileName)])
        {
            try
            {
                if (Files.IsIntact<LedgerState>(name) && Files.ReadFromFile<LedgerState>(name) is { } found)
                    return found;
                if (disk.Exists(name))
                    Files.SetAside(name);
            }
            catch (Exception error) when (FileFunctions.IsExpected(error))
            {
                Log.Error($"{name} can't be read: {error.Message}");
            }
        }

        return LedgerState.From(SharedSave);
    }
}
