/*
 * Finds the quests tied to a place, tells which are on offer and measures how much of the place is
 * done. Quests gathers by place name, GetQuests narrows that to open quests that start here and
 * pass CheckQuestPrerequisites, and the side and main lists split the result. The percentage
 * starts from Quests as well, but with its own filter, CountsToCompleted.
 */
namespace FiveChairs.Game;

public partial class Place
{
    // How much a quest counts beside a secret.
    private const int CampaignQuestWeight = 3;
    private const int SideQuestWeight = 2;

    /// <summary>All that begin, lead or end here.</summary>
    public IEnumerable<Quest> Quests => GameLibrary.Instance.GetAllQuests()
        .Where(quest => quest.OriginPlaceName == Name || quest.WherePlaceName == Name || quest.DeliveryPlaceName == Name);

    /// <summary>The share of quests and secrets that the party has done.</summary>
    public float QuestCompletedPercentage
    {
        get
        {
            var (done, total) = (0, 0);
            foreach (var quest in Quests.Where(CountsToCompleted))
            {
                var weight = quest.IsCampaignQuest ? CampaignQuestWeight : SideQuestWeight;
                total += weight;
                done += QuestBook.Current.IsQuestCompleted(quest.Name) ? weight : 0;
            }

            // A secret weighs 1. With a campaign quest done, a side quest open and one secret
            // found, done is 3 + 0 + 1 = 4 and total 3 + 2 + 1 = 6, about 0.67.
            total += Secrets.Count;
            done += Secrets.Count(static secret => secret.Found);
            // A place with nothing to do counts as complete, which also avoids dividing by zero.
            return total == 0 ? 1 : done / (float)total;
        }
    }

    /// <summary>Those on offer here and now.</summary>
    public IEnumerable<Quest> GetQuests() => Quests.Where(quest =>
        !QuestBook.Current.IsQuestCompleted(quest.Name) && quest.OriginPlaceName == Name && !quest.HideInQuestMenu && CheckQuestPrerequisites(quest));

    public IEnumerable<Quest> GetSideQuests() => GetQuests().Where(static quest => !quest.IsCampaignQuest);

    public IEnumerable<Quest> GetMainQuests() => GetQuests().Where(static quest => quest.IsCampaignQuest);

    /// <summary>Whether the party has done all that the quest asks for beforehand.</summary>
    public static bool CheckQuestPrerequisites(Quest quest)
    {
        // The article and the season are required whatever OrCheck says.
        if (quest.MagazineArticlePreRequisite.Length > 0 && !MagazineInfo.IsMagazineContentUnlocked(quest.MagazineArticlePreRequisite))
            return false;
        if (quest.SeasonalEvent.Length > 0 && ISeasonalEvents.Current?.ActiveSeasonalEventId != quest.SeasonalEvent)
            return false;
        // This must come before OrCheck, because Exists is false for an empty list and would lock
        // a quest that asks for nothing.
        if (quest.PreRequisites.Count + quest.SePreRequisites.Count + quest.MonsterManualPreRequisites.Count == 0)
            return true;
        // If only B of A and B is completed, the quest is open with OrCheck and locked without it.
        if (quest.OrCheck)
            return quest.PreRequisites.Exists(QuestBook.Current.IsQuestCompleted);
        return quest.PreRequisites.TrueForAll(QuestBook.Current.IsQuestCompleted)
            && quest.SePreRequisites.TrueForAll(QuestBook.Current.IsSecretEncounterCompleted)
            && quest.MonsterManualPreRequisites.TrueForAll(name => IsWellKnown(name, quest));
    }

    /// <summary>
    /// What fails here adds to neither side of the share. Prerequisites and season aren't asked, so
    /// a quest that is still locked by them lowers the percentage.
    /// </summary>
    private static bool CountsToCompleted(Quest quest) => !quest.HideInQuestMenu && !quest.DoNotCountToCompleted
        && (quest.MagazineArticlePreRequisite.Length == 0 || MagazineInfo.IsMagazineContentUnlocked(quest.MagazineArticlePreRequisite));

    // Without a bestiary nobody can learn of monsters, so it can't be asked for.
    private static bool IsWellKnown(string monster, Quest quest)
    {
        if (MonsterManual.Current is not { } bestiary)
            return true;
        if (bestiary.GetMonsterInfo(monster) is { } entry)
            return entry.OverAllProgress() >= 1;
        // An unknown name counts as fulfilled, so a misspelt monster leaves a warning but doesn't
        // lock the quest.
        Log.Warning($"Invalid monster name in {quest.Name} monster manual prerequisites: {monster}");
        return true;
    }
}
