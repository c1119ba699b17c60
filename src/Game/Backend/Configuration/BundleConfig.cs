namespace FiveChairs.Game;

/// <summary>What is offered to whom, and when.</summary>
public sealed record BundleConfig
{
    /// <summary>Parties below this level are offered the starter's kit, all others the advanced one.</summary>
    public int StarterKitThreshold { get; init; } = 10;

    /// <summary>Minutes at the table, in all games together, until the game master may tell of a special offer.</summary>
    public int LateBundleOfferThreshold { get; init; } = 180;

    /// <summary>Minutes until offers are looked at again although nothing has happened; 0 for never.</summary>
    public int ExtraCheckInterval { get; init; } = 10;

    /// <summary>The time that an offer still lasts stands beside it, rather than at the table and wherever else diamonds show.</summary>
    public bool CountsDownInMall { get; init; }

    /// <summary>Whether the game master tells of special offers.</summary>
    public bool UseSpecialOfferCutscene { get; init; } = true;
}
