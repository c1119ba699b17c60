namespace FiveChairs.Game;

public sealed record GetExperimentsResponse : FunctionResponse
{
    /// <summary>Names of the groups that the player belongs to.</summary>
    public List<string> Experiments { get; init; } = [];

    /// <summary>How often the player has started the game.</summary>
    public int Session { get; init; }
}
