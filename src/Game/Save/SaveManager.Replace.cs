namespace FiveChairs.Game;

public sealed partial class SaveManager
{
    /// <summary>Marks a new save that waits to take its place with all others of its set.</summary>
    private const string Next = ".next";

    /// <summary>Replaces every save on this device. Either all of the new set arrives or the old one stays.</summary>
    public void ReplaceSaves(SaveFileCollection collection)
    {
        // A slot number counts once; the first wins.
        var campaigns = collection.Campaigns.Where(c => c.SlotNumber is >= 0 and < CampaignSlotCount).DistinctBy(c => c.SlotNumber).ToList();
        collection.General.FileName = SharedFileName;
        collection.General.CloudSaveHash = SaveCopy.JoinMarks(SharedSave, collection.General);
        RepairSettings(collection.General);
        KeepInBounds(collection.General);
        foreach (var campaign in campaigns)
        {
            campaign.FileName = FileOf(campaign.SlotNumber);
            KeepInBounds(campaign);
        }

        if (collection.Ledger is { } ledger)
            KeepInBounds(ledger);
        // What can't be read isn't replaced: somebody may be able to.
        for (var slot = 0; slot < CampaignSlotCount; slot++)
        {
            if (InspectSlot(slot).FileState is FileState.Corrupted or FileState.TooNew)
                Files.SetAside(FileOf(slot));
        }

        try
        {
            // The shared save last: once it is there, the set is complete.
            foreach (var save in (collection with { Campaigns = campaigns }).All)
                Files.SaveBeside(save, Next);
            UnloadSave();
            _late.Clear();
        }
        finally
        {
            FinishReplacing();
        }

        _shared = collection.General;
        if (collection.Ledger is not null)
        {
            _ledger = collection.Ledger;
            BackendManager.Current?.Connect();
        }

        _shared.HardCurrency = DiamondLedger.Current?.Counted ?? _shared.HardCurrency; // an old copy brings back no diamonds
        FindSlots();
        foreach (var campaign in campaigns)
            Files.SaveToDisk(campaign);
        ReallySaveSharedToDisk();
        ApplyLanguageFromShared();
        SavesReplaced?.Invoke();
    }

    // Also at the start, for a game that ended in the middle of it. Doing it twice does no harm.
    private void FinishReplacing()
    {
        var slots = Enumerable.Range(0, CampaignSlotCount).Select(FileOf).ToList();
        var hasLedger = disk.Exists(LedgerState.LedgerFileName + Next);
        if (disk.Exists(SharedFileName + Next))
        {
            foreach (var name in slots.Concat(hasLedger ? [LedgerState.LedgerFileName] : []).Append(SharedFileName))
            {
                Files.DeleteFile(FileFunctions.CopyOf(name));
                if (disk.Read(name + Next) is { } bytes)
                    disk.RunNow(d => d.Replace(name, bytes));
                else
                    Files.DeleteFile(name);
            }

            Files.DeleteFile(SharedFileName + Next);
        }

        foreach (var name in slots.Append(LedgerState.LedgerFileName))
            Files.DeleteFile(name + Next);
    }

    /// <summary>A full set of saves in memory.</summary>
    /// <param name="Ledger">Only with saves that move: a copy of them brings back nothing that was spent.</param>
    public sealed record SaveFileCollection(SaveData.General General, List<SaveData.Campaign> Campaigns, LedgerState? Ledger = null)
    {
        /// <summary>The shared save comes last.</summary>
        public IEnumerable<SaveData.SaveFile> All =>
            Campaigns.Append<SaveData.SaveFile?>(Ledger).Append(General).OfType<SaveData.SaveFile>();
    }
}
