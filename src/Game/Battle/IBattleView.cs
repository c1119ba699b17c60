using System.Numerics;

namespace FiveChairs.Game;

/// <summary>What the player sees of the fighters.</summary>
public interface IBattleView
{
    /// <summary>None where nobody watches: nothing has to wait for being seen there.</summary>
    static IBattleView? Current => Scene.Current.Find<IBattleView>();

    /// <summary>Shows the monsters' portraits one after the other as a battle begins.</summary>
    IEnumerator<Wait> InitHUDs();

    /// <summary>Where the sign of a condition stands, or will stand, in the scene.</summary>
    Vector2 GetIconPosition(Character character, Condition.ConditionType type);

    /// <summary>Their bars go while they change places.</summary>
    void ShowMonsterPortraits(bool areShown);
}
