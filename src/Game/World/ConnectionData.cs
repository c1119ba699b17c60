namespace FiveChairs.Game;

/// <summary>One way from a place to another.</summary>
public sealed class ConnectionData
{
    [Authored("to"), Refers("places")]
    public string Destination { get; set; } = "";

    /// <summary>The quest that opens it; without one it is always open.</summary>
    [Authored("needsQuest"), Refers("quests")]
    public string UnlockQuest { get; set; } = "";

    public bool Unlocked => UnlockQuest.Length == 0 || QuestBook.Current.IsQuestCompleted(UnlockQuest);

    public override string ToString() => $"[ConnectionData: Unlocked={Unlocked}]";
}
