namespace FiveChairs.Game;

public sealed record BundleConfig
{
    /// <summary>Minutes at the table, in all games together, until the game master may tell of a special offer.</summary>
    public int LateBundleOfferThreshold { get; init; } = 180;

    /// <summary>Whether he does.</summary>
    public bool UseSpecialOfferCutscene { get; init; } = true;
}
