namespace FiveChairs.Game;

/// <summary>How far the party has come in its story, and where that goes on.</summary>
/// <param name="Next">The main quest that runs, or the next one on offer.</param>
/// <param name="Place">Where the party has to go for it.</param>
public sealed record StoryProgress(int Chapter, int Pages, int AllPages, Quest Next, string Place)
{
    /// <summary>None where no main quest waits, such as after the end.</summary>
    public static StoryProgress? Now
    {
        get
        {
            var book = QuestBook.Current;
            var quests = GameLibrary.Instance.GetAllQuests();
            var running = book.CurrentQuest is { } quest && ChapterOf(quest) > 0 ? quest : null;
            var next = running
                ?? quests.Find(static quest => ChapterOf(quest) > 0 && PlaceOf(quest)?.GetMainQuests().Contains(quest) == true)
                ?? quests.Find(static quest => IsAfterEnd(quest) && PlaceOf(quest)?.GetQuests().Contains(quest) == true); // a last fight after the end
            if (next is null)
                return null;
            var (found, all) = PagesFound;
            var chapter = ChapterOf(next) > 0 ? ChapterOf(next) : quests.Max(ChapterOf);
            var place = (running is null ? null : Destination.OfQuest) ?? next.OriginPlaceName;
            return new(chapter, found, all, next, place);
        }
    }

    /// <summary>Of the rule book: how many are home, and how many there are. Those of a chain of quests come with its end.</summary>
    public static (int Found, int All) PagesFound
    {
        get
        {
            var quests = GameLibrary.Instance.GetAllQuests();
            List<string> running = [.. QuestBook.Current.CurrentQuest?.Chain.Select(static quest => quest.Name) ?? []];
            var done = quests.Where(quest => QuestBook.Current.IsQuestCompleted(quest.Name) && !running.Contains(quest.Name));
            return (done.Sum(static quest => quest.Pages), quests.Sum(static quest => quest.Pages));
        }
    }

    /// <summary>
    /// What the party is in the middle of: its quest, or else the next one of the story that it followed last, be that the main one or a further adventure.
    /// Whoever has left an adventure for the place where the main story waits wants to take that up.
    /// </summary>
    public static Quest? Ahead => QuestBook.Current.CurrentQuest is { } quest && IsOfStory(quest) ? quest
        : NextOfAdventure is { } next && (IsHere(next) || Now is not { Next: var story } || !IsHere(story)) ? next
        : Now?.Next;

    /// <summary>Where the adventure that the party followed last goes on. Whoever took up the main story again has left it for later.</summary>
    private static Quest? NextOfAdventure => Past.FirstOrDefault() is { Campaign: not CampaignPart.Main and var adventure }
        ? GameLibrary.Instance.GetAllQuests().Find(quest => quest.Campaign == adventure && PlaceOf(quest)?.GetMainQuests().Contains(quest) == true)
        : null;

    /// <summary>The further adventure that the party is in the middle of.</summary>
    public static CampaignPart Adventure => Ahead?.Campaign ?? CampaignPart.Main;

    /// <summary>How the game master ended the latest main quest, or that of the adventure; its name where he didn't. Empty before there was one.</summary>
    public static string LastTime
    {
        get
        {
            var adventure = Adventure;
            if (Past.FirstOrDefault(quest => quest.Campaign == adventure) is not { } last)
                return "";
            return last.MastersEnd is { Length: > 0 } end ? end : last.QuestName;
        }
    }

    // The latest first.
    private static IEnumerable<Quest> Past => (SaveManager.Campaign?.CompletedQuests ?? []).AsEnumerable().Reverse()
        .Select(static name => GameLibrary.Instance.GetQuest(name)).OfType<Quest>().Where(static quest => quest.IsCampaignQuest && IsOfStory(quest));

    private static bool IsHere(Quest quest) => quest.OriginPlaceName == Journey.Current.Place;

    private static Place? PlaceOf(Quest quest) => GameLibrary.Instance.GetPlace(quest.OriginPlaceName, returnDefaultIfNull: false);

    private static bool IsOfStory(Quest quest) => quest.Campaign != CampaignPart.Main || ChapterOf(quest) > 0;

    private static bool IsAfterEnd(Quest quest) => quest.Name.StartsWith("EndGame", StringComparison.Ordinal);

    // C3MQ05_Dungeon belongs to the third; expansions have none.
    private static int ChapterOf(Quest quest) => quest.IsCampaignQuest && quest.Name is ['C', >= '1' and <= '9' and var digit, 'M', 'Q', ..] ? digit - '0' : 0;
}
