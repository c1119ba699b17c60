namespace FiveChairs.Game;

public sealed partial class SaveManager
{
    /// <summary>The file of a campaign slot.</summary>
    public static string FileOf(int slot) => $"slot-{slot}.sav";

    public bool HasSaves() => SharedSave.SaveGameNames.Count > 0;

    public bool HasSaveWithIndex(int index) => SharedSave.SaveGameNames.ContainsKey(index);

    /// <summary>All slots, in order.</summary>
    public List<CampaignSaveInfo> GetCampaignSaves() => [.. Enumerable.Range(0, CampaignSlotCount).Select(InspectSlot)];

    /// <summary>
    /// The slot's campaign, from its copy when the file is damaged; null when the slot is empty. Fails when neither can
    /// be read.
    /// </summary>
    public SaveData.Campaign? GetCampaignSave(int index)
    {
        if (!HasSaveWithIndex(index))
            return null;
        if (_late.TryGetValue(index, out var late))
            return late;
        var name = FileOf(index);
        Exception problem;
        try
        {
            var save = Files.ReadFromFile<SaveData.Campaign>(name);
            if (save is null && !Files.Exists(FileFunctions.CopyOf(name)))
                return null;
            if (save is not null && !Files.IsAltered(save, name))
            {
                Files.KeepReplaced(name);
                return AssignToSlot(save, index);
            }

            problem = new InvalidDataException(save is null ? $"{name} is gone" : $"{name} was altered by damage");
        }
        catch (Exception error) when (FileFunctions.IsExpected(error))
        {
            problem = error;
        }

        var isLocked = Files.IsLocked(name);
        if (isLocked)
            AddNews(KeyMissing);
        Log.Error($"Campaign slot {index + 1} corrupted: {problem.Message}");
        var copy = Files.ReadFromFile<SaveData.Campaign>(FileFunctions.CopyOf(name))
            ?? throw new InvalidDataException($"{name} can't be read, and it has no copy", problem);
        Files.Restore(name);
        if (!isLocked)
            AddNews("Error_CampaignRestored", index);
        return AssignToSlot(copy, index);
    }

    /// <summary>Starts a campaign in the slot. False when the slot holds one already, or nothing can be written.</summary>
    public bool CreateNewSave(int index)
    {
        var name = FileOf(index);
        try
        {
            if (GetCampaignSave(index) is not null)
                return false;
        }
        catch (Exception error) when (FileFunctions.IsExpected(error))
        {
            Log.Error($"Slot {index + 1} is made anew", error);
            Files.SetAside(name);
        }

        var campaign = SaveData.Campaign.Create(name, index);
        campaign.PlaythroughId = Guid.NewGuid().ToString();
        if (!TryOrTell(() => Files.SaveToDisk(campaign)))
            return false;
        CampaignSave = campaign;
        SharedSave.SaveGameNames[index] = name;
        return true;
    }

    /// <summary>
    /// Deletes the slot's campaign; one that can't be read is set aside, since it may only lack its key.
    /// </summary>
    public void DeleteSave(int index)
    {
        if (!HasSaveWithIndex(index))
            return;
        var name = FileOf(index);
        if (InspectSlot(index).FileState == FileState.Corrupted)
        {
            Files.SetAside(name);
        }
        else
        {
            // The copy first: a copy without its file is a campaign to be rescued.
            Files.DeleteFile(FileFunctions.CopyOf(name));
            Files.DeleteFile(name);
        }

        if (IsOnDisk(index))
        {
            _news.Add(("Error_DiskRefuses", 0));
            return;
        }

        _late.Remove(index);
        SharedSave.SaveGameNames.Remove(index);
    }

    /// <summary>Forgets the campaign in play, without writing it.</summary>
    public void UnloadSave()
    {
        _newGameLevelOfLast = GetNewGameLevel;
        if (CampaignSave is { } left && left == _unsaved)
            _late[left.SlotNumber] = left;
        CampaignSave = _unsaved = null;
        CampaignWrite.CheckForChanges();
    }

    private bool IsOnDisk(int slot) => Files.Exists(FileOf(slot)) || Files.Exists(FileFunctions.CopyOf(FileOf(slot)));

    private CampaignSaveInfo InspectSlot(int index)
    {
        try
        {
            return GetCampaignSave(index) switch
            {
                null => new(FileState.Missing, null),
                { CompatibilityVersion: > SaveData.SaveFile.CompatibilityVersionConst } newer => new(FileState.TooNew, newer),
                var save => new(FileState.Ok, save),
            };
        }
        catch (Exception error) when (FileFunctions.IsExpected(error))
        {
            return new(FileState.Corrupted, null) { LacksKey = Files.IsLocked(FileOf(index)) };
        }
    }

    // A file that someone moved here from another slot belongs here now; else playing it would overwrite that other slot.
    private SaveData.Campaign AssignToSlot(SaveData.Campaign save, int index)
    {
        if (save.FileName != FileOf(index) && save.FileName is not null)
        {
            Log.Warning($"{FileOf(index)} holds the campaign of {save.FileName}; it is slot {index + 1}'s from now on");
            AddNews("Error_CampaignMoved", index);
        }

        save.FileName = FileOf(index);
        save.SlotNumber = index;
        KeepInBounds(save);
        return save;
    }
}
