/*
 * Sets the quest to completed before its talk is shown; that talk is also its end if neither an
 * option nor a follow-up quest remains.
 */
namespace FiveChairs.Game;

/// <summary>The party decides how the story goes on.</summary>
public sealed class OptionKind : QuestKind
{
    public override string SignOf(Quest quest) => "quest_branched";

    public override bool Arrive(Quest quest, string place)
    {
        quest.QuestState = QuestState.Completed;
        quest.ShowChatAndUpdateQuestState();
        return false;
    }

    public override bool EndsWithTalk(Quest quest) => !quest.HasOption && quest.FollowUpName.Length == 0;
}
