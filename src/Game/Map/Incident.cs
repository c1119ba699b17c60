namespace FiveChairs.Game;

/// <summary>What befell the party between two places.</summary>
public sealed record Incident(TravelResult Result)
{
    /// <summary>The attackers want what the party escorts or delivers: its quest deals with them.</summary>
    public bool IsHunted { get; init; }

    /// <summary>By luck this hop cost nothing.</summary>
    public bool IsFree { get; init; }

    /// <summary>What lay by the road.</summary>
    public Item? Item { get; init; }

    /// <summary>The bags were full, so it went home.</summary>
    public bool IsInStash { get; init; }

    /// <summary>It begins at the end of the hop; else empty.</summary>
    public string Encounter { get; init; } = "";

    public bool IsAmbush => Result == TravelResult.Ambush && !IsHunted;
}
