namespace FiveChairs.Game;

public static partial class Helper
{
    /// <summary>Begins the finished campaign of a slot again: the party keeps what it has, the world forgets.</summary>
    public static bool NewGamePlus(int index)
    {
        if (index < 0 || !SaveManager.Exists || CampaignIn(index) is not { CanBeginAgain: true } save)
            return false;
        save.NewGamePlusAvailable = false;
        save.NewGamePlus++;
        save.CompletedQuests.Clear();
        save.Answers.Clear();
        save.PlacesVisited.Clear();
        save.SecretEncountersCompleted.Clear();
        save.SecretsFound.Clear();
        save.CluesFound.Clear();
        save.CurrentDungeon = null;
        save.CurrentSecretEncounter = null;
        save.CurrentQuest = null;
        save.ParadeAfter = null;
        save.PinkTroglodytes = false;
        save.InitialQuestCompleted = false;
        save.Place = GameManager.FirstPlace;
        return SaveManager.Instance.WriteSlot(save);
    }

    /// <summary>A "+" for each time that a campaign was begun again: the one in this slot, or with -1 the one in play.</summary>
    public static string NewGamePlusString(bool additional, int index)
    {
        if (!SaveManager.Exists)
            return "";
        var save = index < 0 ? SaveManager.Instance.CampaignSave : CampaignIn(index);
        return new('+', (save?.NewGamePlus ?? 0) + (additional ? 1 : 0));
    }

    // The one in play is newer than its file, and would be written over it.
    private static SaveData.Campaign? CampaignIn(int slot) =>
        SaveManager.Instance.CampaignSave is { } played && played.SlotNumber == slot ? played : SaveManager.Instance.GetCampaignSave(slot);
}
