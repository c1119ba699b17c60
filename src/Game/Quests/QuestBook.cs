namespace FiveChairs.Game;

/// <summary>What the party does for others: its quest and its encounter, and those it has done.</summary>
public sealed partial class QuestBook
{
    private const string TutorialQuest = "C1MQ00_Slay";
    private const string Answer = "_Option_";

    public static QuestBook Current => Scene.Current.Find<QuestBook>() ?? Scene.Current.Provide(new QuestBook());

    /// <summary>The quest that the party follows: a copy of its own.</summary>
    public Quest? CurrentQuest
    {
        get;
        set
        {
            var old = field;
            field = value;
            CrashReport.SetCustomKey("CurrentQuest", value?.Name);
            if (old != value)
                old?.StopAll(); // last: one of its own routines may have asked
        }
    }

    public bool IsReallyInTutorial => CurrentQuest?.Name == TutorialQuest;

    /// <summary>The tutorial talks, and the player only listens.</summary>
    public bool IsInTutorial => IsReallyInTutorial && IsInQuestCutscene;

    /// <summary>Between two quests the first evening's lesson can be had once more.</summary>
    public bool CanRepeatLesson => IsQuestCompleted(TutorialQuest) && CurrentQuest is null && !GameManager.Instance.IsInCutScene
        && TableState.Current is { IsAvailable: true, InSecretEncounter: false }
        && Journey.Current.CurrentPlace is { IsDungeon: false }
        && Party.Current.PlayersAlive() > 1;

    /// <summary>The party has done that quest; it is only here for the lesson.</summary>
    public bool IsLessonRepeated => IsReallyInTutorial && IsQuestCompleted(TutorialQuest);

    public bool IsInQuestCutscene => CurrentQuest is { AllowQuestProceed: false };

    /// <summary>The party chooses its first members.</summary>
    public bool FormingInitialParty => !IsInitialQuestCompleted() && CurrentQuest is null;

    /// <summary>The party takes a quest on.</summary>
    public void TakeQuest(Quest template)
    {
        if (template.SeasonalEvent == ISeasonalEvents.Christmas)
            ISeasonalEvents.Current?.SetLevelToParty();
        CurrentQuest = template.Copy();
        CurrentQuest.Startup();
    }

    /// <summary>Only its scene plays: it brings nothing, and takes nothing.</summary>
    public void RepeatLesson()
    {
        if (!CanRepeatLesson || GameLibrary.Instance.GetQuest(TutorialQuest) is not { } template)
            return;
        CurrentQuest = template.Copy();
        CurrentQuest.InitialChatOver = true;
        ICutScenes.Current?.Play(CurrentQuest);
    }

    /// <summary>The party gives its quest up and leaves where only that one led. The chain starts again from the beginning.</summary>
    /// <returns>False when there is none.</returns>
    public bool AbandonQuest()
    {
        if (CurrentQuest is not { } quest)
            return false;
        GameManager.Current?.IsMasterEnabled = true;
        var journey = Journey.Current;
        if (journey.CurrentPlace is { ShowOnMap: false } hidden)
            journey.ChangePlace(hidden.WayOut);
        if (quest.Kind.IsInDungeon && journey.CurrentPlace is { IsDungeon: true } dungeon)
            journey.ChangePlace(dungeon.WayOut);
        ForgetAnswers(quest.Name);
        for (var before = quest.PreviousQuest; before is not null; before = before.PreviousQuest)
            RemoveQuestCompleted(before.Name);
        StatsCenter.EndedQuest(quest, "abandoned", HasQuestEverBeenCompleted(quest.Name));
        CurrentQuest = null;
        return true;
    }

    public bool IsInitialQuestCompleted() => SaveManager.Campaign?.InitialQuestCompleted == true;

    /// <summary>In this campaign.</summary>
    public bool IsQuestCompleted(string questName) => SaveManager.Campaign?.CompletedQuests.Contains(questName) == true;

    /// <summary>Whether this campaign's party has done a quest, or given an answer: "C4MQ05_Travel_Option_1".</summary>
    public bool Remembers(string choice) => IsQuestCompleted(choice) || SaveManager.Campaign?.Answers.Contains(choice) == true;

    /// <param name="answer">From 0.</param>
    public void RememberAnswer(string questName, int answer)
    {
        ForgetAnswers(questName);
        SaveManager.Campaign?.Answers.Add($"{questName}{Answer}{answer + 1}");
    }

    /// <summary>In any campaign.</summary>
    public bool HasQuestEverBeenCompleted(string questName) => SaveManager.Shared?.AllTimeCompletedQuests.Contains(questName) == true;

    public void AddQuestCompleted(string questName)
    {
        if (SaveManager.Campaign is not { } campaign)
            return;
        if (campaign.CompletedQuests.AddOnce(questName))
            SaveManager.Shared?.AllTimeCompletedQuests.AddOnce(questName);
        else
            Log.Error($"Quest already completed: {questName}");
        if (questName == GameManager.Current?.CurrentCampaign?.InitialQuest)
            EndLesson(campaign);
        if (TableState.Current?.IsQuestPartyUnlockQuest(questName) == true)
            Party.Current.EnableAvailableChairs(true);
    }

    // Now the party plays for itself, and some have been able to learn something from the start.
    private static void EndLesson(SaveData.Campaign campaign)
    {
        campaign.InitialQuestCompleted = campaign.TutorialShown = true;
        foreach (var member in Party.Current.Players.Values)
            member.LevelUpNotice = true;
        Party.Current.TellOfChange(); // their stars
    }

    /// <summary>As if the party had done a quest, and before it whatever that one needs.</summary>
    public void MarkAsDone(Quest quest)
    {
        if (IsQuestCompleted(quest.Name))
            return;
        AddQuestCompleted(quest.Name); // first: needs may go round in a circle
        foreach (var needed in quest.PreRequisites.Select(GameLibrary.Instance.GetQuest).OfType<Quest>())
            MarkAsDone(needed);
    }

    public void RemoveQuestCompleted(string questName)
    {
        if (SaveManager.Campaign?.CompletedQuests.Remove(questName) == true && TableState.Current?.IsQuestPartyUnlockQuest(questName) == true)
            SaveManager.Campaign.FiveChairsQuest = questName;
    }

    private static void ForgetAnswers(string questName) =>
        SaveManager.Campaign?.Answers.RemoveAll(answer => answer.StartsWith(questName + Answer, StringComparison.Ordinal));
}
