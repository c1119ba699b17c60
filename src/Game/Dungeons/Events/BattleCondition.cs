namespace FiveChairs.Game;

/// <summary>What a trap has done to some of the party. They feel it when the next battle begins in the same room.</summary>
/// <param name="Chairs">Of those who didn't resist.</param>
public sealed record BattleCondition(Condition Condition, int Level, HashSet<int> Chairs);
