namespace FiveChairs.Game;

public sealed partial class SaveManager
{
    /// <summary>Closes the campaign at its ending: whoever continues it stands where the last quest ended.</summary>
    public void PrepareCurrentSaveForNGPlus()
    {
        var session = GameManager.Instance;
        if (CampaignSave is not { } campaign || session.CurrentQuest is not { } quest)
            return; // the ending is shown again when it is continued there
        campaign.Place = quest.DeliveryPlaceName;
        if (quest.Name == session.CurrentCampaign?.EndQuest)
            session.AddQuestCompleted(quest.Name);
        session.CurrentQuest = null;
        campaign.CurrentQuest = null;
        StatsCenter.GameCompleted();
    }
}
