namespace FiveChairs.Game;

public sealed partial class SaveManager
{
    /// <summary>Makes a slot's record the campaign in play.</summary>
    public void Load(SaveData.Campaign campaign) => CampaignSave = campaign;

    /// <summary>Writes the changed record of a slot that isn't in play.</summary>
    public void WriteSlot(SaveData.Campaign campaign) => Files.SaveToDisk(campaign);
}
