namespace FiveChairs.Game;

/// <summary>Something in a place's background that comes with one quest and goes with another.</summary>
public sealed class QuestRequiredEffect
{
    /// <summary>Its name in the background.</summary>
    [Authored("effect")]
    public string bgEffectName { get; set; } = "";

    [Authored("shownBy"), Refers("quests")]
    public string questName { get; set; } = "";

    [Authored("hiddenBy"), Refers("quests")]
    public string disableEffectQuest { get; set; } = "";

    public bool IsNamed => questName.Length > 0 && bgEffectName.Length > 0;

    /// <summary>By the quests that this campaign has completed.</summary>
    public bool IsOn => GameManager.Instance.IsQuestCompleted(questName)
        && (disableEffectQuest.Length == 0 || !GameManager.Instance.IsQuestCompleted(disableEffectQuest));
}
