namespace FiveChairs.Game;

public sealed partial class SaveManager
{
    private LedgerState? _ledger;

    /// <summary>What the local backend remembers. It is saved with the others, and made anew when it is gone or damaged.</summary>
    public LedgerState Ledger => _ledger ??= ReadLedger();

    private LedgerState ReadLedger()
    {
        foreach (var name in (string[])[LedgerState.LedgerFileName, FileFunctions.CopyOf(LedgerState.LedgerFileName)])
        {
            if (!Files.Exists(name))
                continue;
            if (Files.IsIntact<LedgerState>(name))
            {
                var ledger = Files.ReadFromFile<LedgerState>(name)!; // it was there just now
                ledger.FileName = LedgerState.LedgerFileName; // not what stands in it: that could be any file
                return ledger;
            }

            Log.Warning($"{name} is damaged");
            Files.SetAside(name);
        }

        return LedgerState.From(SharedSave);
    }
}
