namespace FiveChairs.Game;

/// <summary>The backend knows the player, since now or for long.</summary>
public sealed record LoginResponse : FunctionResponse
{
    public string PlayerId { get; init; } = "";

    /// <summary>The first time that this player signed in (UTC).</summary>
    public DateTime Created { get; init; }

    public MigrationStatus Migration { get; init; }
}
