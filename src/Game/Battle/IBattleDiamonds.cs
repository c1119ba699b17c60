namespace FiveChairs.Game;

/// <summary>Pays diamonds for battles that the player made hard enough.</summary>
public interface IBattleDiamonds
{
    static IBattleDiamonds? Current => Scene.Current.Find<IBattleDiamonds>();

    /// <summary>What a battle of this difficulty would pay now.</summary>
    int GetDiamondsForBattle(float difficulty);

    /// <summary>The diamonds granted for a battle that was won.</summary>
    Task<int> ClaimDiamondsAsync(float difficulty);
}
