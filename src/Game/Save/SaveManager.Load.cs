namespace FiveChairs.Game;

public sealed partial class SaveManager
{
    private const string LastQuest = "EndGameQ10_Dialogue";

    // He leaves the table in its first talk, and comes back in what follows.
    private const string QuestWithoutMaster = "C6MQ01_Battle_FollowUp";

    /// <summary>Makes a slot's record the campaign in play: its party sits down again, with all it owns.</summary>
    public void Load(SaveData.Campaign campaign)
    {
        CampaignLoading = true;
        try
        {
            // Both first: running buffs make the party healthier, and each New Game+ lets skills grow further.
            TimedGlobalBuffs.ReadBuffsFromSave(campaign.TimedBuffs);
            CampaignSave = campaign;
            if (GameManager.Current is { } session)
                Restore(campaign, session);
        }
        finally
        {
            CampaignLoading = false;
        }

        if (GameManager.Current is not null)
            MagazineInfo.GiveTreasures();
        if (campaign.CompletedQuests.Contains(LastQuest))
            campaign.NewGamePlusAvailable = true;
    }

    /// <summary>Writes the changed record of a slot that isn't in play. When that fails, the player is told, and the slot is as it was.</summary>
    public bool WriteSlot(SaveData.Campaign campaign) => TryOrTell(() => Files.SaveToDisk(campaign));

    private void Restore(SaveData.Campaign campaign, GameManager session)
    {
        var campaigns = GameLibrary.Instance.Campaigns;
        session.CurrentCampaign = campaigns.Find(known => known.CampaignName == campaign.CampaignName) ?? campaigns.FirstOrDefault();
        RestoreItems(campaign);
        RestoreParty(campaign);
        RestoreStory(campaign);
        Repair(campaign);
        session.IsMasterEnabled = campaign.IsMasterEnabled || !MayBeWithoutMaster(QuestBook.Current.CurrentQuest);
        GiveRewards(campaign.SlotNumber);
    }

    // A talk that was broken off begins anew, with him.
    private static bool MayBeWithoutMaster(Quest? quest) =>
        quest is not { Name: QuestWithoutMaster, InitialChatOver: false } && quest?.Chain.Any(static told => told.Name == QuestWithoutMaster) == true;
}
