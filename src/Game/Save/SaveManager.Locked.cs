namespace FiveChairs.Game;

// Saves that were set aside because nobody could open them: they came from another computer without their key, belong to another
// user, or a program held them. As soon as they can be read, they are back.
public sealed partial class SaveManager
{
    private const string KeyMissing = "Error_KeyMissing";

    private void BringBackUnlocked()
    {
        BringBackShared();
        for (var slot = 0; slot < CampaignSlotCount; slot++)
        {
            foreach (var (name, campaign) in Files.FindUnlocked<SaveData.Campaign>(FileOf(slot)))
            {
                var slots = Enumerable.Range(0, CampaignSlotCount).OrderBy(other => other != slot).ToList(); // best in its own
                if (slots.Exists(other => HasGoneOn(campaign, other)))
                    Files.Retire(name, FileOf(slot));
                else if (slots.Where(other => !IsOnDisk(other)).Select(FileOf).FirstOrDefault() is { } free)
                    Files.PutBack(name, free); // while none is free, it waits
            }
        }
    }

    // From its copy, or because somebody has put it here once more, with its key.
    private bool HasGoneOn(SaveData.Campaign old, int slot) =>
        Files.IsIntact<SaveData.Campaign>(FileOf(slot)) && Files.ReadFromFile<SaveData.Campaign>(FileOf(slot)) is { } here
        && here.PlaythroughId == old.PlaythroughId && here.LastSaved >= old.LastSaved && !old.CompletedQuests.Except(here.CompletedQuests).Any();

    private void BringBackShared()
    {
        var saves = Files.FindUnlocked<SaveData.General>(SharedFileName);
        var ledgers = Files.FindUnlocked<LedgerState>(LedgerState.LedgerFileName);
        if (saves.Count + ledgers.Count == 0)
            return;
        var shared = ReadShared(SharedFileName) ?? ReadShared(FileFunctions.CopyOf(SharedFileName));
        var ledger = ReadLedger(Files, LedgerState.LedgerFileName) ?? ReadLedger(Files, FileFunctions.CopyOf(LedgerState.LedgerFileName));
        if (shared is { CompatibilityVersion: > SaveData.SaveFile.CompatibilityVersionConst })
            return;

        // What stood in for a save joins it. Else the one here has gone on from its copy, or is another player's: whoever has played for longer stays.
        var isAnothers = false;
        foreach (var (_, save) in saves)
        {
            if (shared?.StandInId is { } id && id != save.StandInId)
            {
                save.Add(shared);
                ledger?.Inherit(save.HardCurrency);
            }
            else if (shared?.LifeTimePlayed >= save.LifeTimePlayed)
            {
                continue;
            }
            else
            {
                isAnothers = true;
                ledger?.Diamonds = Math.Max(ledger.Diamonds, save.HardCurrency); // his own ledger may not have come along
            }

            shared = save;
        }

        foreach (var (_, save) in ledgers)
        {
            if (ledger is not null && (ledger.PlayerId == save.PlayerId || !(ledger.IsStandIn || isAnothers)))
                continue;
            if (ledger is { IsStandIn: true })
                save.Add(ledger);
            ledger = save;
        }

        shared?.FileName = SharedFileName;
        ledger?.FileName = LedgerState.LedgerFileName;
        Files.PutInPlace([.. new SaveData.SaveFile?[] { shared, ledger }.OfType<SaveData.SaveFile>()]);
        saves.ForEach(found => Files.Retire(found.Name, SharedFileName));
        ledgers.ForEach(found => Files.Retire(found.Name, LedgerState.LedgerFileName));
    }

    // None when it is gone, or lacks its key.
    private SaveData.General? ReadShared(string name) =>
        !Files.IsLocked(name) && Files.ReadFromFile<SaveData.General>(name) is { } shared && !Files.IsAltered(shared, name) ? shared : null;
}
