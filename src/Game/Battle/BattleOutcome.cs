namespace FiveChairs.Game;

public enum BattleOutcome
{
    /// <summary>No battle took place.</summary>
    None,
    Won,
    Lost,
    Fled,
}
