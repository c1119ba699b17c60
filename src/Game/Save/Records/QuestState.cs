namespace FiveChairs.Game;

/// <summary>How far a quest is. Saved by number: add at the end only.</summary>
public enum QuestState
{
    None = 0,
    Started = 1,
    Completed = 2,
    Delivered = 3,
    Failed = 4,
    Restart = 5,
    Option = 6,
}
