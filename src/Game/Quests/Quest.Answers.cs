namespace FiveChairs.Game;

// Quests that let the party decide how they go on.
public sealed partial class Quest
{
    /// <summary>Where each answer leads.</summary>
    [Authored("answers"), Refers("quests")]
    public List<string> FollowUpOptions { get; set; } = [];

    /// <summary>The party has decided: this quest is done, and the one that follows from the answer begins.</summary>
    /// <returns>False when nothing follows; the quest then stays as it is.</returns>
    public bool CompleteWithAnswer(int answer)
    {
        var isKnown = answer >= 0 && answer < FollowUpOptions.Count;
        if (isKnown)
            FollowUpName = FollowUpOptions[answer];
        else
            Log.Error($"Invalid option in {ChatBalloonOption.ObjectName}: quest {Name} has {FollowUpOptions.Count} answers, not one numbered {answer}");
        if (GameLibrary.Instance.GetQuest(FollowUpName)?.Copy() is not { } next)
        {
            Log.Error($"Nothing follows quest {Name}; it goes on as it was");
            return false;
        }

        var session = GameManager.Instance;
        session.AddQuestCompleted(Name);
        session.CurrentQuest = next;
        next.QuestState = QuestState.Started;
        next.CurrentHowMany = 0; // saves it, too
        next.UpdateCollectibleCount();
        StatsCenter.StartedQuest(next);
        return true;
    }
}
