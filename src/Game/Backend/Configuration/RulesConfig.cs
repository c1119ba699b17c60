namespace FiveChairs.Game;

/// <summary>House rules. Without a word about them in content/configuration.json the table plays by the plain ones.</summary>
public sealed record RulesConfig
{
    /// <summary>Levels that one ailment drawn at random takes at most; 0 for as many as it is strong.</summary>
    public int MostLevelsForgotten { get; init; }

    /// <summary>A place calls somebody against the party once a battle, rather than in each round that has room.</summary>
    public bool PlacesSendHelpOnce { get; init; }
}
