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
            // In its own slot, if that is free. While none is, it waits.
            while (Enumerable.Range(0, CampaignSlotCount).OrderBy(other => other != slot).FirstOrDefault(other => !IsOnDisk(other), -1) is >= 0 and var free
                && Files.FindUnlocked<SaveData.Campaign>(FileOf(slot)) is var (name, _))
                Files.PutBack(name, FileOf(free));
        }
    }

    private void BringBackShared()
    {
        if (Files.FindUnlocked<SaveData.General>(SharedFileName) is not var (name, shared))
            return;
        // Whoever has played on for longer than ever before keeps what that brought.
        var here = Files.IsLocked(SharedFileName) ? null : Files.ReadFromFile<SaveData.General>(SharedFileName);
        if (here is { CompatibilityVersion: > SaveData.SaveFile.CompatibilityVersionConst } || here?.LifeTimePlayed > shared.LifeTimePlayed)
            return;
        shared.FileName = SharedFileName;
        // Its diamonds are counted in the ledger.
        var unlocked = Files.FindUnlocked<LedgerState>(LedgerState.LedgerFileName);
        var ledger = unlocked?.Save ?? LedgerState.From(shared);
        ledger.FileName = LedgerState.LedgerFileName;
        Files.PutInPlace(shared, ledger);
        Files.DeleteFile(name);
        if (unlocked is not null)
            Files.DeleteFile(unlocked.Value.Name);
    }
}
