namespace FiveChairs.Game;

/// <summary>Something in a place's background that comes with one quest and goes with another.</summary>
public sealed class QuestRequiredEffect
{
    /// <summary>The picture that is laid over the place's own.</summary>
    [Authored("effect"), Refers("art")]
    public string BgEffectName { get; set; } = "";

    [Authored("shownBy"), Refers("quests")]
    public string QuestName { get; set; } = "";

    [Authored("hiddenBy"), Refers("quests")]
    public string DisableEffectQuest { get; set; } = "";

    public bool IsNamed => QuestName.Length > 0 && BgEffectName.Length > 0;

    /// <summary>By the quests that this campaign has completed.</summary>
    public bool IsOn => QuestBook.Current.IsQuestCompleted(QuestName)
        && (DisableEffectQuest.Length == 0 || !QuestBook.Current.IsQuestCompleted(DisableEffectQuest));
}
