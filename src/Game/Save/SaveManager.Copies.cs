namespace FiveChairs.Game;

// Copies of the saves, and what comes back from them.
public sealed partial class SaveManager
{
    /// <summary>Other saves have taken the place of those here.</summary>
    public event Action? SavesReplaced;

    /// <summary>Where copies lie beside the saves.</summary>
    internal SaveDisk Copies => field ??= disk.Below("copies");

    internal Task<WrittenSaves> ReadAllLater() => Files.ReadAllLater();

    /// <summary>Puts a campaign in the place of a damaged one, which is kept under another name.</summary>
    internal bool PutBack(SaveData.Campaign campaign, int slot)
    {
        if (InspectSlot(slot).FileState != FileState.Corrupted)
            return false;
        Files.SetAside(FileOf(slot));
        campaign.FileName = FileOf(slot);
        if (!WriteSlot(AssignToSlot(campaign, slot)))
            return false;
        SharedSave.SaveGameNames[slot] = FileOf(slot);
        SavesReplaced?.Invoke();
        return true;
    }
}
