namespace FiveChairs.Game;

/// <summary>How somebody plays.</summary>
/// <param name="Classes">Whom to seat, in this order, as far as they are on offer; then anybody.</param>
/// <param name="IsCareful">Rests, buys, learns and aims with thought; otherwise by chance, and on along the main road.</param>
public sealed record RobotHabits(IReadOnlyList<string> Classes, bool IsCareful = true);
