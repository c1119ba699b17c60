namespace FiveChairs.Game;

// Saves that came from another computer without their key, and were set aside. As soon as it is here, they are back.
public sealed partial class SaveManager
{
    private const string KeyMissing = "Error_KeyMissing";

    private void BringBackUnlocked()
    {
        BringBackShared();
        for (var slot = 0; slot < CampaignSlotCount; slot++)
        {
            foreach (var (name, _) in Files.FindUnlocked<SaveData.Campaign>(FileOf(slot)))
            {
                var slots = Enumerable.Range(0, CampaignSlotCount).OrderBy(other => other != slot).ToList(); // best in its own
                if (slots.Exists(other => Files.IsSame(name, FileOf(other))))
                    Files.DeleteFile(name); // somebody has copied it here once more, with its key
                else if (slots.Where(other => !IsOnDisk(other)).Select(FileOf).FirstOrDefault() is { } free)
                    Files.PutBack(name, free); // while none is free, it waits
            }
        }
    }

    private void BringBackShared()
    {
        if (Files.FindUnlocked<SaveData.General>(SharedFileName) is not [var (name, shared), ..])
            return;
        // Whoever has played on for longer than ever before keeps what that brought.
        var here = Files.IsLocked(SharedFileName) ? null : Files.ReadFromFile<SaveData.General>(SharedFileName);
        if (here is { CompatibilityVersion: > SaveData.SaveFile.CompatibilityVersionConst } || here?.LifeTimePlayed > shared.LifeTimePlayed)
            return;
        shared.FileName = SharedFileName;
        // Its diamonds are counted in the ledger.
        var ledgers = Files.FindUnlocked<LedgerState>(LedgerState.LedgerFileName);
        var ledger = ledgers is [var (_, saved), ..] ? saved : LedgerState.From(shared);
        ledger.FileName = LedgerState.LedgerFileName;
        Files.PutInPlace(shared, ledger);
        Files.DeleteFile(name);
        if (ledgers is [var (ledgerName, _), ..])
            Files.DeleteFile(ledgerName);
    }
}
