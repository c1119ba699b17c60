namespace FiveChairs.Game;

/// <summary>Repairs that can be switched off.</summary>
public sealed record DebugConfig
{
    /// <summary>A party that stands where no way leads on goes back to where its campaign began.</summary>
    public bool UsePastTravelFix { get; init; } = true;
}
