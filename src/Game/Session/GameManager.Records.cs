/*
 * Looks up in the shared save whether a quest was ever completed or magazine content unlocked, and
 * answers false as long as no SaveManager is found or it isn't ready.
 */
namespace FiveChairs.Game;

public sealed partial class GameManager
{
    /// <summary>In any campaign.</summary>
    public bool HasQuestEverBeenCompleted(string questName) =>
        Scene.Current.Find<SaveManager>() is { IsReady: true } saves && saves.SharedSave.AllTimeCompletedQuests.Contains(questName);

    public bool IsMagazineContentUnlocked(string id) =>
        Scene.Current.Find<SaveManager>() is { IsReady: true } saves && saves.SharedSave.MagazineContentUnlocked.Contains(id);
}
