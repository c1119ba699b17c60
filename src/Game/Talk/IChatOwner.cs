namespace FiveChairs.Game;

/// <summary>Something of the story that has lines said and goes on after them: a quest, an encounter, a dungeon.</summary>
public interface IChatOwner
{
    /// <summary>A line was said; so many were left with it, so 1 is the last.</summary>
    void ChatUpdated(int left)
    {
    }

    /// <summary>All lines were said.</summary>
    IEnumerator<Wait> ChatEnded();
}
