namespace FiveChairs.Game;

// Saves that were set aside because nobody could open them: they came from another computer without their key, or belong to another
// user. As soon as they can be read, they are back.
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
        var (name, shared) = Files.FindUnlocked<SaveData.General>(SharedFileName).FirstOrDefault();
        var (ledgerName, ledger) = Files.FindUnlocked<LedgerState>(LedgerState.LedgerFileName).FirstOrDefault();
        if (name is null && ledgerName is null)
            return;
        var isLedgerAlone = name is null;
        var here = Files.IsLocked(SharedFileName) ? null : Files.ReadFromFile<SaveData.General>(SharedFileName);
        // Whoever has played on for longer than ever before keeps what that brought, and so does a save that went on from its copy.
        if (here?.LifeTimePlayed >= shared?.LifeTimePlayed)
            (name, shared) = (null, null);
        shared ??= here;
        if (shared is null || here is { CompatibilityVersion: > SaveData.SaveFile.CompatibilityVersionConst } || (name is null && ledgerName is null))
            return;
        var newer = ReadLedger(Files, LedgerState.LedgerFileName);
        if (ledger is null || newer?.PlayerId == ledger.PlayerId)
        {
            ledger = newer ?? LedgerState.From(shared); // the same one has gone on from its copy
        }
        else if (newer is not null)
        {
            ledger.Add(newer);
            if (isLedgerAlone)
                ledger.Diamonds = newer.Diamonds; // it has gone on with those that the shared save knew
        }

        ledger.Diamonds = Math.Max(ledger.Diamonds, shared.HardCurrency); // one of the two may have been here all the time
        (shared.FileName, ledger.FileName) = (SharedFileName, LedgerState.LedgerFileName);
        Files.PutInPlace(shared, ledger);
        foreach (var old in new[] { name, ledgerName }.OfType<string>())
            Files.DeleteFile(old);
    }
}
