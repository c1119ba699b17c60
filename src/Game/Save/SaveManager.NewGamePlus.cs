namespace FiveChairs.Game;

public sealed partial class SaveManager
{
    /// <summary>Closes the campaign at its ending: whoever continues it stands where the last quest ended.</summary>
    /// <returns>What the last quest brought.</returns>
    public Victory? PrepareCurrentSaveForNGPlus()
    {
        var session = GameManager.Instance;
        if (CampaignSave is not { } campaign || QuestBook.Current.CurrentQuest is not { } quest)
            return null; // the ending is shown again when it is continued there
        campaign.Place = quest.DeliveryPlaceName;
        quest.QuestState = QuestState.Delivered;
        var reward = quest.Name == session.CurrentCampaign?.EndQuest ? quest.Finish() : null;
        QuestBook.Current.CurrentQuest = null;
        campaign.CurrentQuest = null;
        StatsCenter.GameCompleted();
        return reward;
    }
}
