namespace FiveChairs.Game;

/// <summary>How far a player who has played without the backend has come over to it.</summary>
public enum MigrationStatus
{
    NotStarted = 0,
    Completed = 2,
}

/// <param name="HasData">There were saves before this start of the game.</param>
/// <param name="Diamonds">That they know of.</param>
public sealed record MigrationRequest(bool HasData, int? Diamonds = null);
