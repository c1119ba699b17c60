namespace FiveChairs.Game;

/// <summary>The screen on which the player puts a battle together.</summary>
public interface ICustomBattle
{
    /// <summary>The player tapped a monster on the table, which is gone by now.</summary>
    void RemoveMonster(int index);
}
