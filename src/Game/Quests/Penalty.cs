namespace FiveChairs.Game;

/// <summary>What a failed step costs.</summary>
public enum Penalty
{
    Nothing,
    Damage,
    DamageMP,
    LoseGold,
}
