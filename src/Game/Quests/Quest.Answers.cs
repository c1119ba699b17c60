namespace FiveChairs.Game;

// Quests that let the party decide how they go on.
public sealed partial class Quest
{
    /// <summary>Where each answer leads.</summary>
    [Authored("answers"), Refers("quests")]
    public List<string> FollowUpOptions { get; set; } = [];

    /// <summary>The party failed on the way that it had chosen, and may choose another one here.</summary>
    public bool CanChooseAgain => QuestState == QuestState.Failed && IsAtDestination && PreviousQuest is { FollowUpOptions.Count: > 1 };

    /// <summary>The party has decided: this quest is done, and the one that follows from the answer begins.</summary>
    /// <returns>False when nothing follows; the quest then stays as it is.</returns>
    public bool CompleteWithAnswer(int answer)
    {
        var isKnown = answer >= 0 && answer < FollowUpOptions.Count;
        if (!isKnown)
            Log.Error($"Invalid option in {ITalk.AnswersPanel}: quest {Name} has {FollowUpOptions.Count} answers, not one numbered {answer}");
        if (GameLibrary.Instance.GetQuest(isKnown ? FollowUpOptions[answer] : FollowUpName) is not { } next)
        {
            Log.Error($"Nothing follows quest {Name}; it goes on as it was");
            return false;
        }

        QuestBook.Current.AddQuestCompleted(Name);
        QuestBook.Current.TakeQuest(next);
        return true;
    }

    /// <summary>Every answer ends it in the same way, and is remembered.</summary>
    public void CompleteWithAnyAnswer(int answer)
    {
        QuestBook.Current.RememberAnswer(Name, answer);
        QuestState = QuestState.Delivered;
        ShowChatAndUpdateQuestState();
    }

    /// <summary>Asks once more what the quest before this one asked.</summary>
    public void ReChooseFollowUp()
    {
        if (PreviousQuest is not { } crossroads)
            return;
        var book = QuestBook.Current;
        book.RemoveQuestCompleted(crossroads.Name);
        book.CurrentQuest = crossroads.Copy();
        book.CurrentQuest.InitialChatOver = true;
        book.CurrentQuest.QuestState = QuestState.Completed;
        book.CurrentQuest.ShowChatAndUpdateQuestState();
    }
}
