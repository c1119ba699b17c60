namespace FiveChairs.Game;

public partial class Place
{
    // How much a quest counts beside a secret.
    private const int CampaignQuestWeight = 3;
    private const int SideQuestWeight = 2;

    /// <summary>All that begin, lead or end here.</summary>
    public IEnumerable<Quest> Quests => GameLibrary.Instance.GetAllQuests()
        .Where(quest => quest.originPlaceName == Name || quest.wherePlaceName == Name || quest.deliveryPlaceName == Name);

    /// <summary>The share of quests and secrets that the party has done.</summary>
    public float QuestCompletedPercentage
    {
        get
        {
            var (done, total) = (0, 0);
            foreach (var quest in Quests.Where(CountsToCompleted))
            {
                var weight = quest.isCampaignQuest ? CampaignQuestWeight : SideQuestWeight;
                total += weight;
                done += GameManager.Instance.IsQuestCompleted(quest.Name) ? weight : 0;
            }

            total += secrets.Count;
            done += secrets.Count(static secret => secret.Found);
            return total == 0 ? 1 : done / (float)total;
        }
    }

    /// <summary>Those on offer here and now.</summary>
    public IEnumerable<Quest> GetQuests() => Quests.Where(quest =>
        !GameManager.Instance.IsQuestCompleted(quest.Name) && quest.originPlaceName == Name && !quest.hideInQuestMenu && CheckQuestPrequisites(quest));

    public IEnumerable<Quest> GetSideQuests() => GetQuests().Where(static quest => !quest.isCampaignQuest);

    public IEnumerable<Quest> GetMainQuests() => GetQuests().Where(static quest => quest.isCampaignQuest);

    /// <summary>Whether the party has done all that the quest asks for beforehand.</summary>
    public static bool CheckQuestPrequisites(Quest quest)
    {
        var session = GameManager.Instance;
        if (quest.magazineArticlePreRequisite.Length > 0 && !session.IsMagazineContentUnlocked(quest.magazineArticlePreRequisite))
            return false;
        if (quest.SeasonalEvent.Length > 0 && ISeasonalEvents.Current?.ActiveSeasonalEventId != quest.SeasonalEvent)
            return false;
        if (quest.preRequisites.Count + quest.sePreRequisites.Count + quest.monstermanualPreRequisites.Count == 0)
            return true;
        if (quest.OrCheck)
            return quest.preRequisites.Exists(session.IsQuestCompleted);
        return quest.preRequisites.TrueForAll(session.IsQuestCompleted)
            && quest.sePreRequisites.TrueForAll(session.IsSecretEncounterCompleted)
            && quest.monstermanualPreRequisites.TrueForAll(name => IsWellKnown(name, quest));
    }

    private static bool CountsToCompleted(Quest quest) => !quest.hideInQuestMenu && !quest.DoNotCountToCompleted
        && (quest.magazineArticlePreRequisite.Length == 0 || GameManager.Instance.IsMagazineContentUnlocked(quest.magazineArticlePreRequisite));

    // Without a bestiary nobody can learn of monsters, so it can't be asked for.
    private static bool IsWellKnown(string monster, Quest quest)
    {
        if (IBestiary.Current is not { } bestiary)
            return true;
        if (bestiary.GetProgress(monster) is { } progress)
            return progress >= 1;
        Log.Warning($"Invalid monster name in {quest.Name} monster manual prerequisites: {monster}");
        return true;
    }
}
