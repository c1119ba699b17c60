namespace FiveChairs.Game;

public sealed partial class SaveManager
{
    private LedgerState? _ledger;

    /// <summary>What the local backend remembers. It is saved with the others, and made anew when it is gone or damaged.</summary>
    public LedgerState Ledger => _ledger ??= ReadLedger();

    private static LedgerState? ReadLedger(FileFunctions files, string name)
    {
        if (!files.Exists(name))
            return null;
        // A later version may have written more than this one knows. Damage doesn't hit both files in the same way.
        if ((files.IsIntact<LedgerState>(name) || files.IsTwice<LedgerState>(name)) && files.ReadFromFile<LedgerState>(name) is { CompatibilityVersion: <= SaveData.SaveFile.CompatibilityVersionConst } ledger)
        {
            ledger.FileName = LedgerState.LedgerFileName; // not what stands in it: that could be any file
            return KeepInBounds(ledger);
        }

        Log.Warning($"{name} is damaged, or its key is missing");
        return null;
    }

    private LedgerState ReadLedger()
    {
        var (name, copy) = (LedgerState.LedgerFileName, FileFunctions.CopyOf(LedgerState.LedgerFileName));
        if (ReadLedger(Files, name) is { } ledger)
        {
            Files.KeepReplaced(name);
            return ledger;
        }

        if (ReadLedger(Files, copy) is { } second)
        {
            Files.Restore(name);
            return second;
        }

        if (Files.Exists(name) || Files.Exists(copy))
            Files.SetAside(name);
        return LedgerState.From(SharedSave);
    }
}
