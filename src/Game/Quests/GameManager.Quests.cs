/*
 * Holds the quest that the party follows and keeps the campaign's record of finished ones.
 * TakeQuest puts a copy into CurrentQuest and starts it, EachFrame lets it check its count, and
 * AddQuestCompleted and RemoveQuestCompleted change the record. Without a campaign save the record
 * answers false and can't be changed.
 */
namespace FiveChairs.Game;

public sealed partial class GameManager
{
    /// <summary>The quest that the party follows: a copy of its own.</summary>
    public Quest? CurrentQuest
    {
        get;
        set
        {
            var old = field;
            field = value;
            if (old != value)
                old?.StopAll(); // last: one of its own routines may have asked
        }
    }

    /// <summary>The party takes a quest on.</summary>
    public void TakeQuest(Quest template)
    {
        if (template.SeasonalEvent == ISeasonalEvents.Christmas)
            ISeasonalEvents.Current?.SetLevelToParty();
        // The setter stops the former quest's routines, so this has to come before Startup sets
        // the new one going.
        CurrentQuest = template.Copy();
        CurrentQuest.Startup();
    }

    public override void EachFrame() => CurrentQuest?.CheckCount();

    public bool IsInitialQuestCompleted() => CampaignSave?.InitialQuestCompleted == true;

    /// <summary>In this campaign.</summary>
    public bool IsQuestCompleted(string questName) => CampaignSave?.CompletedQuests.Contains(questName) == true;

    /// <summary>In any campaign.</summary>
    public bool HasQuestEverBeenCompleted(string questName) => SharedSave?.AllTimeCompletedQuests.Contains(questName) == true;

    public void AddQuestCompleted(string questName)
    {
        if (CampaignSave is not { } campaign)
            return;
        // A quest new to this campaign may be in the shared list from an earlier one, hence
        // AddOnce there without an error. The steps below run for a repeated name too.
        if (campaign.CompletedQuests.AddOnce(questName))
            SharedSave?.AllTimeCompletedQuests.AddOnce(questName);
        else
            Log.Error($"Quest already completed: {questName}");
        if (questName == CurrentCampaign?.InitialQuest)
            campaign.InitialQuestCompleted = true;
        if (TableState.Current?.IsQuestPartyUnlockQuest(questName) == true)
            EnableAvailableChairs(true);
    }

    public void RemoveQuestCompleted(string questName)
    {
        if (CampaignSave?.CompletedQuests.Remove(questName) == true && TableState.Current?.IsQuestPartyUnlockQuest(questName) == true)
            CampaignSave.FiveChairsQuest = questName;
    }
}
