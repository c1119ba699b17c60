namespace FiveChairs.Game;

/// <summary>What the people of a place want done.</summary>
public static class NoticeBoard
{
    private const int MostNotes = 4;

    /// <summary>Chosen when the party looks at it: what it is in the middle of goes on, also where something else hangs beside it.</summary>
    public static Quest? First
    {
        get
        {
            var notes = NotesAt(Journey.Current.CurrentPlace);
            return StoryProgress.Ahead is { } next && notes.Contains(next) ? next : notes.FirstOrDefault();
        }
    }

    /// <summary>What belongs to a story comes first, then the easiest. Where there is too much to do, the hardest stays in sight.</summary>
    public static List<Quest> NotesAt(Place? place)
    {
        var quests = (place?.GetQuests() ?? [])
            .OrderByDescending(static quest => quest.IsCampaignQuest)
            .ThenBy(static quest => quest.Level)
            .ThenBy(static quest => quest.Campaign) // the main story's first
            .ToList();
        if (quests.Count > MostNotes)
            quests.RemoveRange(MostNotes - 1, quests.Count - MostNotes);
        return quests;
    }
}
