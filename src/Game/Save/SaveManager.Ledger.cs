namespace FiveChairs.Game;

public sealed partial class SaveManager
{
    private LedgerState? _ledger;

    /// <summary>What the local backend remembers. It is saved with the others, and made anew when it is gone or damaged.</summary>
    public LedgerState Ledger => _ledger ??= ReadLedger();

    // None when it is gone, damaged, or lacks its key.
    private static LedgerState? ReadLedger(FileFunctions files, string name)
    {
        try
        {
            if (files.ReadFromFile<LedgerState>(name) is not { CompatibilityVersion: <= SaveData.SaveFile.CompatibilityVersionConst } ledger
                || files.IsAltered(ledger, name))
                return null;
            ledger.FileName = LedgerState.LedgerFileName; // not what stands in it: that could be any file
            return KeepInBounds(ledger);
        }
        catch (Exception error) when (FileFunctions.IsExpected(error))
        {
            return null; // whoever read it has told
        }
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

        var isHeld = Files.IsHeld(name) || Files.IsHeld(copy);
        var anew = LedgerState.From(SharedSave);
        if (Files.Exists(name) || Files.Exists(copy))
        {
            Files.SetAside(name);
            anew.IsStandIn = true;
        }

        // Tokens and friends are known to the last copy alone, unless the real one comes back with them.
        if (isHeld || CopyShelf.FindLedger(Copies, SaveCopy.MarksOf(SharedSave)) is not { } last)
            return anew;
        last.Add(anew);
        last.Diamonds = anew.Diamonds; // some may have been spent since
        return KeepInBounds(last);
    }
}
