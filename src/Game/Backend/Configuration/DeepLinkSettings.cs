namespace FiveChairs.Game;

/// <summary>Pages that a player may send to friends. Without one, the friend code goes alone.</summary>
public sealed record DeepLinkSettings
{
    /// <summary>Links that were made for another version are made anew.</summary>
    public int Version { get; init; } = 1;

    public string NoReferrerLink { get; init; } = "";

    /// <summary>With "{0}" for the friend code, as in "https://…?referrer={0}".</summary>
    public string ReferrerLink { get; init; } = "";
}
