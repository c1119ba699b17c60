/*
 * Copies the running quest and secret encounter into the campaign's records and builds them anew
 * from there. The two Save methods run whenever CopySessionToCampaign does, often each frame, so
 * they refill existing records. RestoreStory goes the other way and has to come before the next
 * such copy, which would otherwise find no quest or encounter and clear the records.
 * IsQuestUnknown links both directions: restoring sets it, saving heeds it.
 */
namespace FiveChairs.Game;

/// <summary>The quest and the encounter in progress, between the game and its records.</summary>
public sealed partial class SaveManager
{
    private static void SaveCurrentQuest(SaveData.Campaign campaign)
    {
        if (QuestBook.Current.CurrentQuest is not { } quest)
        {
            // The mark means that the record names a quest the library lacks; clearing it here
            // would lose that quest's progress with the next write.
            if (!campaign.IsQuestUnknown)
                campaign.CurrentQuest = null;
            return;
        }

        // A quest in play ends that protection, and its values overwrite whatever record was kept.
        campaign.IsQuestUnknown = false;

        var record = campaign.CurrentQuest ??= new();
        (record.Name, record.State, record.Alert, record.InitialChatOver) = (quest.Name, quest.QuestState, quest.QuestAlert, quest.InitialChatOver);
        (record.StartTime, record.NumPartyDeaths, record.CurrentHowMany) = (quest.StartTime, quest.NumPartyDeaths, quest.CurrentHowMany);
        record.HalfwayOver = quest.HalfwayOver;
        // No promise is stored as null, which RestoredQuest reads back as zero gold and zero
        // experience.
        record.Promised = quest.Promised == default ? null : record.Promised ?? new();
        record.Promised?.Gold = quest.Promised.Gold;
        record.Promised?.Experience = quest.Promised.Experience;
        // Only a fight won or a flight needs a row: with 0 wins and HasRun false it is null, and
        // restoring gives 0 and false again.
        record.Row = quest.FightsWon > 0 || quest.HasRun ? record.Row ?? new() : null;
        record.Row?.Won = quest.FightsWon;
        record.Row?.HasRun = quest.HasRun;
    }

    private static void SaveSecretEncounter(SaveData.Campaign campaign)
    {
        if (QuestBook.Current.CurrentSecretEncounter is not { } encounter)
        {
            campaign.CurrentSecretEncounter = null;
            return;
        }

        var record = campaign.CurrentSecretEncounter ??= new();
        (record.Name, record.State, record.InitialChatOver) = (encounter.Name, encounter.QuestState, encounter.InitialChatOver);
        record.SubEncounterIndex = encounter.SubIndex;
        // Without a current sub-encounter the state recorded last stays.
        record.SubEncounterState = encounter.CurrentSubEncounter?.EncounterState ?? record.SubEncounterState;
    }

    private static void RestoreStory(SaveData.Campaign campaign)
    {
        QuestBook.Current.CurrentQuest = RestoredQuest(campaign);
        QuestBook.Current.CurrentSecretEncounter = RestoredEncounter(campaign);
        TableState.Current?.InSecretEncounter = QuestBook.Current.CurrentSecretEncounter is not null;
    }

    private static Quest? RestoredQuest(SaveData.Campaign campaign)
    {
        if (campaign.CurrentQuest is not { Name: { } name } record)
            return null;
        // Progress is set on a copy, not on the library's own entry.
        if (GameLibrary.Instance.GetQuest(name)?.Copy() is not { } quest)
        {
            Log.Warning($"The campaign follows the quest \"{name}\", which the game doesn't know; it stays in the save until the party takes another");
            campaign.IsQuestUnknown = true;
            return null;
        }

        // A refusal here sets no mark, so unless one was set before, the next copy of the session
        // drops the record.
        if (!quest.Kind.CanResume(record.State, isFirst: !campaign.InitialQuestCompleted))
            return null;
        (quest.QuestState, quest.InitialChatOver, quest.HalfwayOver) = (record.State, record.InitialChatOver, record.HalfwayOver);
        (quest.StartTime, quest.NumPartyDeaths, quest.CurrentHowMany) = (record.StartTime, record.NumPartyDeaths, record.CurrentHowMany);
        // A missing row counts as 0 wins, and so does a negative number.
        quest.FightsWon = Math.Max(0, record.Row?.Won ?? 0);
        quest.HasRun = record.Row is { HasRun: true };
        quest.Promised = (record.Promised?.Gold ?? 0, record.Promised?.Experience ?? 0);
        return quest;
    }

    private static SecretEncounter? RestoredEncounter(SaveData.Campaign campaign)
    {
        if (campaign.CurrentSecretEncounter is not { Name: { } name } record)
            return null;
        if (GameLibrary.Instance.GetSecretEncounter(name)?.Copy() is not { } encounter)
        {
            Log.Warning($"The campaign is in the encounter \"{name}\", which the game doesn't know");
            // Unlike an unknown quest, an unknown encounter is given up at once.
            campaign.CurrentSecretEncounter = null;
            return null;
        }

        (encounter.QuestState, encounter.InitialChatOver, encounter.SubIndex) = (record.State, record.InitialChatOver, record.SubEncounterIndex);
        encounter.CurrentSubEncounter?.EncounterState = record.SubEncounterState;
        return encounter;
    }
}
