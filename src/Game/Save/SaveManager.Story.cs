namespace FiveChairs.Game;

/// <summary>The quest and the encounter in progress, between the game and its records.</summary>
public sealed partial class SaveManager
{
    /// <summary>Copies the current quest into the campaign; it is written at the end of the frame.</summary>
    public void SaveCurrentQuest()
    {
        if (CampaignSave is not { } campaign)
            return;
        campaign.CurrentQuest = GameManager.Instance.CurrentQuest is not { } quest ? null : new()
        {
            Name = quest.Name,
            State = quest.QuestState,
            InitialChatOver = quest.InitialChatOver,
            StartTime = quest.StartTime,
            NumPartyDeaths = quest.NumPartyDeaths,
            CurrentHowMany = quest.CurrentHowMany,
        };
        SaveCampaignToDisk();
    }

    /// <summary>The same for the secret encounter.</summary>
    public void SaveSecretEncounter()
    {
        if (CampaignSave is not { } campaign)
            return;
        campaign.CurrentSecretEncounter = GameManager.Instance.CurrentSecretEncounter is not { } encounter ? null : new()
        {
            Name = encounter.Name,
            State = encounter.QuestState,
            InitialChatOver = encounter.InitialChatOver,
            SubEncounterIndex = encounter.SubIndex,
            SubEncounterState = encounter.CurrentSubEncounter?.EncounterState ?? SubEncounterState.Done,
        };
        SaveCampaignToDisk();
    }

    private static void RestoreStory(SaveData.Campaign campaign, GameManager session)
    {
        session.CurrentQuest = Restored(campaign);
        session.CurrentSecretEncounter = RestoredEncounter(campaign);
        MasterManager.Instance?.InSecretEncounter = session.CurrentSecretEncounter is not null;
    }

    private static Quest? Restored(SaveData.Campaign campaign)
    {
        if (campaign.CurrentQuest is not { Name: { } name } record)
            return null;
        if (GameLibrary.Instance.GetQuest(name)?.Copy() is not { } quest)
        {
            Log.Warning($"The campaign follows the quest \"{name}\", which the game doesn't know");
            campaign.CurrentQuest = null;
            return null;
        }

        // The scene that opens a campaign can't go on from its middle; it begins again.
        if (quest.QuestType == QuestType.CutScene && !campaign.InitialQuestCompleted)
            return null;
        (quest.QuestState, quest.InitialChatOver) = (record.State, record.InitialChatOver);
        (quest.StartTime, quest.NumPartyDeaths, quest.CurrentHowMany) = (record.StartTime, record.NumPartyDeaths, record.CurrentHowMany);
        return quest;
    }

    private static SecretEncounter? RestoredEncounter(SaveData.Campaign campaign)
    {
        if (campaign.CurrentSecretEncounter is not { Name: { } name } record)
            return null;
        if (GameLibrary.Instance.GetSecretEncounter(name)?.Copy() is not { } encounter)
        {
            Log.Warning($"The campaign is in the encounter \"{name}\", which the game doesn't know");
            campaign.CurrentSecretEncounter = null;
            return null;
        }

        (encounter.QuestState, encounter.InitialChatOver, encounter.SubIndex) = (record.State, record.InitialChatOver, record.SubEncounterIndex);
        encounter.CurrentSubEncounter?.EncounterState = record.SubEncounterState;
        return encounter;
    }
}
