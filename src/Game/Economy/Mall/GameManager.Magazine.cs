namespace FiveChairs.Game;

public sealed partial class GameManager
{
    public bool IsMagazineContentUnlocked(string id) => SharedSave?.MagazineContentUnlocked.Contains(id) == true;

    /// <returns>False when it was unlocked already.</returns>
    public bool AddMagazineContentUnlocked(string id) => SharedSave?.MagazineContentUnlocked.AddOnce(id) == true;
}
