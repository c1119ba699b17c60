namespace FiveChairs.Game;

/// <summary>What befalls the party between two places.</summary>
public enum TravelResult
{
    /// <summary>Nobody rolled.</summary>
    Null = -1,

    /// <summary>The party is lost.</summary>
    SpecialFail = 0,
    Ambush = 1,
    Success = 2,

    /// <summary>A free ride, a find, or a meeting.</summary>
    SpecialSuccess = 3,
}
