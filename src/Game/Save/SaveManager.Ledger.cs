namespace FiveChairs.Game;

public sealed partial class SaveManager
{
    private LedgerState? _ledger;

    /// <summary>What the local backend remembers. It is saved with the others, and made anew when it is gone or damaged.</summary>
    public LedgerState Ledger => _ledger ??= ReadLedger(Files, SharedSave, Files.SetAside);

    /// <summary>The ledger beside a shared save.</summary>
    /// <param name="damaged">What becomes of a file that is.</param>
    private static LedgerState ReadLedger(FileFunctions files, SaveData.General shared, Action<string>? damaged = null)
    {
        foreach (var name in (string[])[LedgerState.LedgerFileName, FileFunctions.CopyOf(LedgerState.LedgerFileName)])
        {
            if (!files.Exists(name))
                continue;
            if (files.IsIntact<LedgerState>(name))
            {
                var ledger = files.ReadFromFile<LedgerState>(name)!; // it was there just now
                ledger.FileName = LedgerState.LedgerFileName; // not what stands in it: that could be any file
                return KeepInBounds(ledger);
            }

            Log.Warning($"{name} is damaged");
            damaged?.Invoke(name);
        }

        return LedgerState.From(shared);
    }
}
