/*
 * Moves a journey quest on, through Arrive or LookAround, either to Completed, with the handing
 * over still to come, or straight to delivered.
 */
namespace FiveChairs.Game;

/// <summary>The party goes somewhere, and reports.</summary>
public sealed class TravelKind : QuestKind
{
    public override string SignOf(Quest quest) => quest.FollowUpOptions.Count > 0 ? "quest_branched" : base.SignOf(quest);

    public override int LevelOf(Quest quest) => quest.Where?.Level ?? 0;

    public override bool Arrive(Quest quest, string place)
    {
        // Without a follow-up the quest is never handed over on arrival; at its destination it
        // only becomes Completed.
        var isDelivered = place == quest.DeliveryPlaceName && quest.FollowUpName.Length > 0;
        if (quest.IsAtDestination)
        {
            if (isDelivered)
                quest.QuestAlert = true; // the party still has to report
            else
                quest.QuestState = QuestState.Completed;
            return true;
        }

        if (isDelivered)
            quest.QuestCompleteAndDelivered();
        // False tells the caller that arriving here changed nothing.
        return isDelivered;
    }

    public override void LookAround(Quest quest)
    {
        if (quest.HasOption || !quest.IsAtDeliveryPlace)
            quest.QuestState = QuestState.Completed;
        else
            quest.QuestCompleteAndDelivered();
        quest.ShowChatAndUpdateQuestState();
    }
}
