namespace FiveChairs.Game;

public static class Constants
{
    /// <summary>Chairs at the table.</summary>
    public const int MaxPlayerCharacters = 5;

    /// <summary>Slots of the enemy formation.</summary>
    public const int MaxMonsters = 7;

    public const int MaxEquippedTrinkets = 3;
}
