namespace FiveChairs.Game;

public sealed partial class GameManager
{
    public bool IsMagazineContentUnlocked(string id) => SaveManager.Shared?.MagazineContentUnlocked.Contains(id) == true;

    /// <returns>False when it was unlocked already.</returns>
    public bool AddMagazineContentUnlocked(string id) => SaveManager.Shared?.MagazineContentUnlocked.AddOnce(id) == true;

    /// <summary>Gives this campaign what the player owns for good, once: treasures, and rewards for tokens.</summary>
    public void GiveTreasures()
    {
        foreach (var article in MagazineInfo.All.Where(static article => article.IsUnlocked))
            article.GiveContent();
        VIPLocalCache.RestoreClaimedItems();
    }
}
